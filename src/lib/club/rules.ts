/*
 * Decides what a club or stadium shows: which booking it offers, how far away it is, and which
 * pictures and sports appear. These are pure functions over parsed data.
 */
import type { Href } from 'expo-router';

import { haversineKm } from '@/lib/location/coordinates';
import type { Position } from '@/lib/location/types';

import type { Club, ClubStadium } from './types';

/**
 * While `bookableAt` is empty the flags have not been computed, so support alone decides. After
 * that `bookableSpace` must be true as well.
 */
export const canBookSpace = ({ supportSpace, bookableAt, bookableSpace }: ClubStadium) =>
  supportSpace && (!bookableAt || bookableSpace);

export const canBookCourse = ({ supportEdu, bookableAt, bookableCourse }: ClubStadium) =>
  supportEdu && (!bookableAt || bookableCourse);

/** The one button in a stadium's row: courts if it has some, else lessons. */
export function bookingOf(stadium: ClubStadium): { label: string; href: Href } | null {
  const pathname = '/venue/book';
  const params = { id: String(stadium.stadiumId) };
  if (canBookSpace(stadium)) return { label: '订场', href: { pathname, params } };
  if (canBookCourse(stadium)) {
    return { label: '约课', href: { pathname, params: { ...params, tab: 'course' } } };
  }
  return null;
}

/**
 * A distance of 0 means none was sent, and it is then computed from the coordinates.
 */
export const distanceTo = (stadium: ClubStadium, { lat, lon }: Position) =>
  stadium.distance > 0 ? stadium.distance : haversineKm(lat, lon, stadium.lat, stadium.lon);

/** The best first. */
export const picturesOf = (club: Partial<Club> | undefined) =>
  [club?.cover, club?.coverImage, club?.logo].filter(Boolean);

const SPORTS_NAMED = 3;

/**
 * Five sports give three names and "+2"; exactly three are shown in full.
 */
export const sportChips = ({ sports }: Club) =>
  sports.length > SPORTS_NAMED
    ? [...sports.slice(0, SPORTS_NAMED), `+${sports.length - SPORTS_NAMED}`]
    : sports;
