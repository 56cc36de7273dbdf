// A period is a pay month, "YYYY-MM".

import { DAY, dayOf, momentOf } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';

export function requirePeriod(input: Input): string {
  const period = input.text('period');
  return /^\d{4}-(0[1-9]|1[0-2])$/.test(period) ? period : refuse('月份格式不正确');
}

/**
 * Counts 31 days from the first and drops those that run into the next month: for 2023-02, the
 * last three, leaving 28.
 */
export function daysOfPeriod(period: string): string[] {
  const start = momentOf(`${period}-01`);
  return Array.from({ length: 31 }, (_, index) => dayOf(start + index * DAY)).filter((day) =>
    day.startsWith(period),
  );
}
