// The result cards in words: the model sees none of what the member sees.

import type { CoachListing } from '@/lib/coach/types';
import type { CourseListing } from '@/lib/course/types';
import { yuan } from '@/lib/format/money';
import type { GroupPlayListing } from '@/lib/groupplay/types';
import { haversineKm } from '@/lib/location/coordinates';
import { isSoldOut, missingPlayers, playFeeText, slotHours } from '@/lib/match/cards';
import { clockRange, courseDateLabel, playTimeRange } from '@/lib/match/dates';
import type { AvailableSpaceVenue, SearchArea, Venue } from '@/lib/venue/types';

export interface CardWords {
  name: string;
  /** What follows the name where only the first few are named. */
  brief: string;
  /** 0 when it is not known. */
  km: number;
  facts: string[];
}

const SLOTS_NAMED = 3;

function courtFacts(venue: Venue | AvailableSpaceVenue): string[] {
  if (!('availableSlots' in venue)) return [venue.isAuthorized ? '可在线预订' : '不能在线预订'];
  const [first, ...others] = venue.availableSlots;
  if (!first) return [];
  const named = [first, ...others].slice(0, SLOTS_NAMED).map(slotHours).join('、');
  const more = others.length >= SLOTS_NAMED ? ' 等' : '';
  return [`${courseDateLabel(first.date)} ${named}${more} 有空场`, yuan(first.price)];
}

export const venueWords = (venue: Venue | AvailableSpaceVenue, from: SearchArea): CardWords => ({
  name: venue.name,
  brief: venue.minPrice ? `(${yuan(venue.minPrice)}起)` : '',
  km: haversineKm(from.lat, from.lon, venue.lat, venue.lon),
  facts: [venue.address, ...courtFacts(venue)],
});

export const coachWords = (coach: CoachListing): CardWords => ({
  name: coach.nickname,
  brief: `(${yuan(coach.pricePerHour)}/时)`,
  km: coach.distance,
  facts: [coach.serviceLocationName, coach.skillTags.join('、'), `${yuan(coach.pricePerHour)}/时`],
});

export const lessonWords = (lesson: CourseListing): CardWords => ({
  name: lesson.name,
  brief: `(${yuan(lesson.price)})`,
  km: lesson.distanceKm,
  facts: [
    `${courseDateLabel(lesson.date)} ${clockRange(lesson.startTime, lesson.endTime)}`,
    lesson.stadiumName,
    lesson.coachName && `${lesson.coachName}教练`,
    isSoldOut(lesson) ? '已满员' : `余 ${lesson.remainingQuota} 位`,
    yuan(lesson.price),
  ],
});

export function playWords(play: GroupPlayListing): CardWords {
  const missing = missingPlayers(play);
  return {
    name: play.title,
    brief: `(缺${missing}人)`,
    km: play.distance,
    facts: [
      `${courseDateLabel(play.startTime)} ${playTimeRange(play.startTime, play.endTime)}`,
      play.venueName,
      play.tags.join('、'),
      missing > 0 ? `缺 ${missing} 人` : '已满员',
      playFeeText(play.fee),
    ],
  };
}
