// Days travel as "YYYY-MM-DD", times of day as minutes since midnight. "Local" is the device's own
// clock; "China" is +08:00 wherever the device is.

import { num } from '@/lib/read/fields';

export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

export const pad2 = (value: number) => String(value).padStart(2, '0');

/** 570 is "09:30"; 1440 is "24:00". */
export const minToHHMM = (minutes: number) => `${pad2(Math.floor(minutes / 60))}:${pad2(minutes % 60)}`;

/** "09:30-11:00" */
export const timeSpanText = (start: number, end: number) => `${minToHHMM(start)}-${minToHHMM(end)}`;

/** The first "HH:MM" in a text, with its leading zero; empty without one. */
export const clockIn = (text: string) => /\d{1,2}:\d{2}/.exec(text)?.[0].padStart(5, '0') ?? '';

/** "09:30" is 570; null for anything that is no time of day. */
export function hhmmToMin(clock: string): number | null {
  const match = /^(\d{1,2}):([0-5]\d)/.exec(clock);
  const minutes = match && Number(match[1]) * 60 + Number(match[2]);
  return minutes !== null && minutes <= 1440 ? minutes : null;
}

/** Like `hhmmToMin`, but forgiving: a part that is missing or no number counts as 0. */
export function clockMinutes(clock: string): number {
  const [hours, minutes] = clock.split(':');
  return num(hours) * 60 + num(minutes);
}

export const localDay = (date: Date) =>
  `${date.getFullYear()}-${pad2(date.getMonth() + 1)}-${pad2(date.getDate())}`;

export const localMinutes = (date: Date) => date.getHours() * 60 + date.getMinutes();

export const localClock = (date: Date) => minToHHMM(localMinutes(date));

/** The local midnight of a "YYYY-MM-DD"; null for other texts and for days that do not exist. */
export function parseDay(day: string): Date | null {
  const match = /^(\d{4})-(\d{2})-(\d{2})$/.exec(day);
  const date = match && new Date(Number(match[1]), Number(match[2]) - 1, Number(match[3]));
  return date && localDay(date) === day ? date : null;
}

/** The same time of day some calendar days later, across daylight-saving changes too. */
export function addDays(date: Date, days: number): Date {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
}

/** Calendar days from now to this day: 0 for today, below 0 for the past. */
export const daysUntil = (day: Date, now: Date) =>
  Math.round((new Date(day).setHours(0, 0, 0, 0) - new Date(now).setHours(0, 0, 0, 0)) / DAY_MS);

/** "3月8日" */
export const monthDayText = (date: Date) => `${date.getMonth() + 1}月${date.getDate()}日`;

/** "周日" to "周六". */
export const weekdayText = (date: Date) => `周${'日一二三四五六'[date.getDay()]}`;

/** "12月29日 周二"; a text that is no day passes through. */
export function dayAndWeekday(day: string): string {
  const date = parseDay(day);
  return date ? `${monthDayText(date)} ${weekdayText(date)}` : day;
}

/** The spans of one day as text, with those that follow on each other joined: "18:00-20:00、21:00-22:00". */
export function hoursText(spans: readonly (readonly [start: string, end: string])[]): string {
  const runs: [string, string][] = [];
  for (const [start, end] of [...spans].sort()) {
    const last = runs.at(-1);
    if (last?.[1] === start) last[1] = end;
    else runs.push([start, end]);
  }
  return runs.map((run) => run.join('-')).join('、');
}

/** "今天" or "明天"; nothing for any other day. */
export const nearDayWord = (day: Date, now: Date): string | undefined =>
  ['今天', '明天'][daysUntil(day, now)];

/** `count` days from today, labelled "今天", "明天" and then by their weekday. */
export function daysFrom(today: Date, count: number): { date: Date; day: string; label: string }[] {
  return Array.from({ length: count }, (_, offset) => {
    const date = addDays(today, offset);
    return { date, day: localDay(date), label: nearDayWord(date, today) ?? weekdayText(date) };
  });
}

/** The first day on which that clock time still lies ahead. */
export const nextDayAt = (clock: string, now: Date) =>
  localDay(addDays(now, (hhmmToMin(clock) ?? 0) > localMinutes(now) ? 0 : 1));

/** A Unix time that may be given in seconds or in milliseconds, as milliseconds. */
export const epochMs = (value: number) => (value < 1e12 ? value * 1000 : value);

/** The local day of a Unix time in seconds; empty for 0. */
export const dayOfSeconds = (seconds: number) => (seconds > 0 ? localDay(new Date(seconds * 1000)) : '');

const chinaIso = (ms: number) => new Date(ms + 8 * HOUR_MS).toISOString();

export const chinaDay = (ms: number) => chinaIso(ms).slice(0, 10);

export const chinaClock = (ms: number) => chinaIso(ms).slice(11, 16);

/** The moment at which China's wall clock shows these minutes of this day; NaN for a malformed day. */
export const chinaMoment = (day: string, minutes = 0) =>
  Date.parse(`${day}T00:00:00+08:00`) + minutes * MINUTE_MS;

/** "2025-03-08 09:30" */
export const localDayClock = (date: Date) => `${localDay(date)} ${localClock(date)}`;

/** "2025-03-08 09:30" in China; empty for a moment that is none. */
export const chinaDayClock = (ms: number) => (Number.isFinite(ms) ? `${chinaDay(ms)} ${chinaClock(ms)}` : '');

/** The day that many days later; a text that is no day passes through. */
export function shiftDay(day: string, days: number): string {
  const date = parseDay(day);
  return date ? localDay(addDays(date, days)) : day;
}
