/*
 * Finds venues for a wish and describes them for the member and the model. `findVenues` tries the
 * keyword as given, then once more with the most similar name. Each try cuts the days to those
 * open for booking, loosens the search step by step until something turns up, filters by price and
 * roof, and may add venues that are booked by phone. One grid reader serves a whole try, from
 * matching courts to wording. Cards and texts are made from the same list, so their order agrees.
 */
import { COURT_DAYS, lastBookingDay } from '@/lib/booking/days';
import { getCardTypes, getMyCards } from '@/lib/cards/api';
import { isStoreMember } from '@/lib/cards/offers';
import { distanceText } from '@/lib/format/display';
import {
  clockMinutes,
  daysUntil,
  localDay,
  minToHHMM,
  nextDayAt,
  parseDay,
  shiftDay,
} from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { firstSlotOf, isOffline } from '@/lib/match/cards';
import { courseDateLabel } from '@/lib/match/dates';
import { useAuthStore } from '@/lib/session/authStore';
import { sportName } from '@/lib/sports/catalogue';
import { getStadiumDetail, searchAvailableSpaces, searchVenues } from '@/lib/venue/api';
import { indoorText } from '@/lib/venue/rules';
import type { AvailableSlot, AvailableSpaceVenue, Venue } from '@/lib/venue/types';

import { gridReader, withRuns, type ReadGrid } from './courts';
import { isAlike } from './names';
import type { Search } from './readSearch';
import {
  CARDS,
  findAll,
  firstFound,
  nearestFirst,
  openFirst,
  theirs,
  type Choice,
  withCheapest,
  withinPrice,
} from './results';
import type { Found } from './types';
import { kmTo, slotPrice, venueWords, type ListedVenue } from './venueWords';

/**
 * If a place was named and all venues that sell online are farther away than this, nearer ones
 * with phone booking are looked for.
 */
const NEARBY_KM = 5;
const BY_PHONE_SHOWN = 2;
/**
 * In minutes, and applied on both sides of the wanted hours.
 */
const AROUND = 2 * 60;

/** Venues that sell online first, in each group the nearest first. */
const sorted = <T extends ListedVenue>(venues: readonly T[], search: Search): T[] =>
  nearestFirst(venues, search, (venue) => kmTo(venue, search), isOffline);

/**
 * The days are emptied because this lists venues whether or not they have a free court.
 */
const findListed = async (search: Search): Promise<Venue[]> =>
  sorted(await findAll(searchVenues, { ...search, days: [] }), search);

/**
 * Null on failure, so that one venue cannot fail the whole answer.
 */
const detailOf = ({ stadiumId }: ListedVenue) => getStadiumDetail(stadiumId).catch(() => null);

/** The card opens its first slot, so that should be within the price and near the wanted hour. */
function inOrder(slots: readonly AvailableSlot[], search: Search): AvailableSlot[] {
  const { priceMax, timeStart } = search;
  // Without a wanted hour all distances are 0, and the stable sort keeps the given order within a
  // day.
  const minutesOff = ({ startTime }: AvailableSlot) =>
    timeStart ? Math.abs(clockMinutes(startTime) - clockMinutes(timeStart)) : 0;
  // Days in the form YYYY-MM-DD sort correctly as text. Within a day, for a wish at 19:00, 18:00
  // (60 minutes off) comes before 21:00 (120 off).
  const nearest = [...slots].sort((a, b) => a.date.localeCompare(b.date) || minutesOff(a) - minutesOff(b));
  // Slots above the price move back but stay, since the venue may have nothing cheaper. A
  // `priceMax` of 0 means no limit.
  return openFirst(nearest, (slot) => priceMax > 0 && slotPrice(slot, search) > priceMax);
}

/** Each venue once, with its free courts on all the days. */
async function findCourts(search: Search, readGrid: ReadGrid): Promise<AvailableSpaceVenue[]> {
  // One search for each day, all at once. The results keep the order of `search.days`, whichever
  // answers first.
  const found = await Promise.all(
    search.days.map(async (day) => {
      const ofDay = await findAll(searchAvailableSpaces, { ...search, days: [day] });
      // A wish for certain courts is checked against the grid. Without one the slots stay as the
      // search gave them.
      return search.courtWish ? withRuns(ofDay, search, readGrid) : ofDay;
    }),
  );
  const venues = new Map<number, AvailableSpaceVenue>();
  for (const venue of found.flat()) {
    // A venue with two slots on Saturday and three on Sunday becomes one entry with five. Its
    // other fields come from the last day.
    const earlier = venues.get(venue.stadiumId)?.availableSlots ?? [];
    venues.set(venue.stadiumId, { ...venue, availableSlots: [...earlier, ...venue.availableSlots] });
  }
  return sorted([...venues.values()], search);
}

/**
 * 19:00 to 21:00 becomes 17:00 to 23:00. The limits keep it within the day: 01:00 goes back to
 * 00:00 only. An empty time stays empty.
 */
const around = ({ timeStart, timeEnd }: Search) => ({
  timeStart: timeStart && minToHHMM(Math.max(clockMinutes(timeStart) - AROUND, 0)),
  timeEnd: timeEnd && minToHHMM(Math.min(clockMinutes(timeEnd) + AROUND, 24 * 60)),
});

/** Of the nearest venues, those that are indoor or outdoor as asked. */
async function underRoof<T extends ListedVenue>(
  venues: readonly T[],
  { roof }: Search,
): Promise<readonly T[]> {
  if (!roof) return venues;
  // Only the nearest are looked up, to limit the requests. Venues beyond them, or whose detail
  // failed, have no entry and are dropped.
  const details = await Promise.all(venues.slice(0, 2 * CARDS).map(detailOf));
  return venues.filter((_, index) => details[index] && indoorText(details[index]) === roof);
}

/** Where all that sell online are far away or too dear, those that take bookings by phone and are not. */
async function findByPhone(
  search: Search,
  offers: readonly ListedVenue[],
  priceOf: (venue: ListedVenue) => number,
) {
  const { place, priceMax } = search;
  const online = offers.filter((venue) => !isOffline(venue));
  // With no online venue this is Infinity, which the check of `online.length` below keeps from
  // being used.
  const nearest = Math.min(...online.map((venue) => kmTo(venue, search)));
  // Without a limit `priceMax` is 0, and Infinity lets each price pass.
  const isInPrice = (venue: ListedVenue) => priceOf(venue) <= (priceMax || Infinity);
  const isFar = place && nearest > NEARBY_KM;
  const isDear = !online.some(isInPrice);
  // The extra search is made only if it can help. If nothing sells online, the offers are already
  // venues to call.
  if (online.length === 0 || !(isFar || isDear)) return { byPhone: [], farNote: '' };
  // These are an addition, so a failure here leaves the online offers as they are.
  const listed = await findListed(search).catch(() => []);
  // If the online ones are too dear, a lower price is enough. If they are only far, the venue must
  // be nearer: with the nearest online at 8 km, one at 3 km stays and one at 9 km goes. A `lat` of
  // 0 means unknown, which `kmTo` would count as 0 km.
  const suitable = listed.filter(
    (venue) =>
      isOffline(venue) && isInPrice(venue) && (isDear || (venue.lat !== 0 && kmTo(venue, search) < nearest)),
  );
  return {
    byPhone: (await underRoof(suitable, search)).slice(0, BY_PHONE_SHOWN),
    farNote: isFar ? `能在线订的离${theirs(place.title)}最近的也有 ${distanceText(nearest)}` : '',
  };
}

async function inWords(venues: readonly ListedVenue[], search: Search, readGrid: ReadGrid) {
  const isOnly = venues.length === 1;
  // One promise that all venues await, so the member's cards are requested once, not for each
  // venue.
  const own = useAuthStore.getState().user ? getMyCards().catch(() => []) : [];
  return Promise.all(
    venues.map(async (venue) => {
      const slot = firstSlotOf(venue);
      // A venue without a slot has its grid read only if it is the single result and can be booked
      // online, and then for today. An empty day skips the request.
      const day = slot?.date ?? (isOnly && !isOffline(venue) ? localDay(serverDate()) : '');
      const [detail, grid, cards, ownCards] = await Promise.all([
        detailOf(venue),
        day ? readGrid(venue.stadiumId, day).catch(() => null) : null,
        isOnly ? getCardTypes(venue.stadiumId).catch(() => []) : [],
        own,
      ]);
      const isMember = isStoreMember(ownCards, venue.stadiumId);
      return venueWords(venue, search, { detail, grid, cards, isOnly, isMember });
    }),
  );
}

/** Courts can be booked only some days ahead. An hour without a day means its next occurrence. */
function daysOf({ days: asked, timeStart, timeEnd }: Search) {
  const now = serverDate();
  const hour = timeStart || timeEnd;
  // If 19:00 is asked for at 20:00, tomorrow is meant. Days that were named stay as they are.
  const days = asked.length === 0 && hour ? [nextDayAt(hour, now)] : asked;
  const lastDay = localDay(lastBookingDay(now));
  // The first named day beyond the last open one. The note speaks of this day only.
  const closed = days.find((day) => day > lastDay);
  // If `COURT_DAYS` were 7, the 20th would be shifted by -6 and open on the 14th, which fits the 6
  // days in the note.
  const opens = closed && courseDateLabel(shiftDay(closed, 1 - COURT_DAYS), now);
  return {
    days: days.filter((day) => day <= lastDay),
    closedNote: closed
      ? `场地提前 ${COURT_DAYS - 1} 天开放，${courseDateLabel(closed, now)}的要到 ${opens}才能订`
      : '',
  };
}

/** Venues with free courts or, if there are none, just the venues. */
function findOffers(search: Search, readGrid: ReadGrid): Promise<Choice<ListedVenue>> {
  const { days, hours, courtWish, keyword, sportTypeId } = search;
  // Also false if all the days asked for were too far ahead. Then only the venues themselves are
  // searched.
  const isOpen = days.length > 0;
  const courtsFor = (change: Partial<Search>) => findCourts({ ...search, ...change }, readGrid);
  const otherHours = `${hours}没有${courtWish && `能一单订下「${courtWish}」的`}空场，这些是最接近的时间`;
  // All four go together: a length or number left behind would still ask for more than a single
  // court.
  const anyCourt = { minutes: 0, courts: 0, court: '', courtWish: '' };
  const anySport = { ...search, sportTypeId: undefined };
  // From the closest match to the loosest, each with the note that explains the change. The wish
  // for courts is kept while the hours widen, and is given up only in a step that returns to the
  // hours asked for. A step with a falsy condition is skipped.
  return firstFound<ListedVenue>([
    ['', isOpen, () => courtsFor({})],
    [otherHours, isOpen && hours, () => courtsFor(around(search))],
    [otherHours, isOpen && hours, () => courtsFor({ timeStart: '', timeEnd: '' })],
    [`没有能一单订下「${courtWish}」的空场，这些是单场`, isOpen && courtWish, () => courtsFor(anyCourt)],
    [isOpen ? '这个时间没有能在线订的空场' : '', true, () => findListed(search)],
    [`那里没有${sportName(sportTypeId)}场地`, keyword && sportTypeId, () => findListed(anySport)],
  ]);
}

async function findCalled(asked: Search): Promise<Found | null> {
  const readGrid = gridReader();
  // This comes before any search, because a day that is not open yet would look like one without
  // free courts.
  const { days, closedNote } = daysOf(asked);
  const search = { ...asked, days };
  const offers = await findOffers(search, readGrid);
  // Null, unlike a result with notes, lets `findVenues` try a similar name.
  if (offers.items.length === 0) return null;

  // The slots are put in order before any price is compared, because `priceOf` reads the first
  // one.
  const ordered = offers.items.map((venue) =>
    'availableSlots' in venue ? { ...venue, availableSlots: inOrder(venue.availableSlots, search) } : venue,
  );
  // Two courts for 90 minutes make 1.5 * 2 = 3, so a lowest price of 80 counts as 240. A missing
  // length or number counts as one. Without `isSum`, prices are compared for one court and hour.
  const courtHours = search.isSum ? (search.minutes / 60 || 1) * (search.courts || 1) : 1;
  function priceOf(venue: ListedVenue): number {
    const slot = firstSlotOf(venue);
    return slot ? slotPrice(slot, search) : venue.minPrice * courtHours;
  }
  // The words claim online booking only if it holds for each venue in the list.
  const kind = ordered.some(isOffline) ? '' : '能在线订的';
  const { items: affordable, notes } = withinPrice({ ...offers, items: ordered }, search, priceOf, kind);
  const suitable = await underRoof(affordable, search);
  // If none has the wanted roof, the affordable ones are shown anyway, and a note below says so.
  const venues = suitable.length > 0 ? suitable : affordable;
  const { byPhone, farNote } = await findByPhone(search, venues, priceOf);
  // The offers may already hold a venue that was found by phone as well, and it must not get two
  // cards.
  const others = venues.filter(({ stadiumId }) => !byPhone.some((venue) => venue.stadiumId === stadiumId));
  // Places are kept for the phone venues first, or cheaper online ones could push them out.
  // Sorting again puts those that sell online in front.
  const items = sorted([...withCheapest(others, priceOf, CARDS - byPhone.length), ...byPhone], search);
  // The card can open one day only, the first that is open for booking.
  const day = parseDay(days[0] ?? '');
  return {
    group: { kind: 'venues', items, ...(day && { book: { dateIndex: daysUntil(day, serverDate()) } }) },
    summary: `找到 ${others.length + byPhone.length} 家场馆${days.length > 0 || closedNote ? '' : '（没填日期，没有查空场）'}`,
    notes: [
      closedNote,
      ...notes,
      suitable.length > 0 ? '' : `没有查到整个在${search.roof}的场馆，单片场地在不在${search.roof}没有登记`,
      farNote,
      items.every(isOffline) ? '这些场馆不能在线预订，只能按地址和电话自己联系' : '',
    ],
    cards: await inWords(items, search, readGrid),
  };
}

/** If no venue has this name, finds the nearest one with a similar name. */
async function findAlike(search: Search): Promise<Found | null> {
  const { keyword } = search;
  const listed = await findListed({ ...search, keyword: '' });
  // The list is sorted, so the first match is the nearest one, with venues that sell online going
  // before the others.
  const alike = listed.find(({ name }) => isAlike(keyword, name));
  // The whole search runs again with the full name, so days, price and roof are treated as in the
  // first try.
  const found = alike && (await findCalled({ ...search, keyword: alike.name }));
  return found ? { ...found, notes: [`没有「${keyword}」，名字最像的是这家`, ...found.notes] } : null;
}

/**
 * Only null leads to the second try. An error in the first one goes to the caller.
 */
export const findVenues = async (search: Search): Promise<Found | null> =>
  (await findCalled(search)) ?? (search.keyword ? findAlike(search) : null);
