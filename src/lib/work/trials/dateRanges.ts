import type { DaySpan } from '@/lib/format/daySpan';
import { legacyShortcuts, rangeText as daysText, shortcutOf } from '@/lib/work/kit/ranges';

/** Trial lists offer the same shortcuts as the reports. */
export const trialDateShortcuts = legacyShortcuts;

/** The name of the shortcut that covers these days, or else the days themselves. */
export const rangeText = (range: DaySpan | null | undefined, now: Date) =>
  shortcutOf(range, now)?.label ?? daysText(range);
