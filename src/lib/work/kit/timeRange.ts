// Times of day as minutes from midnight. Only an end can be 1440, "24:00".
import { clamp } from '@/lib/format/number';
import type { Numeric } from '@/lib/format/number';
import { num } from '@/lib/read/fields';

export const DEFAULT_RANGE_MINUTES = 120;
export const DAY_MINUTES = 1440;
export const RANGE_MINUTE_STEP = 30;

const SHORTEST_MINUTES = 5;

export type RangeTab = 'start' | 'end';

export function rangeDuration(value: Numeric, fallback = DEFAULT_RANGE_MINUTES): number {
  const minutes = num(value);
  return minutes > 0 ? Math.round(minutes) : fallback;
}

export const autoEnd = (start: number, duration = DEFAULT_RANGE_MINUTES) =>
  Math.min(DAY_MINUTES, start + Math.max(SHORTEST_MINUTES, duration));

export const validRange = (start: number | null | undefined, end: number | null | undefined) =>
  start != null && end != null && start >= 0 && end <= DAY_MINUTES && end > start;

export function splitMinutes(minutes: number) {
  const held = clamp(Math.round(minutes), 0, DAY_MINUTES);
  return { hour: Math.floor(held / 60), minute: held % 60 };
}

export const joinMinutes = (hour: number, minute: number) => (hour >= 24 ? DAY_MINUTES : hour * 60 + minute);

export const hourOptions = (tab: RangeTab) =>
  Array.from({ length: tab === 'start' ? 24 : 25 }, (_, hour) => hour);

/** The steps of an hour, and a minute between them that is already chosen. */
export function minuteOptions(current: number): number[] {
  const steps = Array.from({ length: 60 / RANGE_MINUTE_STEP }, (_, step) => step * RANGE_MINUTE_STEP);
  return [...new Set(current >= 0 && current < 60 ? [...steps, current] : steps)].sort((a, b) => a - b);
}
