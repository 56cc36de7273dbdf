/*
 * Finds venues for what the member asked and turns them into cards, with remarks on what differs
 * from the wish. The arguments become a search, which findVenues tries first: free courts or
 * bookable venues, then venues that are merely listed. A null from one step means that it has
 * nothing to say, and hands over to the next, which reads the name as a place, a coach, or a venue
 * called alike, or looks at the whole city. These steps mostly change the query and go through
 * findVenues again, so its rules on price and booking hold for them too.
 */
import { COURT_DAYS, lastBookingDay } from '@/lib/booking/days';
import { searchCoaches } from '@/lib/coach/api';
import { matchesKeyword } from '@/lib/format/text';
import { addDays, localDay, nextDayAt, weekdayText } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import type { Raw } from '@/lib/read/fields';
import { sportName, SPORTS } from '@/lib/sports/catalogue';
import { searchVenues } from '@/lib/venue/api';
import type { AvailableSpaceVenue, Venue, VenueSearchQuery } from '@/lib/venue/types';

import { courtPrice, kmTo } from './cardWords';
import { forgetGrids } from './courtRuns';
import { findFreeCourts, isLong, otherHoursNote, otherTimeFor } from './freeCourts';
import { searchLessons } from './lessons';
import { heardFrom, isPerHead, saysNumber } from './memberWords';
import { isCalled } from './names';
import { readNumber, wordsOf } from './readArgs';
import { readSearch, type Search } from './readSearch';
import { CARDS, dearerInOrder, findAll, noCards, openFirst } from './results';
import * as say from './summaries';
import type { FoundCards } from './types';
import { bookingOf, venueCards } from './venueCards';
import { ANY_TIME, nothingFound, wayOut } from './wayOut';

type Query = Search['query'];

const NEARER_SHOWN = 2;

async function findListed(query: VenueSearchQuery & { priceMax?: number }): Promise<Venue[]> {
  const found = await findAll(searchVenues, query);
  // A limit of 0 or none becomes Infinity. With a limit of 8000, venues from 6000 and from 0 stay
  // and one from 9000 goes.
  const affordable = found.filter(({ minPrice }) => minPrice <= (query.priceMax || Infinity));
  // What a venue without a price costs is not known.
  return openFirst(affordable, ({ minPrice }) => Boolean(query.priceMax) && minPrice === 0);
}

/** Where nothing near the place can be booked online, nearer ones that can be called. */
async function nearerToCall({ near, query, place }: Search, offers: (Venue | AvailableSpaceVenue)[]) {
  const nearest = Math.min(...offers.map((venue) => kmTo(venue, query)));
  // Without a place there is nothing to be near to, and offers within NEARBY_KM need no
  // alternative.
  if (!place || nearest <= say.NEARBY_KM) return [];
  // These venues are an extra, so a failed search gives none of them and does not cost the offers
  // already found.
  const listed = await findListed(query).catch(() => []);
  return listed
    .filter((venue) => !venue.isAuthorized && venue.lat !== 0 && kmTo(venue, query) < nearest)
    .filter(({ address }) => !say.namesDistrict(near) || address.includes(near))
    .slice(0, NEARER_SHOWN);
}

/** Null when there is no such venue. `notice` goes before what is said of those that were found. */
async function findVenues(search: Search, notice = ''): Promise<FoundCards | null> {
  const { query } = search;
  const now = serverDate();
  const { day, hasTime, isOpen, opensPage } = bookingOf(search);
  const cards = (venues: (Venue | AvailableSpaceVenue)[], remark: string, nearer?: Venue[]) =>
    venueCards(search, venues, notice + remark, nearer);
  // Both ways give venues for the same query: with an hour those that have a court free then,
  // without one those that can be booked at all.
  const findOffers: (wanted: Query) => Promise<(Venue | AvailableSpaceVenue)[]> = hasTime
    ? findFreeCourts
    : (wanted) => findListed({ ...wanted, bookableOnly: true });

  if (isOpen) {
    const found = await findOffers(query);
    // Only when nothing fits the price is the search repeated without a limit, for which 0 stands.
    // So `found` and `dearer` are never both filled.
    const dearer = found.length === 0 && query.priceMax ? await findOffers({ ...query, priceMax: 0 }) : [];
    const offers = [...found, ...dearerInOrder(dearer, courtPrice, search)];
    // Before a dearer court is offered, another time is looked for with the price still in the
    // search. If that fails, the dearer ones are shown without it.
    const cheaper =
      dearer.length > 0 && hasTime
        ? await otherTimeFor(search, day ?? now).catch(() => undefined)
        : undefined;
    const priceNote = dearer.length > 0 ? say.tooDear(search.priceText, cheaper) : '';
    const timeNote = opensPage
      ? say.VENUE_PAGE
      : hasTime
        ? say.TAP_TO_BOOK +
          (search.wantsPage ? say.GRID_PAGE : '') +
          (isLong(query) && !query.minutes ? say.ONE_SLOT : '') +
          otherHoursNote(offers.slice(0, CARDS), search)
        : say.NO_TIME_ASKED;
    // With no offers the code goes on to the listed venues below, which explain why nothing can be
    // booked.
    if (offers.length > 0) {
      const nearer = await nearerToCall(search, offers);
      return cards(offers, priceNote + timeNote, nearer);
    }
  }

  // One whose courts are taken at that hour is there at any price.
  const items = await findListed(hasTime && isOpen ? { ...query, priceMax: 0 } : query);
  if (items.length === 0) {
    const { keyword, sportTypeId } = query;
    const named = keyword && sportTypeId ? await findListed({ ...query, sportTypeId: undefined }) : [];
    // A keyword that stands in brackets in a name, as in "（国贸店）", may mean the place. Null then
    // lets recommendVenues search near it, unless a place was given already.
    const isPlace = !search.near && named.some(isNamedAfter(keyword));
    return named.length > 0 && !isPlace ? cards(named, say.otherSport(sportName(sportTypeId))) : null;
  }
  if (!items.some((venue) => venue.isAuthorized)) return cards(items, say.NOT_ONLINE);
  const lastDay = lastBookingDay(now);
  // Here some venue can be booked online, but no offer was found. On an open day another time is
  // suggested, first within the price and then at any price; otherwise the day on which booking
  // opens is named. Were COURT_DAYS 7, the 20th would give the 14th.
  return cards(
    openFirst(items, (venue) => !venue.isAuthorized),
    isOpen
      ? say.noFreeCourt(
          items.every((venue) => venue.isAuthorized) ? '这些' : '能在线订的',
          query.minutes ? search.courtWish : '',
          (await otherTimeFor(search, day ?? now).catch(() => '')) ||
            (query.priceMax > 0
              ? await otherTimeFor({ ...search, query: { ...query, priceMax: 0 } }, day ?? now).catch(
                  () => '',
                )
              : ''),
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
  // The plain conditions come first, so that no search is made where the answer is already no.
  if (!keyword || !sportTypeId || near || (await findListed(query)).length > 0) return false;
  const others = await findListed({ ...query, sportTypeId: undefined });
  return others.some(isNamedAfter(keyword));
}

/** Where a coach of that name teaches. */
async function findByCoach(search: Search): Promise<FoundCards | null> {
  const { keyword } = search.query;
  // Hour, price and sport are lifted only to find out where the coach teaches. The search for the
  // venue below has them again.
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
  // The sport is kept at first and given up only if the venue has nothing for it.
  return (await at({})) ?? at({ sportTypeId: undefined });
}

/** A name that nobody bears stands for the nearest venue that is called alike, or else is left out. */
async function findWithoutName(search: Search): Promise<FoundCards | null> {
  const { keyword, sportTypeId } = search.query;
  const listed = await findListed({ ...search.query, keyword: '' });
  const alike = listed.find(({ name }) => isCalled(keyword, name));
  // The name of the club has to be part of the keyword. Venues without a club are passed over,
  // since an empty name would be found in every keyword.
  const ofClub = alike ? undefined : listed.find(({ clubName }) => clubName && keyword.includes(clubName));
  if (ofClub) {
    const query = { ...search.query, keyword: ofClub.clubName };
    return findVenues({ ...search, query }, say.otherBranch(keyword, ofClub.clubName));
  }
  // With no similar name, sport or place left, a search would return just any venue of the city.
  if (!alike && !sportTypeId && !search.place) return null;
  const query = { ...search.query, keyword: alike?.name ?? '' };
  return findVenues({ ...search, query }, alike ? '' : say.noSuchName('场地', keyword));
}

/** Where the whole city has no venue for the sport, no day and no price is to blame. */
async function withoutVenues({ cityName, query }: Search): Promise<FoundCards | null> {
  const { cityCode, sportTypeId, keyword } = query;
  const findOf = async (id: number) => (await searchVenues({ cityCode, sportTypeId: id, page: 1 })).items;
  if (!sportTypeId || keyword || (await findOf(sportTypeId)).length > 0) return null;
  // One search for each sport, all at once, and the names keep the order of SPORTS. If one fails,
  // the whole step fails.
  const offered = await Promise.all(
    SPORTS.map(async (sport) => ((await findOf(sport.id)).length > 0 ? sport.name : '')),
  );
  const others = offered.filter(Boolean);
  return others.length > 0 ? noCards(say.noVenues(cityName, sportName(sportTypeId), others)) : null;
}

/** A court has one price, however many share it. */
function courtArgs(args: Raw): Raw {
  const { people, hasBudget } = heardFrom(args);
  const price = readNumber(args.price_max, '价格');
  const isShared = isPerHead(price, args);
  // A price of 50 a head for 4 people becomes 200 for the court. With 0 people it becomes 0, no
  // limit, and `sharers` of 0 makes recommendVenues say so.
  return {
    ...args,
    // Who has worked it out has the price of an hour.
    isTotal: (hasBudget && saysNumber(price, args)) || isShared,
    ...(isShared && { price_max: price * people, sharers: people }),
  };
}

export async function recommendVenues(args: Raw): Promise<FoundCards> {
  forgetGrids();
  const wish = courtArgs(args);
  const asked = await readSearch(wish);
  const { date, timeStart, timeEnd } = asked.query;
  const hour = timeStart || timeEnd;
  // An hour without a day is the next one.
  const search =
    hour && !date && !asked.wantsPage
      ? await readSearch({ ...wish, date: nextDayAt(hour, serverDate()) })
      : asked;
  const { keyword } = search.query;
  const notice = wish.sharers === 0 ? say.notShared(wordsOf(args.price_max)) : '';
  // Each step runs only if those before it gave null. The repeated call has no keyword, so
  // isOnlyPlace is false there and it cannot repeat again. It gets `args` and not `wish`, whose
  // price may already be multiplied by the people.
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
