// The days, hours and people in a staff member's words.

import { DAY, dayOf, isDay, momentOf, thisMonth, today, weekdayOf } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { CLOCK, timesIn } from '../../services/model/when.ts';

export interface Days {
  dateStart: string;
  dateEnd: string;
}

export interface Hours {
  startMin: number;
  endMin: number;
}

export const PHONE = /(?<!\d)1\d{10}(?!\d)/;

/** What is named in the newest line that names any. */
export const newestNamed = <T>(words: string, namedIn: (line: string) => T[]): T[] =>
  words
    .split('\n')
    .map(namedIn)
    .find((named) => named.length > 0) ?? [];

/** "3号场" is a court and no date. */
const COURT_NUMBER = /\d+\s*号场|球\s*\d+\s*号/g;

const NEAR_DAYS = ['前天', '昨', '今', '明', '后天', '大后天'];
const WEEKDAYS = '一二三四五六日';
const SHIFTS: Record<string, number> = { 上: -1, 下: 1 };

export const daysFrom = (dateStart: string, dateEnd = dateStart): Days => ({ dateStart, dateEnd });

const inWeek = (which: string, weekday: number) =>
  today(7 * (SHIFTS[which] ?? 0) + weekday - ((weekdayOf(today()) + 6) % 7));

/** The nearest day that fits, today included. `way` is 1 towards the future and -1 towards the past. */
const nearest = (way: number, fits: (day: string) => boolean) =>
  daysFrom(
    Array.from({ length: 366 }, (_, count) => today(way * count)).find(fits) ?? refuse('没有这个日期'),
  );

const monthFrom = (ago: number) =>
  daysFrom(`${thisMonth(-ago)}-01`, dayOf(momentOf(`${thisMonth(1 - ago)}-01`) - DAY));

type Reading = [pattern: RegExp, read: (found: string[], way: number) => Days];

const READINGS: Reading[] = [
  [/\d{4}-\d\d-\d\d/, ([day = '']) => (isDay(day) ? daysFrom(day) : refuse('没有这个日期'))],
  [
    /(?:(\d{1,2})月)?(\d{1,2})[号日]/,
    ([, month, date = ''], way) =>
      nearest(way, (day) => day.endsWith(`${month?.padStart(2, '0') ?? ''}-${date.padStart(2, '0')}`)),
  ],
  [
    /大?后天|前天|[昨今明](?=[天日晚早])/,
    ([word = '']) => daysFrom(today(NEAR_DAYS.indexOf(word) - NEAR_DAYS.indexOf('今'))),
  ],
  [
    /([上下本这]?)个?(?:周|星期|礼拜)([一二三四五六日天])/,
    ([, which = '', name = ''], way) => {
      const weekday = WEEKDAYS.indexOf(name.replace('天', '日'));
      return which
        ? daysFrom(inWeek(which, weekday))
        : nearest(way, (day) => weekdayOf(day) === (weekday + 1) % 7);
    },
  ],
  [/([上下本这]?)个?周末/, ([, which = '']) => daysFrom(inWeek(which, 5), inWeek(which, 6))],
  [/([上下本这])个?(?:周|星期)/, ([, which = '']) => daysFrom(inWeek(which, 0), inWeek(which, 6))],
  [/([上下本这])个?月/, ([, which = '']) => monthFrom(-(SHIFTS[which] ?? 0))],
  [
    /(\d{1,2})月/,
    ([, month = ''], way) =>
      monthFrom(-way * ((way * (Number(month) - Number(today().slice(5, 7))) + 12) % 12)),
  ],
  [/今年/, () => daysFrom(`${today().slice(0, 4)}-01-01`, `${today().slice(0, 4)}-12-31`)],
  [/(\d{1,3})天后/, ([, count]) => daysFrom(today(Number(count)))],
  [
    /([1-9]\d{0,2})天/,
    ([, count], way) =>
      way > 0 ? daysFrom(today(), today(Number(count) - 1)) : daysFrom(today(1 - Number(count)), today()),
  ],
];

/** The days that the words name first. A bare date lies ahead, unless the question looks back. */
export function daysIn(words: string, looking: 'ahead' | 'back' = 'ahead'): Days | undefined {
  const plain = words.replace(COURT_NUMBER, '').replace(/(?<!\d)\s+|\s+(?!\d)/g, '');
  const [first] = READINGS.flatMap(([pattern, read]) => {
    const found = pattern.exec(plain);
    return found ? { found, read } : [];
  }).toSorted((a, b) => a.found.index - b.found.index);
  return first?.read(first.found, looking === 'ahead' ? 1 : -1);
}

const PARTS_OF_DAY: Record<string, [number, number]> = {
  早上: [0, 12],
  上午: [0, 12],
  中午: [11, 14],
  下午: [12, 18],
  傍晚: [17, 19],
  晚上: [18, 24],
};

const minutesIn = (clock: string) => clock.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);

/** Of several lines the newest that names a time counts; the others may still tell the part of the day. */
function newestClock(words: string): string {
  const lines = words.replace(/ +(?=点)/g, '').split('\n');
  const newest = lines.find((line) => line.search(CLOCK) >= 0);
  return lines.map((line) => (line === newest ? line : line.replace(CLOCK, ''))).join('，');
}

/** A time alone stands for the hour that begins then. */
export function hoursIn(words: string): Hours | undefined {
  const { time_start: start, time_end: end } = timesIn(newestClock(words));
  if (!start) return undefined;
  if (start.includes(':')) {
    const startMin = minutesIn(start);
    const isOpen = !end && /点半?(?:以|之)?后(?!天)/.test(words);
    return { startMin, endMin: isOpen ? 24 * 60 : end ? minutesIn(end) : startMin + 60 };
  }
  const [from, to] = PARTS_OF_DAY[start] ?? [0, 6];
  return { startMin: from * 60, endMin: to * 60 };
}

export const overlaps = (some: Hours, asked?: Hours) =>
  !asked || (some.startMin < asked.endMin && asked.startMin < some.endMin);

/** Who asks for help, or speaks of the store, does not ask for their own. */
export const asksForOwn = (words: string) => /我(?!们)/.test(words.replace(/[帮给替]我|告诉我/g, ''));

/** A phone number, else what the pattern captures: a name, or the start of a number. */
export const personIn = (words: string, pattern: RegExp) =>
  PHONE.exec(words)?.[0] ??
  pattern
    .exec(words)
    ?.slice(1)
    .find(Boolean)
    ?.replace(/会员|客资|客户|[….\s]/g, '') ??
  '';
