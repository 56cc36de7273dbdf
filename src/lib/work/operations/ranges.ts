// The days that the operations screens look at. "Today" is China's, as "YYYY-MM-DD".
import { chinaDay, chinaMoment, DAY_MS } from '@/lib/format/time';
import { shiftMonth } from '@/lib/work/kit/monthText';

import { validOperationsDate } from './fields';

/** Both days count. */
export interface OperationsRange {
  from: string;
  to: string;
}

export type RangeKind = 'day' | 'week' | 'month';

const LONGEST_RANGE_MS = 366 * DAY_MS;

const dayAfter = (day: string, count: number) => chinaDay(chinaMoment(day) + count * DAY_MS);

/** The whole period around today. Weeks begin on Monday. */
export function wholeRange(kind: RangeKind, today: string): OperationsRange {
  if (kind === 'day') return { from: today, to: today };
  if (kind === 'week') {
    const from = dayAfter(today, -((new Date(today).getUTCDay() + 6) % 7));
    return { from, to: dayAfter(from, 6) };
  }
  const month = today.slice(0, 7);
  return { from: `${month}-01`, to: dayAfter(`${shiftMonth(month, 1)}-01`, -1) };
}

export const rangeSoFar = (kind: RangeKind, today: string): OperationsRange => ({
  from: wholeRange(kind, today).from,
  to: today,
});

export const isUsableRange = ({ from, to }: OperationsRange) =>
  [from, to].every(validOperationsDate) &&
  from <= to &&
  chinaMoment(to) - chinaMoment(from) <= LONGEST_RANGE_MS;

/** Equal ends are named once. */
export const spanText = (from: string, to: string) => (from === to ? from : `${from} 至 ${to}`);
