// The workbench's days and times, by the backend's clock and in the device's own time zone.
import { addDays, localClock, localDay as ymd, monthDayText, parseDay, weekdayText } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';

export { addDays, ymd };

export interface DayCell {
  date: string;
  label: string;
  weekday: string;
}

type Moment = string | number | null | undefined;

/** A time as a reply gives it: a text, or milliseconds since the epoch. Empty when it is missing. */
export type SentMoment = string | number;

export const sentMoment = (value: unknown): SentMoment =>
  typeof value === 'number' || typeof value === 'string' ? value : '';

export const startOfMonth = (date: Date) => new Date(date.getFullYear(), date.getMonth());

export const isYmd = (text: string | null | undefined): boolean => parseDay(text ?? '') !== null;

function relativeDay(day: string, now: Date): string | undefined {
  return ['昨天', '今天', '明天'].find((_, index) => ymd(addDays(now, index - 1)) === day);
}

/** "5月3日 今天" or "5月9日 周四". A date-time is shown by its written day, whatever its offset. */
export function humanDate(text: string | null | undefined, now: Date): string {
  if (!text) return '';
  const date = parseDay(text.slice(0, 10));
  return date ? `${monthDayText(date)} ${relativeDay(ymd(date), now) ?? weekdayText(date)}` : text;
}

/** The day that an address names, or `first` once that day is over. */
export const namedDay = (day: string | undefined, first: string) =>
  day && isYmd(day) && day > first ? day : first;

// Engines differ on everything but the ISO form, and read a bare day as UTC.
export function readMoment(value: string | number): Date | null {
  if (typeof value === 'string') {
    const day = parseDay(value.slice(0, 10));
    if (!day || value.length === 10) return day;
  }
  const date = new Date(typeof value === 'string' ? value.replace(' ', 'T') : value);
  return Number.isNaN(date.getTime()) ? null : date;
}

function momentText(value: Moment, write: (date: Date) => string): string {
  if (value == null || value === '') return '';
  const date = readMoment(value);
  return date ? write(date) : String(value);
}

/** The "YYYY-MM-DD" of a day or a moment; empty for anything unreadable. */
export function dateOnly(value: Moment): string {
  const date = value == null ? null : readMoment(typeof value === 'string' ? value.trim() : value);
  return date ? ymd(date) : '';
}

/** "HH:mm" of a moment or of a time of day. */
export function hm(value: Moment): string {
  if (typeof value === 'string' && /^\d{2}:\d{2}/.test(value)) return value.slice(0, 5);
  return momentText(value, localClock);
}

const isThisYear = (date: Date) => date.getFullYear() === serverDate().getFullYear();

/**
 * "5月3日 14:05", with the year unless it is the current one. It reads the clock itself, since a year that has been
 * written stays true.
 */
export function humanDateTime(value: Moment, withYear = false): string {
  return momentText(
    value,
    (date) =>
      `${withYear || !isThisYear(date) ? `${date.getFullYear()}年` : ''}${monthDayText(date)} ${localClock(date)}`,
  );
}

export function dayStrip(from: Date, now: Date, count = 14): DayCell[] {
  return Array.from({ length: count }, (_, offset) => {
    const date = addDays(from, offset);
    const label = relativeDay(ymd(date), now) ?? `${date.getMonth() + 1}/${date.getDate()}`;
    return { date: ymd(date), label, weekday: weekdayText(date) };
  });
}
