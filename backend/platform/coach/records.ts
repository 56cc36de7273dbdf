// Tennis coaches who work on their own and are booked by the hour.

import { Table } from '../../core/table.ts';

export const COACHED_SPORT = 1;

export interface Coach {
  id: number;
  name: string;
  avatar: string;
  /** 1 male, 2 female */
  gender: number;
  age: number;
  heightCm: number;
  playYears: number;
  /** NTRP, in tenths. */
  level: number;
  /** In tenths of a star. */
  rating: number;
  ratingCount: number;
  /** Lessons given before the ledger begins. */
  servedBefore: number;
  pricePerHour: number;
  intro: string;
  skills: string[];
  styles: string[];
  /** Where they teach. */
  storeId: number;
  /** The hours at which their slots begin, every day. */
  hours: number[];
}

export interface CoachReview {
  id: number;
  coachId: number;
  memberId: number;
  anonymous: boolean;
  /** In tenths of a star. */
  score: number;
  content: string;
  images: string[];
  writtenAt: number;
}

interface MatchRequest {
  id: number;
  memberId: number;
  wishes: Record<string, unknown>;
}

export const coaches = new Table<Coach>('教练不存在');
// Numbered apart from the venues' reviews, with which they share the feed, likes and replies.
export const coachReviews = new Table<CoachReview>('评价不存在', 900_001);
export const matchRequests = new Table<MatchRequest>('匹配需求不存在');
