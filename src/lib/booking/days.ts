import { addDays, daysFrom, localDay, localMinutes, weekdayText } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';

/** How many days the court grid offers, from today on. */
export const COURT_DAYS = 7;

export const lastBookingDay = (now: Date) => addDays(now, COURT_DAYS - 1);

export interface BookingDay {
  date: string;
  label: string;
  wd: string;
}

/** The backend's clock, as read on the device: its date, and the minutes since its midnight. */
export interface Clock {
  today: string;
  minutes: number;
}

export const todayIso = (now: Date) => localDay(now);

export const nowMinutes = (now: Date) => localMinutes(now);

export const readClock = (now = serverDate()): Clock => ({ today: todayIso(now), minutes: nowMinutes(now) });

/** Yesterday counts too: a screen can stay open past midnight. */
export const hasPassed = (day: string, minutes: number, clock: Clock) =>
  day < clock.today || (day === clock.today && minutes <= clock.minutes);

export const nextDays = (count: number, now: Date): BookingDay[] =>
  daysFrom(now, count).map(({ date, day, label }, index) => ({
    date: day,
    label: index < 2 ? label : `${date.getMonth() + 1}/${date.getDate()}`,
    wd: weekdayText(date),
  }));

export function initialDay(days: readonly BookingDay[], date?: string, dateIndex?: string): string {
  const index = Math.min(Math.trunc(Number(dateIndex)), days.length - 1);
  return (days.find((day) => day.date === date) ?? days[index] ?? days[0])?.date ?? '';
}
