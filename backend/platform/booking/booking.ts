/*
 * Turns a member's choice of court cells into an order, or refuses it with a message. bookCourts
 * is the checked way in: it tests store, day, number of cells and whether they are free, then
 * hands the request to placeCourtOrder. Placing and moving both take title, period and detail from
 * courtPurchase, so the two kinds of order agree. placeCourtOrder and moveCourtOrder check nothing
 * themselves, so their callers have to know that the cells are free.
 */
import { DAY, hhmm, isDay, momentOf, today } from '../../core/clock.ts';
import { firstStartOf, orders, type Credit, type Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import {
  COURT_DAYS,
  cellKey,
  cellsSharing,
  holdersOf,
  isBookableDay,
  isOver,
  priceOf,
  timesOf,
} from './cells.ts';
import { courtOrders, courtTerms, type Cell, type CourtOrder, type CourtTerms } from './records.ts';

export interface CourtRequest extends Partial<
  Pick<Order, 'id' | 'batchId' | 'createdBy' | 'remark' | 'payBy' | 'paysAtStore'>
> {
  credit?: Partial<Credit>;
  memberId: number;
  storeId: number;
  day: string;
  cells: Cell[];
}

/**
 * Counted from the end of the last cell, not from the time of booking.
 */
const REDEEM_WITHIN = 7 * DAY;

export const cellText = ({ court, time }: Cell, cellLength: number) =>
  `${court.name} ${hhmm(time)}-${hhmm(time + cellLength)}`;

/**
 * Refuses an empty choice, a repeated cell, and two courts marked out on one floor at the same
 * time. The last case needs a look at the neighbours' keys, because such cells have different keys
 * and pass the duplicate test.
 */
export function checkDistinct(cells: Cell[]): void {
  const keys = new Set(cells.map(cellKey));
  if (cells.length === 0) refuse('请选择时段');
  if (keys.size < cells.length) refuse('所选时段重复，请重选');
  for (const cell of cells) {
    const twin = cellsSharing(cell).find((other) => keys.has(cellKey(other)));
    if (twin) refuse(`${cell.court.name}和${twin.court.name}是同一片场地，同一时段只能选一个`);
  }
}

function checkCount({ minCells, maxCells, memberMaxCells }: CourtTerms, cells: Cell[]): void {
  // The larger limit applies, whoever books: 2 and 4 allow four cells. When both are 0 there is no
  // upper limit.
  const most = Math.max(maxCells, memberMaxCells);
  checkDistinct(cells);
  if (cells.length < minCells) refuse(`单次至少预订 ${minCells} 个时段`);
  if (most > 0 && cells.length > most) refuse(`单次最多预订 ${most} 个时段`);
}

function checkFree(terms: CourtTerms, day: string, cells: Cell[]): void {
  // The map also has cells that are held through another court on the same floor, so one lookup
  // per cell is enough.
  const holders = holdersOf(terms.id, day);
  for (const cell of cells) {
    const { court, time } = cell;
    // The time has to lie on the store's own grid: with cells of 60 minutes from 07:00, minute 450
    // (07:30) is refused.
    if (court.storeId !== terms.id || !court.online || !timesOf(terms).includes(time)) {
      refuse('所选时段不可预订，请重选');
    }
    const name = cellText(cell, terms.cellLength);
    if (isOver(terms, day, time)) refuse(`${name} 已过，请重选`);
    if (holders.has(cellKey(cell))) refuse(`${name} 已被预订，请重选`, 409);
  }
}

/** What an order of these cells is. */
export function courtPurchase(storeId: number, day: string, cells: Cell[]) {
  const terms = courtTerms.need(storeId);
  const { cellLength, cancelHours } = terms;
  const times = cells.map((cell) => cell.time);
  // Needs at least one cell, as Math.max of nothing is -Infinity. Cells at 1140 and 1200 of 60
  // minutes end at minute 1260, 21:00. A gap between cells still lies within the period.
  const endsAt = momentOf(day, Math.max(...times) + cellLength);
  const sports = new Set(cells.map(({ court }) => SPORT_NAMES[court.sportId]));
  return {
    title: `${[...sports].join('、')}场地`,
    amount: sumOf(cells, (cell) => priceOf(terms, day, cell)),
    period: { startsAt: momentOf(day, Math.min(...times)), endsAt },
    handIn: terms.redeemsOnSite ? { by: endsAt + REDEEM_WITHIN, at: null } : null,
    detail: {
      day,
      cells: cells.toSorted((a, b) => a.court.id - b.court.id || a.time - b.time),
      cellLength,
      cancelHours,
    },
  };
}

/** Places the order unchecked: for those who know their cells to be free. */
export const placeCourtOrder = ({ day, cells, ...request }: CourtRequest) =>
  courtOrders.place({ ...request, ...courtPurchase(request.storeId, day, cells) });

/** Moves an order to other cells, unchecked. Its price stays. */
export function moveCourtOrder(order: CourtOrder, day: string, cells: Cell[]): void {
  const { title, period, handIn, detail } = courtPurchase(order.storeId, day, cells);
  // The earliest start that the order ever had is kept, so moving it to a later day does not raise
  // firstStart. A hand-in that has already happened is kept too; otherwise its deadline follows
  // the new cells.
  orders.update(order, {
    title,
    period,
    firstStart: Math.min(firstStartOf(order), period.startsAt),
    detail,
    handIn: order.handIn?.at ? order.handIn : handIn,
  });
}

/** All of the cells or none. Nothing is awaited between the check and the order, so no cell is sold twice. */
export function bookCourts(request: CourtRequest): Order {
  const { storeId, day, cells } = request;
  if (stores.need(storeId).closed) refuse('该场馆已暂停营业');
  const terms = courtTerms.need(storeId);
  // Days compare as text, which works for valid days only, hence isDay first. A malformed day
  // falls through to the next refusal.
  if (isDay(day) && day < today()) refuse('所选时段已过，请重选');
  if (!isDay(day) || !isBookableDay(day)) refuse(`只能预订今天起 ${COURT_DAYS} 天内的场地`);
  // The count comes first, since it refuses the empty list that courtPurchase could not handle.
  checkCount(terms, cells);
  checkFree(terms, day, cells);
  return placeCourtOrder(request);
}
