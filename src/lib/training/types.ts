import type { ReviewScores } from '@/lib/course/types';

/** A store where the member holds cards. */
export interface TrainingStore {
  stadiumId: number;
  stadiumName: string;
  /** Empty for an entry of a business's own list of stores. */
  businessName: string;
}

/** The lesson after which a coach wrote something. */
export interface TaughtLesson {
  stadiumId: number;
  stadiumName: string;
  courseName: string;
  date: string;
  times: string;
  coachName: string;
  coachAvatar: string;
}

export interface CoachFeedback extends TaughtLesson {
  feedbackId: number;
  content: string;
  contentTime: string;
  images: string[];
  replyContent: string;
  replyImages: string[];
}

export interface RadarScore {
  key: string;
  label: string;
  /** From 0 to `max`. */
  score: number;
  max: number;
}

export interface GrowthRecordField {
  key: string;
  label: string;
  type: string;
  /** "—" when there is nothing to show. */
  text: string;
  rating: number;
  images: string[];
  radar: RadarScore[];
}

export interface GrowthReview extends ReviewScores {
  content: string;
}

export interface MemberGrowthRecord extends TaughtLesson {
  recordId: number;
  spaceName: string;
  review: GrowthReview | null;
  images: string[];
  fields: GrowthRecordField[];
}
