/*
 * Reads raw coach records into the short listing and the full detail. Both start from the same
 * profile fields and then add or override their own, so a profile field added once reaches both.
 */
import { parseJsonArray } from '@/lib/format/display';
import { serverDate } from '@/lib/http/serverClock';
import { num, records, text, type Raw } from '@/lib/read/fields';

import type { CoachDetail, CoachListing } from './types';

/**
 * The name falls back from the nickname to the real name, then to a general word for a coach.
 */
const parseProfile = (raw: Raw) => ({
  nickname: text(raw.nickname, text(raw.real_name, '教练')),
  avatar: text(raw.avatar),
  age: num(raw.age),
  heightCm: num(raw.height_cm),
  levelLabel: text(raw.level_label),
  avgRating: num(raw.avg_rating),
  ratingCount: num(raw.rating_count),
  servedCount: num(raw.served_count),
  pricePerHour: num(raw.price_per_hour),
  skillTags: parseJsonArray(raw.skill_tags),
  teachingStyles: parseJsonArray(raw.teaching_styles),
  serviceLocationName: text(raw.service_location_name),
  serviceAddress: text(raw.service_address),
});

/**
 * `distance_km` comes first, and a 0 in it stands, since only null or undefined falls through.
 */
export const parseCoachListing = (raw: Raw): CoachListing => ({
  ...parseProfile(raw),
  coachId: num(raw.coach_id),
  distance: num(raw.distance_km ?? raw.distance),
});

export function parseCoachDetail(raw: Raw, askedId: number, now = serverDate()): CoachDetail {
  // A birth year after 1900 overrides the age that was sent: 1990 gives 35 throughout 2025,
  // whether or not the birthday has passed.
  const birthYear = num(raw.birth_year);
  return {
    ...parseProfile(raw),
    id: num(raw.coach_id, askedId),
    age: birthYear > 1900 ? now.getFullYear() - birthYear : num(raw.age),
    playYears: num(raw.play_years),
    acceptRate: num(raw.accept_rate),
    selfIntro: text(raw.self_intro),
    stadiums: records(raw.stadiums).map((stadium) => ({
      name: text(stadium.stadium_name),
      address: text(stadium.address),
    })),
  };
}
