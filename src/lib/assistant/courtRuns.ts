// What only a venue's grid tells: whether one court has hours that follow on each other, and what one order may hold.

import { getSpaceResources } from '@/lib/booking/api';
import { timeRows } from '@/lib/booking/grid';
import { mostCells } from '@/lib/booking/selection';
import { CELL_FREE, type GridSpace, type SpaceResourceGrid } from '@/lib/booking/types';
import { sumOf } from '@/lib/format/number';
import { clockMinutes, minToHHMM, timeSpanText } from '@/lib/format/time';
import { SPORTS } from '@/lib/sports/catalogue';
import type { AvailableSlot, AvailableSpaceVenue } from '@/lib/venue/types';

import { CARDS } from './results';

const grids = new Map<string, Promise<SpaceResourceGrid>>();

/** The searches of one call ask for the same days again and again, the next call for news. */
export const forgetGrids = () => grids.clear();

export function readGrid(stadiumId: number, date: string): Promise<SpaceResourceGrid> {
  const key = `${stadiumId} ${date}`;
  const grid = grids.get(key) ?? getSpaceResources(stadiumId, date);
  grids.set(key, grid);
  return grid;
}

/**
 * A grid does not tell a court's sport, and the search names one court for each time. Courts of one sport stand
 * together, so those between the named ones are of theirs.
 */
function courtsOf({ spaces }: SpaceResourceGrid, slots: readonly AvailableSlot[]): GridSpace[] {
  return spaces.slice(
    Math.max(
      spaces.findIndex((space) => isNamed(space, slots)),
      0,
    ),
    spaces.findLastIndex((space) => isNamed(space, slots)) + 1,
  );
}

const isNamed = (space: Pick<GridSpace, 'spaceId'>, slots: readonly AvailableSlot[]) =>
  slots.some(({ spaceId }) => spaceId === space.spaceId);

/** Names of the courts of one sport differ in the number only. */
const kindOf = ({ spaceName }: GridSpace) => spaceName.replace(/\d+/g, '');

/** More than the search names. */
function courtsLike({ spaces }: SpaceResourceGrid, slots: readonly AvailableSlot[]): GridSpace[] {
  const kinds = spaces.filter((space) => isNamed(space, slots)).map(kindOf);
  return spaces.filter((space) => kinds.includes(kindOf(space)));
}

/** What a court costs from one time to another, and null where it is not free throughout. */
function priceOfRun({ duration }: SpaceResourceGrid, { cells }: GridSpace, start: number, end: number) {
  const free = cells.filter(
    ({ status, timeMinutes }) => status === CELL_FREE && timeMinutes >= start && timeMinutes < end,
  );
  return free.length > 0 && free.length * duration >= end - start ? sumOf(free, ({ price }) => price) : null;
}

/** The courts that are free for all of the slot. Those of one sport cost the same. */
export function courtsFreeFor(
  grid: SpaceResourceGrid,
  { spaceId, startTime, endTime }: AvailableSlot,
): string[] {
  const priceIn = (space: GridSpace) =>
    priceOfRun(grid, space, clockMinutes(startTime), clockMinutes(endTime));
  const court = grid.spaces.find((space) => space.spaceId === spaceId);
  const price = court ? priceIn(court) : null;
  return court && price !== null
    ? grid.spaces
        .filter((space) => kindOf(space) === kindOf(court) && priceIn(space) === price)
        .map(({ spaceName }) => spaceName)
    : [];
}

/** "3号场" is not "13号场"; "3号场、4号场" are two. */
export const courtsCalled = ({ spaces }: SpaceResourceGrid, kinds: readonly string[]) =>
  kinds.length === 0
    ? []
    : spaces.filter(({ spaceName }) =>
        kinds.every((kind) =>
          /^\d/.test(kind) ? kind.split('、').includes(spaceName) : spaceName.includes(kind),
        ),
      );

/** "乒乓1号台" stands beside the courts for badminton, which name no sport. */
const sportNamed = ({ spaceName }: GridSpace) =>
  SPORTS.find(({ name }) => spaceName.includes(name.replace(/球$/, '')))?.id;

/** A court of each other kind that is free then: half a basketball court is no whole one. */
export function otherKindsFreeFor(
  grid: SpaceResourceGrid,
  { spaceId, startTime, endTime }: AvailableSlot,
): { name: string; price: number }[] {
  const own = grid.spaces.find((space) => space.spaceId === spaceId);
  if (!own) return [];
  const kinds = new Set([kindOf(own)]);
  return grid.spaces.flatMap((space) => {
    const price = priceOfRun(grid, space, clockMinutes(startTime), clockMinutes(endTime));
    if (!price || kinds.has(kindOf(space)) || sportNamed(space) !== sportNamed(own)) return [];
    kinds.add(kindOf(space));
    return { name: space.spaceName, price };
  });
}

/** How many orders the store takes so many courts in, each for so long. */
export function ordersFor(grid: SpaceResourceGrid, courts: number, minutes: number): number {
  const most = mostCells(grid);
  const cells = Math.ceil(minutes / grid.duration);
  if (most === 0) return 1;
  return cells > most
    ? Math.ceil(cells / most) * Math.max(courts, 1)
    : Math.ceil(courts / Math.floor(most / cells)) || 1;
}

interface RunQuery {
  minutes: number;
  /** How many at once. */
  courts: number;
  /** What their names may say of them, such as "全场". */
  kinds?: string[];
  timeEnd?: string;
}

type Run = Pick<AvailableSlot, 'spaceId' | 'spaceName' | 'price'>;

/** So many of them for the least money, and neighbours where there are any. */
function together(runs: (Run & { position: number })[], count: number): Run[] {
  const choices = runs.slice(count - 1).map((last, index) => {
    const chosen = runs.slice(index, index + count);
    const apart = last.position - (chosen[0]?.position ?? 0);
    return { chosen, price: sumOf(chosen, ({ price }) => price), apart };
  });
  return choices.sort((a, b) => a.price - b.price || a.apart - b.apart)[0]?.chosen ?? [];
}

/**
 * Each time for so long on one court, or on several, the cheapest, where the store takes that in one order; longer where
 * it must be.
 */
function runsIn(
  grid: SpaceResourceGrid,
  slots: readonly AvailableSlot[],
  { minutes, courts: wanted, kinds = [], timeEnd }: RunQuery,
): readonly AvailableSlot[] {
  const { duration } = grid;
  const ofKind = courtsCalled(grid, kinds);
  if (!minutes && ofKind.length === 0) return slots;
  const count = Math.max(Math.ceil((minutes || 60) / duration), grid.minTime);
  const from = Math.min(...slots.map(({ startTime }) => clockMinutes(startTime)));
  const to = clockMinutes(timeEnd || '24:00');
  const like = wanted > 1 ? courtsLike(grid, slots) : courtsOf(grid, slots);
  const courts = ofKind.length > 0 ? ofKind : like;
  const most = mostCells(grid) || Infinity;
  const inOrder = Math.min(count, most);
  const inOneOrder = Math.floor(most / inOrder);
  return timeRows(grid).flatMap((start) => {
    const end = start + count * duration;
    if (start < from || end > to) return [];
    const free = courts.flatMap((court, position) => {
      const price = priceOfRun(grid, court, start, end);
      return price === null ? [] : { spaceId: court.spaceId, spaceName: court.spaceName, price, position };
    });
    // Who names one of several like it means its price.
    const named = free.find((run) => isNamed(run, slots)) ?? free[0];
    const runs = wanted > 1 ? free.filter(({ price }) => price === named?.price) : free;
    const chosen = runs.length < wanted ? [] : together(runs, Math.min(Math.max(wanted, 1), inOneOrder));
    const orderEnd = start + inOrder * duration;
    const priceTo = (until: number) =>
      sumOf(
        grid.spaces.filter(({ spaceId }) => chosen.some((run) => run.spaceId === spaceId)),
        (space) => priceOfRun(grid, space, start, until) ?? 0,
      );
    return chosen.slice(0, 1).map(({ spaceId }) => ({
      spaceId,
      ...(chosen.length > 1 && { spaceIds: chosen.map((run) => run.spaceId) }),
      spaceName: chosen.map(({ spaceName }) => spaceName).join('、'),
      price: priceTo(orderEnd),
      ...(orderEnd < end && { whole: { endTime: minToHHMM(end), price: priceTo(end) } }),
      id: 0,
      date: slots[0]?.date ?? '',
      time: timeSpanText(start, orderEnd),
      startTime: minToHHMM(start),
      endTime: minToHHMM(orderEnd),
    }));
  });
}

/** The nearest of the venues with such runs in place of their slots. Rejects where no grid could be read. */
export async function withRuns(
  venues: readonly AvailableSpaceVenue[],
  query: RunQuery,
): Promise<AvailableSpaceVenue[]> {
  const asked = venues.slice(0, 2 * CARDS);
  const read = await Promise.allSettled(
    asked.map(async (venue) => {
      const slots = venue.availableSlots;
      const grid = await readGrid(venue.stadiumId, slots[0]?.date ?? '');
      return { ...venue, availableSpaceCount: 0, availableSlots: [...runsIn(grid, slots, query)] };
    }),
  );
  const known = read.flatMap((each) => (each.status === 'fulfilled' ? each.value : []));
  const failure = read.find((each) => each.status === 'rejected');
  if (failure && known.length === 0) throw failure.reason;
  return known;
}
