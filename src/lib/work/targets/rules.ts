import { centsToPlainInput } from '@/lib/format/money';
import { sumOf } from '@/lib/format/number';
import { ymd } from '@/lib/work/kit/dates';

import type { SalesTargetRow } from './types';

export const monthOfDay = (day: Date) => ymd(day).slice(0, 7);

/** The percentage of the month that has passed, today included, to one decimal. */
export function timeProgressOf(month: string, today: Date): number {
  if (month !== monthOfDay(today)) return month < monthOfDay(today) ? 100 : 0;
  const days = new Date(today.getFullYear(), today.getMonth() + 1, 0).getDate();
  return Math.round((today.getDate() * 1000) / days) / 10;
}

export const isBehind = (rate: number | null, timeProgress: number) => rate !== null && rate < timeProgress;

export const targetTotals = (rows: readonly SalesTargetRow[]) => ({
  assigned: rows.filter(({ targetAmount }) => targetAmount !== null).length,
  sum: sumOf(rows, ({ targetAmount }) => targetAmount ?? 0),
});

/** A saved target as its amount box shows it. */
export const targetText = ({ targetAmount }: SalesTargetRow) =>
  targetAmount === null ? '' : centsToPlainInput(targetAmount);
