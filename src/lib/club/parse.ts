/*
 * Turns raw club and stadium records into the typed shapes that the screens use. Missing fields
 * become zeros, empty texts, false or empty lists, so the rules can test for a falsy value and
 * need no null checks. A full stadium is a matched stadium with more fields, and both are read by
 * the same code.
 */
import { num, numbers, records, text, type Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

import { getClubDisplayIntro } from './brand';
import type { Club, ClubStadium, MatchedStadium } from './types';

/** Some stadiums are stored in millionths of a degree. */
function degrees(value: unknown): number {
  // No coordinate in degrees exceeds 180, so a size above 1000 marks millionths: 40000000 becomes
  // 40, while 116 stays.
  const sent = num(value);
  return Math.abs(sent) > 1000 ? sent / 1e6 : sent;
}

const parseMatchedStadium = (raw: Raw): MatchedStadium => ({
  stadiumId: num(raw.stadium_id),
  name: text(raw.name),
  address: text(raw.address),
  coverImage: text(raw.cover_image),
  distance: num(raw.distance),
});

/**
 * Sport ids without a name in the catalogue are dropped here, so the length of `sports` counts
 * known sports only.
 */
export function parseClub(raw: Raw): Club {
  // Read first, because the choice of the intro needs both the id and the name.
  const named = { id: num(raw.club_id), name: text(raw.club_name) };
  return {
    ...named,
    logo: text(raw.club_logo),
    cover: text(raw.club_cover),
    coverImage: text(raw.cover_image),
    intro: getClubDisplayIntro(named, text(raw.club_intro)),
    stadiumCount: num(raw.stadium_count),
    nearestDistance: num(raw.nearest_distance),
    isAuthorized: Boolean(raw.is_authorized),
    payEnabled: Boolean(raw.pay_enabled),
    ratingScore: num(raw.rating_score),
    reviewCount: num(raw.review_count),
    minPrice: num(raw.min_price),
    coachCount: num(raw.coach_count),
    hasCard: Boolean(raw.has_card),
    matchedStadiums: records(raw.matched_stadiums).map(parseMatchedStadium),
    sports: numbers(raw.sport_type_ids).map(sportName).filter(Boolean),
  };
}

export const parseClubStadium = (raw: Raw): ClubStadium => ({
  ...parseMatchedStadium(raw),
  ratingScore: num(raw.rating_score),
  minPrice: num(raw.min_price),
  lat: degrees(raw.lat),
  lon: degrees(raw.lon),
  supportSpace: Boolean(raw.support_space),
  supportEdu: Boolean(raw.support_edu),
  supportPlay: Boolean(raw.support_play),
  bookableAt: text(raw.bookable_at),
  bookableSpace: Boolean(raw.bookable_space),
  bookableCourse: Boolean(raw.bookable_course),
});
