// Cells are not stored: a store's terms say which exist, and the live orders say which are held.

import { momentOf, now, today } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { stores } from '../../core/stores.ts';
import { courtOrders, courtsOf, courtTerms, type Cell, type CourtTerms } from './records.ts';

export const BOOKING_DAYS = 7;

export const cellKey = ({ court, time }: Cell) => `${court.id}-${time}`;

export const resourceIdOf = (day: string, cell: Cell) => `${day.replaceAll('-', '')}-${cellKey(cell)}`;

export const timesOf = ({ opensAt, closesAt, cellLength }: CourtTerms) =>
  Array.from({ length: (closesAt - opensAt) / cellLength }, (_, row) => opensAt + row * cellLength);

export const isBookableDay = (day: string) => today() <= day && day < today(BOOKING_DAYS);

/** A cell that has begun can still be booked. */
export const isOver = (terms: CourtTerms, day: string, time: number) =>
  momentOf(day, time + terms.cellLength) <= now();

export function isPeak(day: string, time: number): boolean {
  const isWeekend = new Date(day).getUTCDay() % 6 === 0;
  return time >= (isWeekend ? 9 : 18) * 60;
}

export const priceOf = (terms: CourtTerms, day: string, { court, time }: Cell) =>
  ((isPeak(day, time) ? court.peakPrice : court.price) * terms.cellLength) / 60;

/** The orders that hold the store's cells on that day, by `cellKey`. */
export const holdersOf = (storeId: number, day: string) =>
  new Map<string, Order>(
    courtOrders
      .live()
      .filter((order) => order.storeId === storeId && order.detail.day === day)
      .flatMap((order) => order.detail.cells.map((cell) => [cellKey(cell), order] as const)),
  );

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

/** Cents an hour; null for a store that lets no courts online. */
export function priceRange(storeId: number): { min: number; max: number } | null {
  const prices = onlineCourtsOf(storeId).flatMap((court) => [court.price, court.peakPrice]);
  return prices.length > 0 ? { min: Math.min(...prices), max: Math.max(...prices) } : null;
}
