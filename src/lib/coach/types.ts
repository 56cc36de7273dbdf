/*
 * Describes coaches as the app holds them, and the queries and requests sent about them. Listing
 * and detail extend one profile, which lets a coach's page show the listing's values until the
 * detail has loaded. The search query uses the app's own names, while the matching request is
 * written in the backend's.
 */
import type { SearchArea } from '@/lib/venue/types';

/**
 * Filled by `parseProfile`, which gives missing numbers as 0; `coachView` leaves out an age or
 * height of 0.
 */
interface CoachProfile {
  nickname: string;
  avatar: string;
  age: number;
  heightCm: number;
  levelLabel: string;
  /** Tenths of a star. */
  avgRating: number;
  ratingCount: number;
  servedCount: number;
  pricePerHour: number;
  skillTags: string[];
  teachingStyles: string[];
  serviceLocationName: string;
  serviceAddress: string;
}

export interface CoachListing extends CoachProfile {
  coachId: number;
  /** Kilometres. */
  distance: number;
}

export interface CoachDetail extends CoachProfile {
  /**
   * The same `coach_id` that a listing calls `coachId`.
   */
  id: number;
  playYears: number;
  /** Percent. */
  acceptRate: number;
  selfIntro: string;
  stadiums: { name: string; address: string }[];
}

/**
 * Wishes left undefined pass through `filled` in `coachWishFields`, which also renames the rest.
 */
export interface CoachSearchQuery extends SearchArea {
  keyword?: string;
  sort?: string;
  ntrpMin?: number;
  ntrpMax?: number;
  priceMin?: number;
  priceMax?: number;
  ageMin?: number;
  ageMax?: number;
  heightMin?: number;
  heightMax?: number;
  /** 1 male, 2 female */
  gender?: number;
  tags?: string[];
  teachingStyles?: string[];
  /**
   * Counts from 1, which is also what an omitted page means.
   */
  page?: number;
}

/** What a member looks for in a coach, as it is sent. Prices are in cents, times in minutes since midnight. */
export interface CoachMatchRequest {
  /**
   * The names here are the wire names: `createCoachMatch` posts the object unchanged, so renaming
   * a field changes the request.
   */
  sport_type_id: number;
  date: string;
  start_min: number;
  end_min: number;
  radius_km?: number;
  ntrp_min?: number;
  ntrp_max?: number;
  price_min?: number;
  price_max?: number;
  age_min?: number;
  age_max?: number;
  height_min?: number;
  height_max?: number;
  gender?: number;
  tags?: string[];
  teaching_styles?: string[];
  student_message?: string;
  place_name?: string;
  place_lat?: number;
  place_lon?: number;
  city_code: string;
}
