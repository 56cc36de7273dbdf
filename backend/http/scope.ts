import { DAY, dayOf, isDay, momentOf } from '../core/clock.ts';
import { refuse } from '../core/refusal.ts';
import { storesOf } from '../core/stores.ts';
import { requireStaff } from './rights.ts';
import type { Call } from './subject.ts';

const MOST_DAYS = 3 * 366;

/** What a staff list or figure covers. */
export interface Scope {
  storeIds: number[];
  /** The first and the last day, "YYYY-MM-DD"; null where the request leaves that end open. */
  from: string | null;
  to: string | null;
  /** Whether a record of that store, and of that moment if one is given, belongs in it. */
  covers(storeId: number | null, moment?: number): boolean;
  /** Each of its days, for walking an index. Refuses an open range. */
  days(): string[];
}

function dayIn(call: Call, ...names: string[]): string | null {
  const name = names.find((candidate) => call.has(candidate));
  if (!name) return null;
  return isDay(call.text(name)) ? call.text(name) : refuse('日期格式不正确');
}

/** The stores of `requireStaff`, and the days of `date` or of `dateStart` to `dateEnd`, else of `usual`. */
export function scopeOf(call: Call, usual: { from?: string; to?: string } = {}): Scope {
  const { storeIds } = requireStaff(call);
  const from = dayIn(call, 'date', 'dateStart') ?? usual.from ?? null;
  const to = dayIn(call, 'date', 'dateEnd') ?? usual.to ?? null;
  if (from && to && from > to) refuse('开始日期不能晚于结束日期');
  return scopeFor(storeIds, from, to);
}

/**
 * The scope of routes about lessons. For coaches it covers all stores, unless they ask for one: they still teach, and
 * are paid for, lessons at a store that they have left.
 */
export function lessonScopeOf(call: Call): Scope {
  const { portal, business } = requireStaff(call);
  const scope = scopeOf(call);
  if (portal !== 'coach' || call.has('stadiumId') || call.has('stadiumIds')) return scope;
  return scopeFor(
    storesOf(business.id).map(({ id }) => id),
    scope.from,
    scope.to,
  );
}

export function scopeFor(storeIds: number[], from: string | null, to: string | null): Scope {
  const start = from ? momentOf(from) : -Infinity;
  const end = to ? momentOf(to) + DAY : Infinity;
  return {
    storeIds,
    from,
    to,
    covers: (storeId, moment) =>
      storeId !== null &&
      storeIds.includes(storeId) &&
      (moment === undefined || (start <= moment && moment < end)),
    days() {
      const length = (end - start) / DAY;
      if (length > MOST_DAYS) refuse(from && to ? '日期范围不能超过三年' : '请选择日期范围');
      return Array.from({ length }, (_, index) => dayOf(start + index * DAY));
    },
  };
}
