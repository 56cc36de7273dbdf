// The days of leads are the device's own.

import { addDays, localDay, localDayClock, parseDay } from '@/lib/format/time';
import { readMoment } from '@/lib/work/kit/dates';

type Time = number | string | null | undefined;

const FOLLOW_HOUR = 10;

export const NEXT_FOLLOW_QUICK = [
  { label: '明天', days: 1 },
  { label: '2天后', days: 2 },
  { label: '4天后', days: 4 },
  { label: '1周后', days: 7 },
  { label: '2周后', days: 14 },
] as const;

function timeText(time: Time, write: (date: Date) => string): string {
  const date = time == null ? null : readMoment(time);
  return date ? write(date) : '';
}

export const dayText = (time: Time) => timeText(time, localDay);

export const minuteText = (time: Time) => timeText(time, localDayClock);

export const quickFollowDate = (days: number, today: Date) => localDay(addDays(today, days));

/** When a follow-up of that day is due; undefined without a day. */
export const followTimestamp = (day: string) => parseDay(day)?.setHours(FOLLOW_HOUR);
