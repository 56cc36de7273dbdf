// The result cards in words: the model sees none of what the member sees.

import type { CoachListing } from '@/lib/coach/types';
import type { CourseListing } from '@/lib/course/types';
import { yuan } from '@/lib/format/money';
import { clockMinutes } from '@/lib/format/time';
import type { GroupPlayListing } from '@/lib/groupplay/types';
import { awaitsPayment } from '@/lib/groupplay/storePlay';
import { haversineKm } from '@/lib/location/coordinates';
import { firstSlotOf, isSoldOut, missingPlayers, playFeeText, slotHours } from '@/lib/match/cards';
import { clockRange, courseDateLabel, playTimeRange } from '@/lib/match/dates';
import type { AvailableSlot, AvailableSpaceVenue, SearchArea, Venue } from '@/lib/venue/types';

export interface CardWords {
  name: string;
  /** What follows the name where only the first few are named. */
  brief: string;
  /** 0 when it is not known. */
  km: number;
  facts: string[];
  /** Full, or the member's already. */
  isTaken?: boolean;
}

export const JOINED = '用户已报名';

const SLOTS_NAMED = 3;

const LENGTHS: Record<number, string> = { 60: '每小时', 120: '两小时共' };

function slotPrice({ startTime, endTime, price }: AvailableSlot): string {
  const length = LENGTHS[clockMinutes(endTime) - clockMinutes(startTime)] ?? '共';
  return price > 0 ? `${length} ${yuan(price)}` : yuan(price);
}

function courtFacts(venue: Venue | AvailableSpaceVenue): string[] {
  if (!('availableSlots' in venue)) return [venue.isAuthorized ? '可在线预订' : '不能在线预订'];
  const slots = venue.availableSlots;
  if (!slots[0]) return [];
  const named = slots.slice(0, SLOTS_NAMED).map((slot) => `${slotHours(slot)} ${slotPrice(slot)}`);
  const more = slots.length > SLOTS_NAMED ? ' 等' : '';
  return [`${courseDateLabel(slots[0].date)} 有空场：${named.join('、')}${more}`];
}

function courtBrief(venue: Venue | AvailableSpaceVenue): string {
  const slot = firstSlotOf(venue);
  if (slot) return `(${slotPrice(slot)})`;
  return venue.minPrice ? `(${yuan(venue.minPrice)}起)` : '';
}

export const venueWords = (venue: Venue | AvailableSpaceVenue, from: SearchArea): CardWords => ({
  name: venue.name,
  brief: courtBrief(venue),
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
  isTaken: isSoldOut(lesson),
});

function playState(play: GroupPlayListing): string {
  if (play.myOrder) return awaitsPayment(play) ? `${JOINED}，还没付款` : JOINED;
  const missing = missingPlayers(play);
  return missing > 0 ? `缺${missing}人` : '已满员';
}

export const canJoin = (play: GroupPlayListing) => !play.myOrder && missingPlayers(play) > 0;

export function playWords(play: GroupPlayListing): CardWords {
  const state = playState(play);
  return {
    name: play.title,
    brief: `(${state})`,
    km: play.distance,
    facts: [
      `${courseDateLabel(play.startTime)} ${playTimeRange(play.startTime, play.endTime)}`,
      play.venueName,
      play.tags.join('、'),
      state,
      playFeeText(play.fee),
    ],
    isTaken: !canJoin(play),
  };
}
