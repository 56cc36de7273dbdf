// Cells are not stored: a store's terms say which exist, and the live orders, locks, lessons and plays say which are held.

import { MINUTE, momentOf, now, today, weekdayOf } from '../../core/clock.ts';
import { isLive } from '../../core/ledger.ts';
import { stores } from '../../core/stores.ts';
import {
  courtLocksOn,
  courtOrdersOn,
  courts,
  courtsOf,
  courtTerms,
  type Cell,
  type CourtOrder,
  type CourtTerms,
} from './records.ts';

export const COURT_DAYS = 7;

export const cellKey = ({ court, time }: Cell) => `${court.id}-${time}`;

export const resourceIdOf = (day: string, cell: Cell) => `${day.replaceAll('-', '')}-${cellKey(cell)}`;

export const timesOf = ({ opensAt, closesAt, cellLength }: CourtTerms) =>
  Array.from({ length: (closesAt - opensAt) / cellLength }, (_, row) => opensAt + row * cellLength);

export const isBookableDay = (day: string) => today() <= day && day < today(COURT_DAYS);

/** A cell that has begun can still be booked. */
export const isOver = (terms: CourtTerms, day: string, time: number) =>
  momentOf(day, time + terms.cellLength) <= now();

export function isPeak(day: string, time: number): boolean {
  const isWeekend = weekdayOf(day) % 6 === 0;
  return time >= (isWeekend ? 9 : 18) * 60;
}

export const priceOf = (terms: CourtTerms, day: string, { court, time }: Cell) =>
  ((isPeak(day, time) ? court.peakPrice : court.price) * terms.cellLength) / 60;

/** A claim on courts for a while. It holds every cell that it touches. */
interface CourtHold {
  id: number;
  courtIds: number[];
  startsAt: number;
  endsAt: number;
}

type HoldKind = 'lesson' | 'play';

export type Holder = ({ kind: 'booking'; order: CourtOrder } | { kind: HoldKind | 'lock'; id: number }) & {
  /** The cell that is really held, when that is another court's on the same floor. */
  through?: Cell;
};

export const HELD_BY: Record<Holder['kind'], string> = {
  booking: '已被预订',
  lock: '已被锁定',
  lesson: '已有课程',
  play: '已有约球',
};

/** The other courts' cells that lie on this one's floor. */
export const cellsSharing = ({ court, time }: Cell): Cell[] =>
  court.sharesFloorWith?.map((other) => ({ court: other, time })) ?? [];

const holdsByKind = new Map<HoldKind, (storeId: number, day: string) => CourtHold[]>();

/** How a subject that builds on this one says which courts it needs. */
export function registerCourtHolds(
  kind: HoldKind,
  holdsOn: (storeId: number, day: string) => CourtHold[],
): void {
  holdsByKind.set(kind, holdsOn);
}

export function cellsUnder(
  terms: CourtTerms,
  day: string,
  { courtIds, startsAt, endsAt }: CourtHold,
): Cell[] {
  const from = (startsAt - momentOf(day)) / MINUTE;
  const to = (endsAt - momentOf(day)) / MINUTE;
  const times = timesOf(terms).filter((time) => time < to && from < time + terms.cellLength);
  return courtIds.flatMap((id) => times.map((time) => ({ court: courts.need(id), time })));
}

/** What holds the store's cells on that day, by `cellKey`. */
export function holdersOf(storeId: number, day: string): Map<string, Holder> {
  const holders = new Map<string, Holder>();
  const terms = courtTerms.get(storeId);
  if (!terms) return holders;
  const take = (cell: Cell, holder: Holder) => {
    holders.set(cellKey(cell), holder);
    for (const key of cellsSharing(cell).map(cellKey)) {
      if (!holders.has(key)) holders.set(key, { ...holder, through: cell });
    }
  };
  for (const { id, cell } of courtLocksOn(storeId, day)) take(cell, { kind: 'lock', id });
  for (const [kind, holdsOn] of holdsByKind) {
    for (const hold of holdsOn(storeId, day)) {
      for (const cell of cellsUnder(terms, day, hold)) take(cell, { kind, id: hold.id });
    }
  }
  for (const order of courtOrdersOn(storeId, day).filter(isLive)) {
    for (const cell of order.detail.cells) take(cell, { kind: 'booking', order });
  }
  return holders;
}

/** The courts that members can book. */
export const onlineCourtsOf = (storeId: number) =>
  stores.need(storeId).closed ? [] : courtsOf(storeId).filter((court) => court.online);

export interface FreeSlot extends Cell {
  resourceId: string;
  endTime: number;
  price: number;
}

/** What can still be booked on that day, earliest first. */
export function freeSlots(storeId: number, day: string): FreeSlot[] {
  const terms = courtTerms.get(storeId);
  if (!terms || !isBookableDay(day)) return [];
  const holders = holdersOf(storeId, day);
  const online = onlineCourtsOf(storeId);
  return timesOf(terms)
    .filter((time) => !isOver(terms, day, time))
    .flatMap((time) => online.map((court) => ({ court, time })))
    .filter((cell) => !holders.has(cellKey(cell)))
    .map((cell) => ({
      ...cell,
      resourceId: resourceIdOf(day, cell),
      endTime: cell.time + terms.cellLength,
      price: priceOf(terms, day, cell),
    }));
}

/** Cents an hour, of one sport or of all; null for a store that lets no such courts online. */
export function priceRange(storeId: number, sportId = 0): { min: number; max: number } | null {
  const prices = onlineCourtsOf(storeId)
    .filter((court) => [0, court.sportId].includes(sportId))
    .flatMap((court) => [court.price, court.peakPrice]);
  return prices.length > 0 ? { min: Math.min(...prices), max: Math.max(...prices) } : null;
}
