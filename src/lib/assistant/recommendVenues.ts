import { COURT_DAYS, lastBookingDay } from '@/lib/booking/days';
import type { SpaceResourceGrid } from '@/lib/booking/types';
import { getCardTypes } from '@/lib/cards/api';
import { searchCoaches } from '@/lib/coach/api';
import { matchesKeyword } from '@/lib/format/text';
import {
  addDays,
  clockMinutes,
  daysFrom,
  daysUntil,
  HOUR_MS,
  localDay,
  minToHHMM,
  parseDay,
  weekdayText,
} from '@/lib/format/time';
import { serverDate, serverNow } from '@/lib/http/serverClock';
import { firstSlotOf, slotHours } from '@/lib/match/cards';
import type { Raw } from '@/lib/read/fields';
import { sportName, SPORTS } from '@/lib/sports/catalogue';
import { getStadiumDetail, searchAvailableSpaces, searchVenues } from '@/lib/venue/api';
import { indoorText } from '@/lib/venue/rules';
import type {
  AvailableSlot,
  AvailableSpaceVenue,
  StadiumDetail,
  Venue,
  VenueSearchQuery,
} from '@/lib/venue/types';

import { courtPrice, hourlyPrice, kmTo, minutesOf, slotStart, venueWords } from './cardWords';
import { courtsCalled, forgetGrids, ordersFor, readGrid, withRuns } from './courtRuns';
import { searchLessons } from './lessons';
import { heardFrom, isPerHead } from './memberWords';
import { isCalled } from './names';
import { readNumber, wordsOf } from './readArgs';
import { readSearch, type Search } from './readSearch';
import { CARDS, choice, dearerInOrder, findAll, noCards, openFirst, withoutRefused } from './results';
import * as say from './summaries';
import type { AgentCardGroup, FoundCards } from './types';
import { ANY_HOUR, ANY_TIME, nothingFound, wayOut, type Change } from './wayOut';

type Query = Search['query'];

/** Who names a longer time means a part of the day, and any hour of it. */
const LONGEST_GAME = 2 * 60;

const NEARER_SHOWN = 2;

const isLong = ({ timeStart = '', timeEnd = '' }: Query) =>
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
const priceOfAll = ({ price, whole, spaceIds }: AvailableSlot, { courts }: Query) =>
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

async function findListed(query: VenueSearchQuery & { priceMax?: number }): Promise<Venue[]> {
  const found = await findAll(searchVenues, query);
  const affordable = found.filter(({ minPrice }) => minPrice <= (query.priceMax || Infinity));
  // What a venue without a price costs is not known.
  return openFirst(affordable, ({ minPrice }) => Boolean(query.priceMax) && minPrice === 0);
}

async function findFreeCourts(query: Query): Promise<AvailableSpaceVenue[]> {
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

function otherHoursNote(venues: (Venue | AvailableSpaceVenue)[], { query, courtWish }: Search): string {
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
function otherTimeFor({ query, hours }: Search, day: Date): Promise<string> {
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

/** Where nothing near the place can be booked online, nearer ones that can be called. */
async function nearerToCall({ near, query, place }: Search, offers: (Venue | AvailableSpaceVenue)[]) {
  const nearest = Math.min(...offers.map((venue) => kmTo(venue, query)));
  if (!place || nearest <= say.NEARBY_KM) return [];
  const listed = await findListed(query).catch(() => []);
  return listed
    .filter((venue) => !venue.isAuthorized && venue.lat !== 0 && kmTo(venue, query) < nearest)
    .filter(({ address }) => !say.namesDistrict(near) || address.includes(near))
    .slice(0, NEARER_SHOWN);
}

/** A park may have one hall among its outdoor courts, which only its description tells. */
const isPartly = (detail: StadiumDetail | null, roof: string) =>
  detail !== null &&
  roof !== '' &&
  indoorText(detail) !== roof &&
  new RegExp(`${roof}(?!停车)`).test(detail.description);

const hasRoof = ({ stadiumId }: Pick<Venue, 'stadiumId'>, roof: string) =>
  getStadiumDetail(stadiumId).then(
    (detail) => indoorText(detail) === roof || isPartly(detail, roof),
    () => false,
  );

/** What the grid of a venue holds against the wish. */
function gridCaveats(venue: Venue | AvailableSpaceVenue, grid: SpaceResourceGrid, search: Search): string[] {
  const { query, courtKinds } = search;
  const slot = firstSlotOf(venue);
  if (!slot) return [];
  const minutes = query.minutes || minutesOf(slot);
  const orders = ordersFor(grid, query.courts, minutes);
  const isTooLate = (slotStart(slot) ?? 0) - serverNow() < grid.cancelHours * HOUR_MS;
  const isClosed = query.timeStart && clockMinutes(query.timeStart) < grid.startMin;
  return [
    orders > 1
      ? say.severalOrders(
          venue.name,
          query.courts,
          slot.whole && minutes / 60,
          orders,
          priceOfAll(slot, query),
        )
      : '',
    courtKinds.length > 0 && courtsCalled(grid, courtKinds).length === 0
      ? say.noSuchCourt(venue.name, courtKinds.join(''))
      : '',
    isClosed ? say.opensAt(venue.name, minToHHMM(grid.startMin)) : '',
    isTooLate ? say.notCancellable(venue.name, slotHours(slot)) : '',
  ];
}

/** Null when there is no such venue. `notice` goes before what is said of those that were found. */
async function findVenues(search: Search, notice = ''): Promise<FoundCards | null> {
  const { query } = search;
  const now = serverDate();
  const day = parseDay(query.date ?? '');
  const dateIndex = day ? daysUntil(day, now) : 0;
  const hasTime = Boolean(query.date ?? query.timeStart);
  const isOpen = dateIndex < COURT_DAYS;
  const opensPage = search.wantsPage && query.keyword !== '' && !search.hours && !query.minutes;

  async function cards(found: (Venue | AvailableSpaceVenue)[], remark: string, nearer: Venue[] = []) {
    const venues = withoutRefused(found, search, ({ name, clubName }) => name + clubName);
    const { roof } = search;
    const suits = roof
      ? await Promise.all(venues.slice(0, 2 * CARDS).map((venue) => hasRoof(venue, roof)))
      : [];
    const wanted = venues.filter((_, index) => suits[index]);
    const roofNote = roof ? say.roofNote(roof, wanted.length, venues.length - wanted.length) : '';
    const inDistrict = openFirst(
      wanted.length > 0 ? wanted : venues,
      ({ address }) => search.near !== '' && !address.includes(say.districtOf(search.near)),
    );
    const items = [...choice(inDistrict, courtPrice, CARDS - nearer.length), ...nearer];
    const isOnly = items.length === 1;
    const words = await Promise.all(
      items.map(async (venue) => {
        const isSold = !('isAuthorized' in venue) || venue.isAuthorized;
        const date = firstSlotOf(venue)?.date ?? query.date ?? localDay(now);
        const [detail, grid, offers] = await Promise.all([
          getStadiumDetail(venue.stadiumId).catch(() => null),
          isSold && isOpen && (hasTime || isOnly) ? readGrid(venue.stadiumId, date).catch(() => null) : null,
          isSold && (isOnly || search.asksForCards)
            ? getCardTypes(venue.stadiumId).catch(() => undefined)
            : undefined,
        ]);
        const words = venueWords(venue, query, detail, grid, isOnly, offers);
        const paysLessons = offers?.some(({ kind }) => kind === '培训卡' || kind === '通用卡') ?? true;
        const caveats = [
          search.asksForLessonCard && !paysLessons ? say.noLessonCard(venue.name) : '',
          ...(grid ? gridCaveats(venue, grid, search) : []),
          isPartly(detail, roof) && !firstSlotOf(venue)?.spaceName.includes(roof)
            ? say.otherRoof(venue.name, roof)
            : '',
        ];
        return { ...words, facts: [...words.facts, ...caveats] };
      }),
    );
    const group: AgentCardGroup = {
      kind: 'venues',
      items,
      // Whoever names a venue and has a complaint is not to end in its booking grid.
      ...(hasTime && isOpen && !opensPage && { book: { dateIndex } }),
    };
    return {
      group,
      ...say.found(
        '个场地，前几个',
        wanted.length || venues.length,
        words,
        search,
        notice +
          (search.asksForCards ? say.NO_CARD_PRICE : '') +
          (search.asksForBalance ? say.NO_BALANCE : '') +
          (search.asksForDiscount ? say.NO_DISCOUNT : '') +
          roofNote +
          remark,
      ),
    };
  }

  const findOffers: (wanted: Query) => Promise<(Venue | AvailableSpaceVenue)[]> = hasTime
    ? findFreeCourts
    : (wanted) => findListed({ ...wanted, bookableOnly: true });

  if (isOpen) {
    const found = await findOffers(query);
    const dearer = found.length === 0 && query.priceMax ? await findOffers({ ...query, priceMax: 0 }) : [];
    const offers = [...found, ...dearerInOrder(dearer, courtPrice, search)];
    const cheaper =
      dearer.length > 0 && hasTime
        ? await otherTimeFor(search, day ?? now).catch(() => undefined)
        : undefined;
    const priceNote = dearer.length > 0 ? say.tooDear(search.priceText, cheaper) : '';
    const timeNote = opensPage
      ? say.VENUE_PAGE
      : hasTime
        ? say.TAP_TO_BOOK +
          (isLong(query) && !query.minutes ? say.ONE_SLOT : '') +
          otherHoursNote(offers.slice(0, CARDS), search)
        : say.NO_TIME_ASKED;
    if (offers.length > 0) {
      const nearer = await nearerToCall(search, offers);
      return cards(offers, priceNote + timeNote, nearer);
    }
  }

  // One whose courts are taken at that hour is there at any price.
  const items = await findListed(hasTime ? { ...query, priceMax: 0 } : query);
  if (items.length === 0) {
    const { keyword, sportTypeId } = query;
    const named = keyword && sportTypeId ? await findListed({ ...query, sportTypeId: undefined }) : [];
    const isPlace = !search.near && named.some(isNamedAfter(keyword));
    return named.length > 0 && !isPlace ? cards(named, say.otherSport(sportName(sportTypeId))) : null;
  }
  if (!items.some((venue) => venue.isAuthorized)) return cards(items, say.NOT_ONLINE);
  const lastDay = lastBookingDay(now);
  return cards(
    openFirst(items, (venue) => !venue.isAuthorized),
    isOpen
      ? say.noFreeCourt(
          query.minutes ? search.courtWish : '',
          (await otherTimeFor(search, day ?? now).catch(() => '')) ||
            (await otherTimeFor({ ...search, query: { ...query, priceMax: 0 } }, day ?? now).catch(() => '')),
        )
      : say.notOpenYet(
          `${localDay(lastDay)} ${weekdayText(lastDay)}`,
          localDay(addDays(day ?? now, 1 - COURT_DAYS)),
        ),
  );
}

/** "（国贸店）" */
const isNamedAfter =
  (place: string) =>
  ({ name }: Venue) =>
    Boolean(name.split(/[（(]/)[1]?.includes(place));

/** "国贸" is in the name of a hall there, but that has nothing of the sport: the place is meant. */
export async function isOnlyPlace({ near, query }: Search): Promise<boolean> {
  const { keyword, sportTypeId } = query;
  if (!keyword || !sportTypeId || near || (await findListed(query)).length > 0) return false;
  const others = await findListed({ ...query, sportTypeId: undefined });
  return others.some(isNamedAfter(keyword));
}

/** Where a coach of that name teaches. */
async function findByCoach(search: Search): Promise<FoundCards | null> {
  const { keyword } = search.query;
  const anyTime = { ...search.query, ...ANY_TIME, priceMax: 0, sportTypeId: undefined };
  const lesson = (await searchLessons(anyTime)).items.find(({ coachName }) =>
    matchesKeyword(keyword, coachName),
  );
  const coach = lesson
    ? null
    : (await searchCoaches(anyTime)).items.find(({ nickname }) => matchesKeyword(keyword, nickname));
  const venue = lesson?.stadiumName ?? coach?.serviceLocationName;
  if (!venue) return null;
  const at = (change: object) =>
    findVenues({ ...search, query: { ...search.query, keyword: venue, ...change } }, say.teachesAt(keyword));
  return (await at({})) ?? at({ sportTypeId: undefined });
}

/** A name that nobody bears stands for the nearest venue that is called alike, or else is left out. */
async function findWithoutName(search: Search): Promise<FoundCards | null> {
  const { keyword, sportTypeId } = search.query;
  const listed = await findListed({ ...search.query, keyword: '' });
  const alike = listed.find(({ name }) => isCalled(keyword, name));
  const ofClub = alike ? undefined : listed.find(({ clubName }) => clubName && keyword.includes(clubName));
  if (ofClub) {
    const query = { ...search.query, keyword: ofClub.clubName };
    return findVenues({ ...search, query }, say.otherBranch(keyword, ofClub.clubName));
  }
  if (!alike && !sportTypeId && !search.place) return null;
  const query = { ...search.query, keyword: alike?.name ?? '' };
  return findVenues({ ...search, query }, alike ? '' : say.noSuchName('场地', keyword));
}

/** Where the whole city has no venue for the sport, no day and no price is to blame. */
async function withoutVenues({ cityName, query }: Search): Promise<FoundCards | null> {
  const { cityCode, sportTypeId, keyword } = query;
  const findOf = async (id: number) => (await searchVenues({ cityCode, sportTypeId: id, page: 1 })).items;
  if (!sportTypeId || keyword || (await findOf(sportTypeId)).length > 0) return null;
  const offered = await Promise.all(
    SPORTS.map(async (sport) => ((await findOf(sport.id)).length > 0 ? sport.name : '')),
  );
  const others = offered.filter(Boolean);
  return others.length > 0 ? noCards(say.noVenues(cityName, sportName(sportTypeId), others)) : null;
}

/** A court has one price, however many share it. */
function courtArgs(args: Raw): Raw {
  const { courtsSaid, people, hasBudget } = heardFrom(args);
  const price = readNumber(args.price_max, '价格');
  const isShared = isPerHead(price, args);
  return {
    ...args,
    courts: args.courts ?? courtsSaid,
    isTotal: hasBudget || isShared,
    ...(isShared && { price_max: price * people, sharers: people }),
  };
}

export async function recommendVenues(args: Raw): Promise<FoundCards> {
  forgetGrids();
  const wish = courtArgs(args);
  const search = await readSearch(wish);
  const { keyword } = search.query;
  const notice = wish.sharers === 0 ? say.notShared(wordsOf(args.price_max)) : '';
  return (
    (await findVenues(search, notice)) ??
    ((await isOnlyPlace(search)) ? await recommendVenues({ ...args, keyword: '', near: keyword }) : null) ??
    (keyword ? ((await findByCoach(search)) ?? (await findWithoutName(search))) : null) ??
    (await withoutVenues(search)) ??
    (await nothingFound('场地', search, () =>
      wayOut(search.query, async (query) => ({ items: await findListed(query) }), [
        ['不限价格', search.query.priceMax, { priceMax: 0 }],
      ]),
    ))
  );
}
