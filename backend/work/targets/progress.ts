import { DAY, dayOf, momentOf } from '../../core/clock.ts';
import type { Span } from '../reports/figures.ts';

/** The stores in all days of a month, "YYYY-MM". */
export function spanOfMonth(storeIds: number[], month: string): Span {
  const from = `${month}-01`;
  const nextMonth = dayOf(momentOf(from) + 31 * DAY).slice(0, 7);
  return { storeIds, from, to: dayOf(momentOf(`${nextMonth}-01`) - DAY) };
}

/** In percent, to one decimal. A target of nothing has no rate. */
export const rateOf = (actual: number, target = 0) =>
  target > 0 ? Math.round((actual * 1000) / target) / 10 : null;
