// Cells as the desk names them, and what keeps it from having one.
import { DAY, dayOf, isDay, momentOf, weekdayOf } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { requireStore, type Post } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { cellText, checkDistinct } from '../../platform/booking/booking.ts';
import { cellKey, HELD_BY, holdersOf, isOver, timesOf } from '../../platform/booking/cells.ts';
import { courts, courtTerms, type Cell } from '../../platform/booking/records.ts';

/** Cells of one store. */
export interface Picked {
  storeId: number;
  cells: Cell[];
}

const fourDigits = (value: number) => String(value).padStart(4, '0');

/** Cells are not stored, so a slot's id spells out its day, court and minute. */
export const slotIdOf = (day: string, { court, time }: Cell) =>
  Number(`${day.replaceAll('-', '')}${fourDigits(court.id)}${fourDigits(time)}`);

function cellAt(post: Post, courtId: number, time: number): Cell {
  const court = courts.need(courtId);
  requireStore(post, court.storeId);
  return timesOf(courtTerms.need(court.storeId)).includes(time) ? { court, time } : refuse('时段不存在', 404);
}

export function slotNamed(post: Post, id: unknown): { day: string; cell: Cell } {
  const [, year, month, date, courtId, time] = /^(\d{4})(\d\d)(\d\d)(\d{4})(\d{4})$/.exec(String(id)) ?? [];
  const day = `${year}-${month}-${date}`;
  return isDay(day) ? { day, cell: cellAt(post, Number(courtId), Number(time)) } : refuse('时段不存在', 404);
}

function ofOneStore(post: Post, cells: Cell[]): Picked {
  checkDistinct(cells);
  const store = requireStore(post, cells[0]?.court.storeId ?? 0);
  if (cells.some(({ court }) => court.storeId !== store.id)) refuse('请选择同一家门店的场地');
  return store.closed ? refuse('该场馆已暂停营业') : { storeId: store.id, cells };
}

/** What the body's `slots` name by court and minute. */
export const cellsNamed = (post: Post, call: Call) =>
  ofOneStore(
    post,
    call.records('slots').map((slot) => cellAt(post, slot.int('spaceId'), slot.int('startMin'))),
  );

/** What the body's `resourceIds` name. */
export function slotsNamed(post: Post, call: Call): Picked & { day: string } {
  const slots = call.list('resourceIds').map((id) => slotNamed(post, id));
  const day = slots[0]?.day ?? '';
  if (slots.some((slot) => slot.day !== day)) refuse('请选择同一天的时段');
  return {
    day,
    ...ofOneStore(
      post,
      slots.map(({ cell }) => cell),
    ),
  };
}

/** The days of the body's range that fall on its `weekdays`. */
export function weeklyDays(call: Call, most: number): string[] {
  const first = call.text('dateStart');
  const last = call.text('dateEnd');
  if (!isDay(first) || !isDay(last)) refuse('日期格式不正确');
  const weekdays = call.ints('weekdays').filter((weekday) => weekday >= 0 && weekday <= 6);
  if (weekdays.length === 0) refuse('请选择每周几');
  const days: string[] = [];
  for (let moment = momentOf(first); moment <= momentOf(last); moment += DAY) {
    if (weekdays.includes(weekdayOf(dayOf(moment)))) days.push(dayOf(moment));
    if (days.length > most) refuse(`一次最多 ${most} 个日期，请缩短日期范围`);
  }
  return days.length > 0 ? days : refuse('所选日期范围内没有符合的日期');
}

interface Leeway {
  /** For bookings that are entered afterwards. */
  past?: boolean;
  /** The order that is being moved, whose own cells are no obstacle. */
  own?: Order;
}

/** Why the cells cannot all be had on that day; empty when they can. */
export function obstacleTo({ storeId, cells }: Picked, day: string, { past, own }: Leeway = {}): string {
  const terms = courtTerms.need(storeId);
  const holders = holdersOf(storeId, day);
  for (const cell of cells) {
    const name = cellText(cell, terms.cellLength);
    const holder = holders.get(cellKey(cell));
    if (!past && isOver(terms, day, cell.time)) return `${name} 已过`;
    if (!holder || (holder.kind === 'booking' && holder.order === own)) continue;
    const shared = holder.through ? `共用场地「${holder.through.court.name}」` : '';
    return `${name} ${shared}${HELD_BY[holder.kind]}`;
  }
  return '';
}

export function checkFree(picked: Picked, day: string, leeway?: Leeway): void {
  const obstacle = obstacleTo(picked, day, leeway);
  if (obstacle) refuse(`${day} ${obstacle}，请重选`, 409);
}
