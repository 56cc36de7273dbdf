import { DAY, dayOf, isDay, momentOf, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import type { Span } from '../reports/figures.ts';

export const monthIn = (input: Input) =>
  isDay(`${input.text('month')}-01`) ? input.text('month') : refuse('月份格式不正确');

/** The stores in all days of a month, "YYYY-MM". */
export function spanOfMonth(storeIds: number[], month: string): Span & { from: string; to: string } {
  const from = `${month}-01`;
  const nextMonth = dayOf(momentOf(from) + 31 * DAY).slice(0, 7);
  return { storeIds, from, to: dayOf(momentOf(`${nextMonth}-01`) - DAY) };
}

/** In percent, to one decimal. A target of nothing has no rate. */
export const rateOf = (actual: number, target = 0) =>
  target > 0 ? Math.round((actual * 1000) / target) / 10 : null;

/** How much of the days from one to another has passed, today included. */
export function timeThrough({ from, to }: { from: string; to: string }) {
  const daysUpTo = (day: string) => (momentOf(day) - momentOf(from)) / DAY + 1;
  const totalDays = daysUpTo(to);
  const elapsedDays = Math.min(totalDays, Math.max(0, daysUpTo(today())));
  return { totalDays, elapsedDays, timeProgress: rateOf(elapsedDays, totalDays) ?? 0 };
}
