import { freeSlots, priceRange, type FreeSlot } from '../booking/cells.ts';
import { courtTerms } from '../booking/records.ts';
import { hhmm, momentOf, now, today } from '../../core/clock.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { distanceKm, isCitySearched } from '../../http/distance.ts';
import { businesses, isShop, stores, type Store } from '../../core/stores.ts';
import type { Input } from '../../http/Input.ts';
import { platformPage } from '../../http/paging.ts';
import { profiles } from './records.ts';
import { venueRow } from './wire.ts';

const SLOTS_SHOWN = 12;
const WISHES = ['court_type', 'floor_material', 'amenities', 'smart_devices', 'live_equipment'];

/** Brackets of a Chinese and of a computer's keyboard are the same to whoever searches. */
const plain = (text: string) => text.normalize('NFKC').toLowerCase();

function matches(store: Store, query: Input): boolean {
  const sportId = query.int('sport_type_id');
  const reachKm = query.number('distance') / 1000;
  const words = plain(query.text('keyword')).split(/\s+/);
  const known = [
    store.name,
    businesses.get(store.businessId)?.name,
    store.address,
    ...store.sportIds.map((id) => SPORT_NAMES[id]),
  ].join(' ');
  return (
    isCitySearched(query, store.cityCode) &&
    (!query.has('district_code') || query.text('district_code') === store.districtCode) &&
    (!sportId || store.sportIds.includes(sportId)) &&
    (!reachKm || distanceKm(query, store) <= reachKm) &&
    WISHES.flatMap((name) => query.list(name)).every((wish) =>
      profiles.need(store.id).facilities.includes(String(wish)),
    ) &&
    words.every((word) => plain(known).includes(word) || isShop(store, word))
  );
}

/** The open venues in the place, of the sport and with the words that the query names. */
export const findVenues = (query: Input) => stores.where((store) => !store.closed && matches(store, query));

function foundRow(store: Store, query: Input) {
  const row = venueRow(store);
  const sportId = query.int('sport_type_id');
  return {
    ...row,
    min_price: (sportId && priceRange(store.id, sportId)?.min) || row.min_price,
    distance_km: distanceKm(query, store),
  };
}

type Found = ReturnType<typeof foundRow>;

const RANKS: Record<string, (venue: Found) => number> = {
  distance: (venue) => venue.distance_km,
  price: (venue) => venue.min_price || Number.MAX_SAFE_INTEGER,
  rating: (venue) => -venue.rating_score,
};

/**
 * Sorts by what the query names. Equal venues, as all are by distance without a position, are sorted by selling online
 * and then by rating. Those that suit less come last, however near.
 */
function sortedPage<T extends Found>(
  query: Input,
  found: T[],
  suitsLess: (venue: T) => boolean = () => false,
) {
  const rank = RANKS[query.text('sort_by', 'distance')] ?? (() => 0);
  const sorted = found.toSorted(
    (a, b) =>
      Number(suitsLess(a)) - Number(suitsLess(b)) ||
      rank(a) - rank(b) ||
      Number(b.is_authorized) - Number(a.is_authorized) ||
      b.rating_score - a.rating_score,
  );
  const { rows, page } = platformPage(query, sorted);
  return { items: rows, page };
}

export const searchVenues = (query: Input) =>
  sortedPage(
    query,
    findVenues(query).map((store) => foundRow(store, query)),
  );

/** A longer time is a part of the day to choose an hour from. */
const LONGEST_GAME = 2 * 60;

const hourOf = (clock: string) => Number(clock.slice(0, 2));
const minutesIn = (clock: string) => hourOf(clock) * 60 + Number(clock.slice(3));

const namesGame = (query: Input) =>
  query.has('time_start') &&
  query.has('time_end') &&
  minutesIn(query.text('time_end')) - minutesIn(query.text('time_start')) <= LONGEST_GAME;

/** A cell that has begun can still be booked, but is offered only to those who ask for its very time. */
const offeredSlots = (store: Store, day: string, isNamed: boolean) =>
  freeSlots(store.id, day).filter(({ time }) => isNamed || momentOf(day, time) > now());

/** Where a booking of the store's least length can begin: it lasts that long, and so can be ordered as it is. */
export function openings(store: Store, day: string, isNamed = false): FreeSlot[] {
  const { minCells = 1, cellLength = 0 } = courtTerms.get(store.id) ?? {};
  const free = offeredSlots(store, day, isNamed);
  const cells = new Map(free.map((cell) => [`${cell.court.id} ${cell.time}`, cell]));
  return free.flatMap((first) => {
    const booked = Array.from({ length: minCells }, (_, step) =>
      cells.get(`${first.court.id} ${first.time + step * cellLength}`),
    ).filter((cell) => cell !== undefined);
    if (booked.length < minCells) return [];
    const price = booked.reduce((sum, cell) => sum + cell.price, 0);
    return { ...first, endTime: booked.at(-1)?.endTime ?? first.endTime, price };
  });
}

const wantedBy = (query: Input) => {
  const sportId = query.int('sport_type_id');
  return ({ court, time, endTime }: FreeSlot) =>
    (!sportId || court.sportId === sportId) &&
    hhmm(time) >= query.text('time_start') &&
    hhmm(endTime) <= (query.text('time_end') || '24:00');
};

/** Without a date, those of today, or of tomorrow once today has none left. */
const wantedSlots = (store: Store, query: Input) =>
  (query.has('date') ? [query.text('date')] : [today(), today(1)])
    .map((day) => ({ day, slots: openings(store, day, namesGame(query)).filter(wantedBy(query)) }))
    .find(({ slots }) => slots.length > 0);

/** One court for the whole wanted time, if that is longer than must be booked: "two hours" means both. */
function wholeTime(store: Store, day: string, query: Input): FreeSlot[] {
  if (!namesGame(query)) return [];
  const { minCells = 1 } = courtTerms.get(store.id) ?? {};
  const free = offeredSlots(store, day, true).filter(wantedBy(query));
  for (const first of free.filter(({ time }) => hhmm(time) === query.text('time_start'))) {
    const cells = free.filter(({ court }) => court.id === first.court.id);
    const endTime = cells.reduce((end, cell) => end + cell.endTime - cell.time, first.time);
    if (cells.length > minCells && hhmm(endTime) === query.text('time_end')) {
      return [{ ...first, endTime, price: cells.reduce((sum, { price }) => sum + price, 0) }];
    }
  }
  return [];
}

const slotRow = (day: string, { court, time, endTime, price }: FreeSlot) => ({
  id: (court.id * 10_000 + time) * 10_000 + endTime,
  space_id: court.id,
  space_name: court.name,
  date: day,
  time: `${hhmm(time)}-${hhmm(endTime)}`,
  start_time: hhmm(time),
  end_time: hhmm(endTime),
  price,
});

export function searchFreeCourts(query: Input) {
  const found = findVenues(query).flatMap((store) => {
    const wanted = wantedSlots(store, query);
    if (!wanted) return [];
    const { day, slots } = wanted;
    const onePerTime = slots.filter((slot, index) => slot.time !== slots[index - 1]?.time);
    return {
      ...foundRow(store, query),
      sport_type: SPORT_NAMES[query.int('sport_type_id') || store.sportIds[0]],
      min_price: Math.min(...slots.map((slot) => slot.price)),
      available_space_count: new Set(slots.map((slot) => slot.court.id)).size,
      available_slots: [...wholeTime(store, day, query), ...onePerTime]
        .slice(0, SLOTS_SHOWN)
        .map((slot) => slotRow(day, slot)),
    };
  });
  // Of venues that are rated alike, the cheaper leads.
  return sortedPage(
    query,
    found.toSorted((a, b) => a.min_price - b.min_price),
    // Nine o'clock does not suit a member who asks for seven, nor tomorrow one who names no day.
    ({ available_slots: [first] }) =>
      hourOf(first?.start_time ?? '') > (hourOf(query.text('time_start')) || 24) + 1 ||
      (!query.has('date') && first?.date !== today()),
  );
}
