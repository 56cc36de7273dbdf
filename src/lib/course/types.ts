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

/** A booking of one lesson, or a place on its waitlist. */
export interface CourseOrder {
  orderId: number;
  scheduleId: number;
  stadiumId: number;
  stadiumName: string;
  status: number;
  statusText: string;
  signStatus: number;
  alternateStatus: number;
  /** The waitlist or transfer entry that belongs to it. */
  alternateId: number;
  reviewId: number;
  name: string;
  date: string;
  timesText: string;
  coachName: string;
  spaceName: string;
  /** The lesson keeps a waitlist. */
  isAlternate: boolean;
  /** Seconds; both are 0 for a lesson without a day. */
  startUnix: number;
  endUnix: number;
  /** How long before the start the store stops taking cancellations. */
  cancelHours: number;
  /** The card that is charged when a place becomes free. */
  waitlistCardName: string;
}

/** The member's own place in a lesson. `orderId` is 0 if no order was found. */
export interface OwnPlace {
  state: 'unpaid' | 'booked' | 'waiting';
  orderId: number;
}

/** A wait for a place, or a seat on offer. */
export interface AlternateEntry {
  alternateId: number;
  category: number;
  categoryText: string;
  status: number;
  statusText: string;
  stadiumId: number;
  stadiumName: string;
  name: string;
  dateText: string;
  timeText: string;
}

/** Stars, from 1 to 5. */
export interface ReviewScores {
  collectivity: number;
  service: number;
  lesson: number;
}

export interface CourseReview extends ReviewScores {
  reviewId: number;
  stadiumId: number;
  stadiumName: string;
  scheduleName: string;
  date: string;
  content: string;
  images: string[];
  anonymous: boolean;
}

export interface PendingReview {
  scheduleOrderId: number;
  scheduleId: number;
  name: string;
  date: string;
  times: string[];
  coachName: string;
  stadiumName: string;
}

export interface CourseReviewInput extends ReviewScores {
  stadiumId: number;
  scheduleOrderId: number;
  content: string;
  anonymous: boolean;
  images?: string[];
}
