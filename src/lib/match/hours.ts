import { clamp } from '@/lib/format/number';
import { localDay, minToHHMM } from '@/lib/format/time';

export const HOUR_MIN = 6;
export const HOUR_MAX = 23;

/** Whole hours, at least one apart. */
export type HourWindow = readonly [startHour: number, endHour: number];

export const HOUR_PRESETS: readonly { label: string; hours: HourWindow }[] = [
  { label: '上午', hours: [6, 12] },
  { label: '下午', hours: [12, 18] },
  { label: '晚上', hours: [18, 23] },
  { label: '全天', hours: [6, 23] },
];

export const formatHour = (hour: number) => minToHHMM(hour * 60);

/** Today a window starts with the next hour at the earliest; the day's last hour can always be chosen. */
export const minStartHourFor = (day: string, now: Date) =>
  day === localDay(now) ? clamp(now.getHours() + 1, HOUR_MIN, HOUR_MAX - 1) : HOUR_MIN;

/** The window without the hours that have passed; the next hour, when all of it has. */
export const liftWindow = ([start, end]: HourWindow, minStart: number): HourWindow => [
  Math.max(start, minStart),
  Math.max(end, minStart + 1),
];

export const withStart = ([, end]: HourWindow, hour: number, minStart: number): HourWindow => [
  clamp(hour, minStart, end - 1),
  end,
];

export const withEnd = ([start]: HourWindow, hour: number): HourWindow => [
  start,
  clamp(hour, start + 1, HOUR_MAX),
];
