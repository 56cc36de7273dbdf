// The one clock of the world. Days and times of day are China's (+08:00), whatever zone the machine is in.

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

let offset = 0;

export const now = () => Date.now() + offset;

export function moveClock(ms: number): void {
  offset += ms;
}

/** Runs `work` as if it were `moment`: how seeds give the world a past through its own rules. */
export function backdated<T>(moment: number, work: () => T): T {
  const before = offset;
  offset = moment - Date.now();
  try {
    return work();
  } finally {
    offset = before;
  }
}

export const daysAgo = <T>(days: number, work: () => T) => backdated(now() - days * DAY, work);

const wallClock = (moment: number) => new Date(moment + 8 * HOUR).toISOString();

// Writing and reading a date is slow, and the same few hundred days are asked for over and over.
const dayTexts = new Map<number, string>();
const midnights = new Map<string, number>();

/** "YYYY-MM-DD" */
export function dayOf(moment: number): string {
  const number = Math.floor((moment + 8 * HOUR) / DAY);
  const known = dayTexts.get(number);
  if (known) return known;
  const day = wallClock(moment).slice(0, 10);
  dayTexts.set(number, day);
  midnights.set(day, number * DAY - 8 * HOUR);
  return day;
}

/** Today, or the day some days from it. */
export const today = (plusDays = 0) => dayOf(now() + plusDays * DAY);

/** "YYYY-MM" of this month, or of the month some months from it. */
export function thisMonth(plusMonths = 0): string {
  const first = new Date(`${today().slice(0, 7)}-01`);
  first.setUTCMonth(first.getUTCMonth() + plusMonths);
  return first.toISOString().slice(0, 7);
}

export const momentOf = (day: string, minutes = 0) =>
  (midnights.get(day) ?? Date.parse(`${day}T00:00:00+08:00`)) + minutes * MINUTE;

export const minutesOf = (moment: number) => Math.floor((moment - momentOf(dayOf(moment))) / MINUTE);

/** The same for an end: midnight is that of the day before, 24:00. */
export const endMinutesOf = (moment: number) => minutesOf(moment) || DAY / MINUTE;

/** 0 for a Sunday. */
export const weekdayOf = (day: string) => new Date(momentOf(day) + 8 * HOUR).getUTCDay();

export function isDay(day: string): boolean {
  const moment = momentOf(day);
  return !Number.isNaN(moment) && dayOf(moment) === day;
}

/** "12月27日" */
export const monthDay = (day: string) => `${Number(day.slice(5, 7))}月${Number(day.slice(8, 10))}日`;

/** "HH:MM" of minutes since midnight. */
export const hhmm = (minutes: number) =>
  [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');

/** "YYYY-MM-DD HH:MM:SS", for times that are only shown. */
export const dateTimeText = (moment: number) => wallClock(moment).slice(0, 19).replace('T', ' ');

/** ISO 8601 with its zone, for times that the app computes with. */
export const isoText = (moment: number) => `${wallClock(moment).slice(0, 19)}+08:00`;

export const unixSeconds = (moment: number) => Math.floor(moment / 1000);

export const isoTextOrNull = (moment?: number | null) => (moment ? isoText(moment) : null);

/** Does the work as if it were that many days ago, at that minute of the day. */
export const onPastDay = <T>(daysBack: number, minutes: number, work: () => T) =>
  backdated(momentOf(today(-daysBack), minutes), work);
