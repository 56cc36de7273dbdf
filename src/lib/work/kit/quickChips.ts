import { sameDays } from '@/lib/format/daySpan';

import { addDays, dayStrip } from './dates';
import { dayRange, quickRanges, type DateRange, type QuickRangeKey } from './ranges';

export interface QuickChipChoice {
  /** Which quick ranges become chips; they keep their own order. */
  keys?: readonly QuickRangeKey[];
  /** If above 0, that many single days are offered instead of ranges, counted back from yesterday. */
  days?: number;
}

export function quickChips({ keys, days = 0 }: QuickChipChoice, now: Date): DateRange[] {
  if (days > 0) {
    return dayStrip(addDays(now, -1), now, days).map(({ date, label, weekday }) =>
      dayRange(date, `${weekday} ${label}`),
    );
  }
  return quickRanges(now).filter((range) => !keys || keys.some((key) => key === range.key));
}

export const selectedChip = (chips: readonly DateRange[], value: DateRange, byDays: boolean) =>
  chips.find((chip) => chip.key === value.key || (byDays && sameDays(chip, value)));

export const customChipText = ({ key, start, end }: DateRange) =>
  key === 'custom' ? `${start.slice(5)}~${end.slice(5)}` : '自定义';

/** Days of the current year lose their year, for a button that shares its line. */
export function shortRangeText({ start, end }: DateRange, now: Date): string {
  const days = start === end ? [start] : [start, end];
  return days.map((day) => day.replace(`${now.getFullYear()}-`, '')).join(' ~ ');
}
