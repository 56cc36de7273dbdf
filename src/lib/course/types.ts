import type { MatchQuery, VenuePlace } from '@/lib/venue/types';

import type { CourseCoach } from './coaches';

export interface ScheduleDetail extends VenuePlace {
  scheduleId: number;
  name: string;
  date: string;
  times: string[];
  cover: string;
  introduction: string;
  aiIntroduction: string[];
  content: string;
  images: string[];
  /** Places left. */
  surplus: number;
  total: number;
  consumePrice: number;
  /** It takes waitlist entries. */
  isAlternate: boolean;
  spaceName: string;
  coaches: CourseCoach[];
  coachName: string;
  coachAvatar: string;
  coachIntro: string;
  bookedMembers: { name: string; avatar: string }[];
}

interface ListedLesson {
  scheduleId: number;
  name: string;
  sportType: string;
  coachName: string;
  coachAvatar: string;
  date: string;
  startTime: string;
  endTime: string;
  price: number;
  maxQuota: number;
  remainingQuota: number;
}

export interface CampusSession extends ListedLesson {
  courseId: number;
}

export interface CourseListing extends ListedLesson {
  stadiumId: number;
  coverImage: string;
  stadiumName: string;
  clubName: string;
  clubLogo: string;
  distanceKm: number;
  /** Lessons of this course that were found. */
  sessionCount: number;
  /** The other lessons at the same campus. */
  campusSessions: CampusSession[];
  campusCourseCount: number;
  campusSessionTotal: number;
}

export interface CourseSearchQuery extends MatchQuery {
  sortBy?: string;
}
