// The cards of venues, and what stands in the way of a wish there.

import { COURT_DAYS } from '@/lib/booking/days';
import type { SpaceResourceGrid } from '@/lib/booking/types';
import { getCardTypes } from '@/lib/cards/api';
import { clockMinutes, daysUntil, HOUR_MS, localDay, minToHHMM, parseDay } from '@/lib/format/time';
import { serverDate, serverNow } from '@/lib/http/serverClock';
import { firstSlotOf, slotHours } from '@/lib/match/cards';
import { getStadiumDetail } from '@/lib/venue/api';
import { indoorText } from '@/lib/venue/rules';
import type { AvailableSpaceVenue, StadiumDetail, Venue } from '@/lib/venue/types';

import { courtPrice, minutesOf, slotStart, venueWords } from './cardWords';
import { courtsCalled, ordersFor, readGrid } from './courtRuns';
import { priceOfAll } from './freeCourts';
import type { Search } from './readSearch';
import { CARDS, choice, openFirst, withoutRefused } from './results';
import * as say from './summaries';
import type { AgentCardGroup, FoundCards } from './types';

/**
 * A slot that starts within this time gets no warning about cancelling.
 */
const SOON_MS = 4 * HOUR_MS;

/** A park may have one hall among its outdoor courts, which only its description tells. */
const isPartly = (detail: StadiumDetail | null, roof: string) =>
  detail !== null &&
  roof !== '' &&
  indoorText(detail) !== roof &&
  new RegExp(`${roof}(?!停车)`).test(detail.description);

/**
 * A venue that is only partly under the wanted roof counts too, and `venueCards` adds a caveat for
 * it. A failed request counts as no match.
 */
const hasRoof = ({ stadiumId }: Pick<Venue, 'stadiumId'>, roof: string) =>
  getStadiumDetail(stadiumId).then(
    (detail) => indoorText(detail) === roof || isPartly(detail, roof),
    () => false,
  );

/** What the grid of a venue holds against the wish. */
function gridCaveats(venue: Venue | AvailableSpaceVenue, grid: SpaceResourceGrid, search: Search): string[] {
  const { query, courtKind } = search;
  const slot = firstSlotOf(venue);
  // Each caveat is about the slot that the card opens, so without one there is nothing to say.
  if (!slot) return [];
  // The length asked for comes first. If none was given it is 0, and the slot's own length is
  // used.
  const minutes = query.minutes || minutesOf(slot);
  const orders = ordersFor(grid, query.courts, minutes);
  // With `cancelHours` at 24, a slot in 10 hours gets the warning, one in 3 or 30 hours does not.
  // A start that cannot be read becomes 0, which lies far in the past and gives no warning.
  const untilStart = (slotStart(slot) ?? 0) - serverNow();
  // Nobody expects to cancel what begins at once.
  const isTooLate = untilStart > SOON_MS && untilStart < grid.cancelHours * HOUR_MS;
  // For a wish from 06:00 and a grid that starts at minute 480, 360 is less than 480, so the
  // member is told that it opens at 08:00.
  const isClosed = search.isHourNamed && query.timeStart && clockMinutes(query.timeStart) < grid.startMin;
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
    courtKind && courtsCalled(grid, [courtKind]).length === 0 ? say.noSuchCourt(venue.name, courtKind) : '',
    isClosed ? say.opensAt(venue.name, minToHHMM(grid.startMin)) : '',
    isTooLate ? say.notCancellable(venue.name, slotHours(slot)) : '',
  ];
}

/** Whether and where its cards lead to the courts of a day. */
export function bookingOf({ query, hours, wantsPage }: Search) {
  const day = parseDay(query.date ?? '');
  // Counted from the server's day, so a wrong clock on the device does not shift it. Without a
  // date it is 0, today.
  const dateIndex = day ? daysUntil(day, serverDate()) : 0;
  return {
    day,
    dateIndex,
    hasTime: Boolean(query.date ?? query.timeStart),
    isOpen: dateIndex < COURT_DAYS,
    /** Whoever names a venue and has a complaint is not to end in its booking grid. */
    opensPage: wantsPage && (!day || (query.keyword !== '' && !hours && !query.minutes)),
  };
}

/** `nearer` ones stand last, and `remark` goes after the number that was found. */
export async function venueCards(
  search: Search,
  found: (Venue | AvailableSpaceVenue)[],
  remark: string,
  nearer: Venue[] = [],
): Promise<FoundCards> {
  const { query } = search;
  const { dateIndex, hasTime, isOpen, opensPage } = bookingOf(search);
  // Name and brand are checked together, so a refused brand also removes a branch whose name does
  // not mention it.
  const venues = withoutRefused(found, search, ({ name, clubName }) => name + clubName);
  const { roof } = search;
  // Each check needs the venue's detail, so only the first `2 * CARDS` are looked at.
  const suits = roof
    ? await Promise.all(venues.slice(0, 2 * CARDS).map((venue) => hasRoof(venue, roof)))
    : [];
  // Venues beyond the checked ones have no entry in `suits` and drop out. Without a wish for a
  // roof this is empty, and the full list is used below.
  const wanted = venues.filter((_, index) => suits[index]);
  const roofNote = roof ? say.roofNote(roof, wanted.length, venues.length - wanted.length) : '';
  // If no venue has the wanted roof, all stay and `roofNote` tells how many matched. An address
  // outside the district only moves a venue back, it does not remove it.
  const inDistrict = openFirst(
    wanted.length > 0 ? wanted : venues,
    ({ address }) => search.near !== '' && !address.includes(say.districtOf(search.near)),
  );
  // The nearer venues keep their places at the end, so the choice gets only what is left of
  // `CARDS`.
  const items = [...choice(inDistrict, courtPrice, CARDS - nearer.length), ...nearer];
  const isOnly = items.length === 1;
  const words = await Promise.all(
    items.map(async (venue) => {
      // Only a venue that has the field `isAuthorized` can be marked as not sold online. One
      // without it counts as sold.
      const isSold = !('isAuthorized' in venue) || venue.isAuthorized;
      // The slot's own day goes first, because the grid has to be that of the courts on the card.
      const date = firstSlotOf(venue)?.date ?? query.date ?? localDay(serverDate());
      // The grid is read only if the courts can be booked and a time was given or this is the only
      // card. Each request fails alone: the card then just says less.
      const [detail, grid, offers] = await Promise.all([
        getStadiumDetail(venue.stadiumId).catch(() => null),
        isSold && isOpen && (hasTime || isOnly) ? readGrid(venue.stadiumId, date).catch(() => null) : null,
        isSold && (isOnly || search.asksForCards)
          ? getCardTypes(venue.stadiumId).catch(() => undefined)
          : undefined,
      ]);
      const words = venueWords(venue, query, detail, grid, isOnly, offers);
      // Undefined means not asked or failed, which must not pass for a venue without lesson cards,
      // hence `true`. A loaded list without either kind, even an empty one, gives `false`.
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
  // `book` leads the card to a day in the grid, so it is left out if no time was given, the day is
  // too far ahead or the page should open instead.
  const group: AgentCardGroup = {
    kind: 'venues',
    items,
    ...(hasTime && isOpen && !opensPage && { book: { dateIndex } }),
  };
  // Counts the venues with the wanted roof or, if there are none, all of them. The nearer ones are
  // not in this number.
  return {
    group,
    ...say.found(
      '个场地，前几个',
      wanted.length || venues.length,
      words,
      search,
      (search.asksForCards ? say.NO_CARD_PRICE : '') +
        (search.asksForBalance ? say.NO_BALANCE : '') +
        (search.asksForDiscount ? say.NO_DISCOUNT : '') +
        roofNote +
        remark,
    ),
  };
}
