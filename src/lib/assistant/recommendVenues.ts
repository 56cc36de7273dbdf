import { BOOKING_DAYS, lastBookingDay } from '@/lib/booking/days';
import {
  addDays,
  clockMinutes,
  daysUntil,
  localDay,
  minToHHMM,
  parseDay,
  weekdayText,
} from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { firstSlotOf } from '@/lib/match/cards';
import type { Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';
import { searchAvailableSpaces, searchVenues } from '@/lib/venue/api';
import type { AvailableSlot, AvailableSpaceVenue, Venue } from '@/lib/venue/types';

import { venueWords } from './cardWords';
import { isCalled } from './names';
import { readSearch, type Search } from './readSearch';
import { CARDS, noCards, openFirst } from './results';
import * as say from './summaries';
import type { ToolResult } from './types';
import { wayOut } from './wayOut';

type Query = Search['query'];

/** Who names a longer time means a part of the day, and any hour of it. */
const LONGEST_GAME = 2 * 60;

function isAsked({ startTime, endTime }: AvailableSlot, { timeStart, timeEnd }: Query): boolean {
  const isWithin = (timeStart ?? '') <= startTime && endTime <= (timeEnd ?? '24:00');
  const isPartOfDay =
    !timeStart || (timeEnd && clockMinutes(timeEnd) - clockMinutes(timeStart) > LONGEST_GAME);
  return isWithin && (isPartOfDay || (startTime === timeStart && endTime === (timeEnd ?? endTime)));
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

async function findFreeCourts(query: Query): Promise<AvailableSpaceVenue[]> {
  const { items } = await searchAvailableSpaces(query);
  const { timeStart, timeEnd } = query;
  if (items.length > 0 || !(timeStart ?? timeEnd)) return items;
  const around = await searchAvailableSpaces({ ...query, ...widened(query) });
  return around.items.map((venue) => ({
    ...venue,
    availableSlots: timeStart ? nearestFirst(venue.availableSlots, timeStart) : venue.availableSlots,
  }));
}

function otherHoursNote(venues: AvailableSpaceVenue[], { query, hours }: Search): string {
  const others = venues.filter((venue) => {
    const slot = firstSlotOf(venue);
    return slot && !isAsked(slot, query);
  });
  if (others.length === 0) return '';
  return say.otherHours(
    others.length < venues.length ? others.map(({ name }) => name).join('、') : '这些场馆',
    hours,
  );
}

/** Null when there is no such venue. `notice` goes before what is said of those that were found. */
async function findVenues(search: Search, notice = ''): Promise<ToolResult | null> {
  const { query } = search;
  const now = serverDate();
  const day = parseDay(query.date ?? '');
  const dateIndex = day ? daysUntil(day, now) : 0;
  const hasTime = Boolean(query.date ?? query.timeStart);
  const isOpen = dateIndex < BOOKING_DAYS;

  function cards(venues: (Venue | AvailableSpaceVenue)[], remark: string, isSecondBest = true): ToolResult {
    const items = venues.slice(0, CARDS);
    const words = items.map((venue) => venueWords(venue, query));
    return {
      group: {
        kind: 'venues',
        items,
        sportTypeId: query.sportTypeId,
        isSecondBest,
        ...(hasTime && isOpen && { book: { dateIndex } }),
      },
      summary: say.found('个场地，前几个', venues.length, words, search, notice + remark),
    };
  }

  if (!hasTime) {
    const { items } = await searchVenues({ ...query, bookableOnly: true });
    if (items.length > 0) return cards(items, say.NO_TIME_ASKED, notice !== '');
  } else if (isOpen) {
    const free = await findFreeCourts(query);
    if (free.length > 0) {
      return cards(free, say.TAP_TO_BOOK + otherHoursNote(free.slice(0, CARDS), search), notice !== '');
    }
  }

  const { items } = await searchVenues(query);
  if (items.length === 0) {
    const { keyword, sportTypeId } = query;
    const named = keyword && sportTypeId ? await searchVenues({ ...query, sportTypeId: undefined }) : null;
    return named && named.items.length > 0
      ? cards(named.items, say.otherSport(sportName(sportTypeId)))
      : null;
  }
  if (!items.some((venue) => venue.isAuthorized)) return cards(items, say.NOT_ONLINE);
  const lastDay = lastBookingDay(now);
  const nextDay = localDay(addDays(day ?? now, 1));
  const hasNextDay = dateIndex + 1 < BOOKING_DAYS;
  return cards(
    openFirst(items, (venue) => !venue.isAuthorized),
    isOpen
      ? say.noFreeCourt(
          await wayOut(query, searchAvailableSpaces, [
            ['换个时段', search.hours, { timeStart: '', timeEnd: '' }],
            [`换到 ${nextDay}`, hasNextDay, { date: nextDay }],
            [
              `换到 ${nextDay} 的其他时段`,
              hasNextDay && search.hours,
              { date: nextDay, timeStart: '', timeEnd: '' },
            ],
          ]).catch(() => ''),
        )
      : say.notOpenYet(`${localDay(lastDay)} ${weekdayText(lastDay)}`),
  );
}

/** A name that nobody bears stands for the nearest venue that is called alike, or else is left out. */
async function findWithoutName(search: Search): Promise<ToolResult | null> {
  const { keyword, sportTypeId } = search.query;
  const { items } = await searchVenues({ ...search.query, keyword: '' });
  const alike = items.find(({ name }) => isCalled(keyword, name));
  if (!alike && !sportTypeId && !search.place) return null;
  const query = { ...search.query, keyword: alike?.name ?? '' };
  return findVenues({ ...search, query }, alike ? '' : say.noSuchName('场地', keyword));
}

export async function recommendVenues(args: Raw): Promise<ToolResult> {
  const search = await readSearch(args);
  return (
    (await findVenues(search)) ??
    (search.query.keyword ? await findWithoutName(search) : null) ??
    noCards(say.nothing('场地', search))
  );
}
