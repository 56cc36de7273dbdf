// Courts that can be booked at the hours of a search, or else at others.

import { COURT_DAYS } from '@/lib/booking/days';
import { clockMinutes, daysFrom, daysUntil, minToHHMM, parseDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { firstSlotOf, slotHours } from '@/lib/match/cards';
import { searchAvailableSpaces } from '@/lib/venue/api';
import type { AvailableSlot, AvailableSpaceVenue, Venue } from '@/lib/venue/types';

import { hourlyPrice } from './cardWords';
import { withRuns } from './courtRuns';
import type { Search } from './readSearch';
import { findAll } from './results';
import * as say from './summaries';
import { ANY_HOUR, wayOut, type Change } from './wayOut';

type Query = Search['query'];

/** Who names a longer time means a part of the day, and any hour of it. */
const LONGEST_GAME = 2 * 60;

export const isLong = ({ timeStart = '', timeEnd = '' }: Query) =>
  Boolean(timeStart && timeEnd) && clockMinutes(timeEnd) - clockMinutes(timeStart) > LONGEST_GAME;

function isAsked({ startTime, endTime: orderEnd, whole }: AvailableSlot, query: Query): boolean {
  const endTime = whole?.endTime ?? orderEnd;
  const { timeStart, timeEnd, minutes } = query;
  const isWithin = (timeStart ?? '') <= startTime && endTime <= (timeEnd ?? '24:00');
  // Where courts are let by the hour, an hour and a half takes two.
  const extra = clockMinutes(endTime) - clockMinutes(startTime) - minutes;
  if (minutes) return isWithin && extra >= 0 && extra < 60;
  const isOneGame = timeStart && timeEnd && !isLong(query);
  return isWithin && (!isOneGame || (startTime === timeStart && endTime === timeEnd));
}

/** Whole hours, and one more on each side: many halls let courts from the full hour, for two hours at least. */
const widened = ({ timeStart, timeEnd }: Query) => ({
  timeStart: timeStart && minToHHMM(Math.max(Math.floor(clockMinutes(timeStart) / 60) - 1, 0) * 60),
  timeEnd: timeEnd && minToHHMM(Math.min(Math.ceil(clockMinutes(timeEnd) / 60) + 1, 24) * 60),
});

/** A card opens the first of its slots. */
function nearestFirst(slots: AvailableSlot[], hour: string): AvailableSlot[] {
  const minutesOff = ({ startTime }: AvailableSlot) => Math.abs(clockMinutes(startTime) - clockMinutes(hour));
  return [...slots].sort((a, b) => minutesOff(a) - minutesOff(b));
}

const latestFirst = (slots: AvailableSlot[]) =>
  [...slots].sort((a, b) => clockMinutes(b.endTime) - clockMinutes(a.endTime));

/** One order may hold fewer courts than are wanted. */
export const priceOfAll = ({ price, whole, spaceIds }: AvailableSlot, { courts }: Query) =>
  ((whole?.price ?? price) / (spaceIds?.length ?? 1)) * Math.max(courts, 1);

async function findCourts(query: Query): Promise<{ items: AvailableSpaceVenue[] }> {
  const found = await findAll(searchAvailableSpaces, query);
  const { priceMax, priceTotal, minutes, kinds, timeStart, timeEnd } = query;
  const needsGrid = minutes > 0 || kinds.length > 0;
  if (!priceMax && !needsGrid) return { items: found };
  if (minutes && timeStart && !timeEnd) {
    // Asked for the very hours, the search names a court that has them all.
    const end = minToHHMM(Math.min(clockMinutes(timeStart) + minutes, 24 * 60));
    const exact = await findAll(searchAvailableSpaces, { ...query, timeEnd: end });
    for (const { stadiumId, availableSlots } of exact) {
      found.find((venue) => venue.stadiumId === stadiumId)?.availableSlots.push(...availableSlots);
    }
  }
  const isAffordable = (slot: AvailableSlot) =>
    !priceMax || (priceTotal ? priceOfAll(slot, query) <= priceTotal : hourlyPrice(slot) <= priceMax);
  const items = (needsGrid ? await withRuns(found, query) : found).map((venue) => ({
    ...venue,
    availableSlots: venue.availableSlots.filter(isAffordable),
  }));
  return { items: items.filter((venue) => venue.availableSlots.length > 0) };
}

export async function findFreeCourts(query: Query): Promise<AvailableSpaceVenue[]> {
  const { timeStart, timeEnd } = query;
  if (timeEnd && !timeStart) {
    // "打到两点" ends then.
    const from = Math.max(clockMinutes(timeEnd) - Math.max(query.minutes, LONGEST_GAME), 0);
    const late = await findCourts({ ...query, timeStart: minToHHMM(from) });
    const last = late.items.map((venue) => ({ ...venue, availableSlots: latestFirst(venue.availableSlots) }));
    if (last.length > 0) return last;
  }
  const { items } = await findCourts(query);
  if (items.length > 0 || !(timeStart ?? timeEnd)) return items;
  const around = await findCourts({ ...query, ...widened(query) });
  return around.items.map((venue) => ({
    ...venue,
    availableSlots: timeStart ? nearestFirst(venue.availableSlots, timeStart) : venue.availableSlots,
  }));
}

/** The free hours nearest to those that were asked for. */
function exampleIn(venues: AvailableSpaceVenue[], { timeStart = '' }: Query): string {
  const [nearest] = nearestFirst(
    venues.flatMap(({ availableSlots }) => availableSlots),
    timeStart,
  );
  return nearest ? `（比如 ${slotHours(nearest)}）` : '';
}

export function otherHoursNote(
  venues: (Venue | AvailableSpaceVenue)[],
  { query, courtWish }: Search,
): string {
  const others = venues.filter((venue) => {
    const slot = firstSlotOf(venue);
    return slot && !isAsked(slot, query);
  });
  if (others.length === 0) return '';
  return say.otherHours(
    others.length < venues.length ? others.map(({ name }) => name).join('、') : '这些场馆',
    courtWish,
  );
}

/** Another hour of the day, or else another day, the nearest first. */
export function otherTimeFor({ query, hours }: Search, day: Date): Promise<string> {
  const daysOff = (date: string) => Math.abs(daysUntil(parseDay(date) ?? day, day));
  const others = daysFrom(serverDate(), COURT_DAYS)
    .map((each) => each.day)
    .filter((date) => daysOff(date) > 0)
    .sort((a, b) => daysOff(a) - daysOff(b));
  return wayOut(
    query,
    findCourts,
    [
      ['打短一点', query.minutes, { minutes: 0 }],
      ['换个时段', hours, ANY_HOUR],
      ...others.map((date): Change<Query> => [`换到 ${date}`, true, { date }]),
      [`换到 ${others[0]} 的其他时段`, hours, { date: others[0], ...ANY_HOUR }],
    ],
    (courts) => exampleIn(courts, query),
  );
}
