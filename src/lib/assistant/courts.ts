// Details that only a venue's court grid has: whether one court is free for several hours on end, and which others are
// free then.

import { getSpaceResources } from '@/lib/booking/api';
import { timeRows } from '@/lib/booking/grid';
import { mostCells } from '@/lib/booking/selection';
import { CELL_FREE, type GridSpace, type SpaceResourceGrid } from '@/lib/booking/types';
import { yuan } from '@/lib/format/money';
import { sumOf } from '@/lib/format/number';
import { clockMinutes, minToHHMM, timeSpanText } from '@/lib/format/time';
import type { AvailableSlot, AvailableSpaceVenue } from '@/lib/venue/types';

import type { Search } from './readSearch';
import { CARDS, theirs } from './results';

const NAMES = 150;

export type ReadGrid = (stadiumId: number, date: string) => Promise<SpaceResourceGrid>;

/** Keeps the grids for one call of a tool, which needs the same days many times. The next call reads them anew. */
export function gridReader(): ReadGrid {
  const grids = new Map<string, Promise<SpaceResourceGrid>>();
  return (stadiumId, date) => {
    const key = `${stadiumId} ${date}`;
    const grid = grids.get(key) ?? getSpaceResources(stadiumId, date);
    grids.set(key, grid);
    return grid;
  };
}

/** The names of courts of one kind differ only in their number. */
const kindOf = ({ spaceName }: Pick<GridSpace, 'spaceName'>) => spaceName.replace(/\d+/g, '');

/** The price of a court from one time to another; null if it is not free for all of it. */
function priceOf({ duration }: SpaceResourceGrid, { cells }: GridSpace, start: number, end: number) {
  const free = cells.filter(
    ({ status, timeMinutes }) => status === CELL_FREE && timeMinutes >= start && timeMinutes < end,
  );
  return free.length > 0 && free.length * duration >= end - start ? sumOf(free, ({ price }) => price) : null;
}

/** All courts of the slot's kind that are free for the whole slot, by price. */
export function freeCourts(grid: SpaceResourceGrid, slot: AvailableSlot): string {
  const { startTime, endTime, spaceId, spaceIds = [spaceId] } = slot;
  const kinds = grid.spaces.filter((space) => spaceIds.includes(space.spaceId)).map(kindOf);
  const byPrice = new Map<number, string[]>();
  for (const space of grid.spaces.filter((each) => kinds.includes(kindOf(each)))) {
    const price = priceOf(grid, space, clockMinutes(startTime), clockMinutes(endTime));
    if (price !== null) byPrice.set(price, [...(byPrice.get(price) ?? []), space.spaceName]);
  }
  return [...byPrice]
    .map(([price, names]) => `${theirs(names.join('、'), NAMES)} 各 ${yuan(price)}`)
    .join('；');
}

/** An exact name comes first: "3号场" must not find "13号场", while "全场" may find "室内全场". */
function courtsCalled({ spaces }: SpaceResourceGrid, court: string): GridSpace[] {
  const exact = spaces.filter(({ spaceName }) => spaceName === court);
  return exact.length > 0 ? exact : spaces.filter(({ spaceName }) => spaceName.includes(court));
}

/**
 * Every time at which one court is free for that long, or several courts at one price, if the store allows that in one
 * order. The grid does not say which sport a court is for, so only courts like those that the search has found count.
 */
function runsIn(grid: SpaceResourceGrid, named: readonly AvailableSlot[], search: Search): AvailableSlot[] {
  const { minutes, courts, court, timeEnd } = search;
  const kinds = named.map(kindOf);
  const suitable = court
    ? courtsCalled(grid, court)
    : grid.spaces.filter((space) => kinds.includes(kindOf(space)));
  const { duration } = grid;
  const cells = Math.max(Math.ceil((minutes || 60) / duration), grid.minTime);
  const wanted = Math.max(courts, 1);
  if (cells * wanted > (mostCells(grid) || Infinity)) return [];
  const from = Math.min(...named.map(({ startTime }) => clockMinutes(startTime)));
  return timeRows(grid).flatMap((start) => {
    const end = start + cells * duration;
    if (start < from || end > clockMinutes(timeEnd || '24:00')) return [];
    const free = suitable.filter((space) => priceOf(grid, space, start, end) !== null);
    const priceFor = (space: GridSpace) => priceOf(grid, space, start, end) ?? 0;
    const alike = free
      .map((first) => free.filter((space) => priceFor(space) === priceFor(first)))
      .find((group) => group.length >= wanted);
    const chosen = alike?.slice(0, wanted) ?? [];
    return chosen.slice(0, 1).map(({ spaceId }) => ({
      id: 0,
      spaceId,
      ...(chosen.length > 1 && { spaceIds: chosen.map((space) => space.spaceId) }),
      spaceName: chosen.map(({ spaceName }) => spaceName).join('、'),
      date: named[0]?.date ?? '',
      time: timeSpanText(start, end),
      startTime: minToHHMM(start),
      endTime: minToHHMM(end),
      price: sumOf(chosen, priceFor),
    }));
  });
}

/** The nearest venues that have such runs, which replace their slots. Rejects if no grid could be read. */
export async function withRuns(
  venues: readonly AvailableSpaceVenue[],
  search: Search,
  readGrid: ReadGrid,
): Promise<AvailableSpaceVenue[]> {
  const read = await Promise.allSettled(
    venues.slice(0, 2 * CARDS).map(async (venue) => {
      const named = venue.availableSlots;
      const grid = await readGrid(venue.stadiumId, named[0]?.date ?? '');
      return { ...venue, availableSlots: runsIn(grid, named, search) };
    }),
  );
  const known = read.flatMap((each) => (each.status === 'fulfilled' ? each.value : []));
  const failure = read.find((each) => each.status === 'rejected');
  if (failure && known.length === 0) throw failure.reason;
  return known.filter(({ availableSlots }) => availableSlots.length > 0);
}
