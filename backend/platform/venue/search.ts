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

/** A cell that has begun can still be booked, but is offered to nobody. */
const comingSlots = (store: Store, day: string) =>
  freeSlots(store.id, day).filter(({ time }) => momentOf(day, time) > now());

/** Where a booking of the store's least length can begin: it lasts that long, and so can be ordered as it is. */
export function openings(store: Store, day: string): FreeSlot[] {
  const { minCells = 1, cellLength = 0 } = courtTerms.get(store.id) ?? {};
  const free = comingSlots(store, day);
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
    .map((day) => ({ day, slots: openings(store, day).filter(wantedBy(query)) }))
    .find(({ slots }) => slots.length > 0);

/** A longer time is a part of the day to choose an hour from. */
const LONGEST_GAME = 2 * 60;

/** One court for the whole wanted time, if that is longer than must be booked: "two hours" means both. */
function wholeTime(store: Store, day: string, query: Input): FreeSlot[] {
  const from = query.text('time_start');
  const to = query.text('time_end');
  if (!from || !to) return [];
  const { minCells = 1 } = courtTerms.get(store.id) ?? {};
  const free = comingSlots(store, day).filter(wantedBy(query));
  for (const first of free.filter(({ time }) => hhmm(time) === from)) {
    const cells = free.filter(({ court }) => court.id === first.court.id);
    const minutes = cells.reduce((sum, { time, endTime }) => sum + endTime - time, 0);
    const endTime = first.time + minutes;
    if (cells.length > minCells && minutes <= LONGEST_GAME && hhmm(endTime) === to) {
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

const hourOf = (clock: string) => Number(clock.slice(0, 2));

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
