import { dayOf, hhmm, HOUR, MINUTE, now } from '../../core/clock.ts';
import { defineOrderKind, refundStageByStart, type Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

interface Court {
  id: number;
  storeId: number;
  sportId: number;
  name: string;
  /** An offline court is let only at the front desk. */
  online: boolean;
  /** Cents an hour. */
  price: number;
  /** Cents an hour in the evening and at weekends. */
  peakPrice: number;
  /** Courts that are marked out on the same floor: whatever holds this one holds them too. */
  sharesFloorWith?: Court[];
}

/** How a store lets its courts; `id` is the store's. Times are minutes, and a limit of 0 is none. */
export interface CourtTerms {
  id: number;
  opensAt: number;
  closesAt: number;
  cellLength: number;
  minCells: number;
  maxCells: number;
  memberMaxCells: number;
  cancelHours: number;
  redeemsOnSite: boolean;
  /** HTML */
  notice: string;
}

/** One stretch of one court; `time` is the minute of the day at which it begins. */
export interface Cell {
  court: Court;
  time: number;
}

interface CourtBooking {
  day: string;
  cells: Cell[];
  cellLength: number;
  cancelHours: number;
}

/** A cell that staff keep from being booked. */
export interface CourtLock {
  id: number;
  day: string;
  cell: Cell;
  remark: string;
  staffId: number;
}

export type CourtOrder = Order<CourtBooking, number>;

export const courts = new Table<Court>('场地不存在');
export const courtTerms = new Table<CourtTerms>('该场馆暂不支持在线订场');

export const courtLocks = new Table<CourtLock>('该时段没有锁定');

const locksByStoreAndDay = courtLocks.index(({ cell, day }) => `${cell.court.storeId} ${day}`);

export const courtLocksOn = (storeId: number, day: string) => locksByStoreAndDay(`${storeId} ${day}`);

export const courtsOf = courts.index((court) => court.storeId);

export const courtOrders = defineOrderKind<CourtBooking>('space', {
  line: 'space',
  describe: ({ detail: { cells, cellLength } }) => ({
    spaces: cells.map(({ court, time }) => ({
      space_id: court.id,
      space_name: court.name,
      start_time: hhmm(time),
      end_time: hhmm(time + cellLength),
    })),
  }),
  ownHours(order) {
    const { period, detail } = order;
    if (!period) return undefined;
    const { size } = new Set(detail.cells.map(({ court }) => court));
    const isWhole =
      detail.cells.length * detail.cellLength * MINUTE === size * (period.endsAt - period.startsAt);
    return isWhole ? undefined : bookedTimesOf(order);
  },
  refundStage(order) {
    const { period, detail } = order;
    if (period && period.startsAt - now() < detail.cancelHours * HOUR) refuse('已超过可取消时间');
    return refundStageByStart(order);
  },
});

/** "1号场 19:00-21:00、2号场 19:00-20:00" */
export function bookedTimesOf({ detail: { cells, cellLength } }: CourtOrder): string {
  const runs: (Cell & { end: number })[] = [];
  for (const cell of cells) {
    const last = runs.at(-1);
    if (last?.court === cell.court && last.end === cell.time) last.end += cellLength;
    else runs.push({ ...cell, end: cell.time + cellLength });
  }
  return runs.map(({ court, time, end }) => `${court.name} ${hhmm(time)}-${hhmm(end)}`).join('、');
}

const ordersByStoreAndDay = courtOrders.index(
  ({ storeId, period }) => period && `${storeId} ${dayOf(period.startsAt)}`,
);

/** In every state. */
export const courtOrdersOn = (storeId: number, day: string) => ordersByStoreAndDay(`${storeId} ${day}`);
