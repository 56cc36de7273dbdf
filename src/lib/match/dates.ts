import { joined } from '@/lib/format/text';
import {
  clockIn,
  daysFrom,
  localDay,
  monthDayText,
  nearDayWord,
  parseDay,
  weekdayText,
} from '@/lib/format/time';

import type { AIChoiceOption } from './options';

export interface AIDateStripOption {
  /** "YYYY-MM-DD" */
  value: string;
  /** "今天", "明天" or the weekday. */
  primary: string;
  /** "3/7" */
  secondary: string;
}

export const formatDateValue = localDay;

export const getDateOptions = (now: Date, length = 5): AIChoiceOption<string>[] =>
  daysFrom(now, length).map(({ day, label }) => ({ label, value: day }));

export const getDateStripOptions = (now: Date, length = 14): AIDateStripOption[] =>
  daysFrom(now, length).map(({ date, day, label }) => ({
    value: day,
    primary: label,
    secondary: `${date.getMonth() + 1}/${date.getDate()}`,
  }));

const dayIn = (text: string) => parseDay(/\d{4}-\d{2}-\d{2}/.exec(text)?.[0] ?? '');

/** "今天 周日" or "6月1日 周日" for a text that holds a day. */
export function courseDateLabel(text: string, now: Date): string {
  const day = dayIn(text);
  return day ? `${nearDayWord(day, now) ?? monthDayText(day)} ${weekdayText(day)}` : '';
}

/** "6月1日(今天)" or "6月1日" for a text that holds a day. */
export function playDateLabel(text: string, now: Date): string {
  const day = dayIn(text);
  if (!day) return '';
  const word = nearDayWord(day, now);
  return monthDayText(day) + (word ? `(${word})` : '');
}

/** "18:00-20:00", or the start alone. */
export const clockRange = (start: string, end: string) => (end ? `${start}-${end}` : start);

/** The hours of a store's play, whose date-time texts may lack a leading zero. */
export const playTimeRange = (startTime: string, endTime: string) =>
  joined([clockIn(startTime), clockIn(endTime)], '-');

/** The hours of a member's play. */
export const foldTimeRange = (startAt: string, endAt: string) =>
  clockRange(startAt.slice(11, 16), endAt.slice(11, 16));
