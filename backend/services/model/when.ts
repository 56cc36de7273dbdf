// The days and the hours in somebody's words.

import {
  DAY as DAY_MS,
  dayOf,
  hhmm,
  isDay,
  momentOf,
  thisMonth,
  today,
  weekdayOf,
} from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';

/**
 * Has no `g` flag, so `test` keeps no position between calls and `replace` removes only the first
 * day.
 */
export const DAY =
  /\d{4}-\d{2}-\d{2}|(?:\d{1,2}月)?\d{1,2}[号日](?![场馆])|元旦|五一|国庆|今[天晚早]|明[天晚早]|大?后天|(?:下个?)?(?:周末|(?:周|星期|礼拜)[一二三四五六日天])/;
/**
 * The groups are the hour, the minutes after a colon and the half: 七点半 gives 七, nothing, 半.
 * Because of the `g` flag it should be used with `search`, `replace` or `matchAll`; `test` would
 * continue from where it last stopped.
 */
export const CLOCK = /(\d{1,2}|二?十[一二三四五六七八九]?|[一二两三四五六七八九])(?:[:：](\d{2})|点(半)?)/g;

/** "远一点" is no hour. */
const SOMEWHAT = /[远近贵宜大小快慢好多少早晚]一点(?!半)/g;
/** "再晚一个小时", but not "晚上一个小时". */
const MOVES = /(?<![今明])[早晚](?!上)|提前|推迟/;
const DURATION = /([半一二两三四1-4])(个半|个)?(?:小时|钟头)/;

/** Also what a name that holds the part stands for. */
const PARTS_OF_DAY: Record<string, { time_start: string; time_end: string }> = {
  凌晨: { time_start: '00:00', time_end: '06:00' },
  早: { time_start: '06:00', time_end: '12:00' },
  上午: { time_start: '06:00', time_end: '12:00' },
  中午: { time_start: '11:00', time_end: '14:00' },
  下午: { time_start: '12:00', time_end: '18:00' },
  傍晚: { time_start: '17:00', time_end: '19:00' },
  晚: { time_start: '18:00', time_end: '24:00' },
};
const PART_OF_DAY = new RegExp(Object.keys(PARTS_OF_DAY).join('|'));
const DIGITS = '一二三四五六七八九';
/** Nobody who says "三点" means the night. */
const FIRST_MORNING_HOUR = 6;

/**
 * Both ends are included, and a single day stands in both.
 */
export interface Days {
  dateStart: string;
  dateEnd: string;
}

/** "3号场" is a court and no date. */
const COURT_NUMBER = /\d+\s*号场|球\s*\d+\s*号/g;

/** "十二月三十号" and "三天后", but not "周六日" */
const NUMERAL = /(?<![周期拜十])[一二三四五六七八九十]+(?=[月号日]|天[后内])/g;

const HOLIDAYS: Record<string, string> = { 元旦: '01-01', 五一: '05-01', 国庆: '10-01' };
/**
 * The distance from 今 is the offset in days: 前天 is 0 - 2 = -2 and 大后天 is 5 - 2 = 3. The order is
 * therefore fixed.
 */
const NEAR_DAYS = ['前天', '昨', '今', '明', '后天', '大后天'];
const WEEKDAYS = '一二三四五六日';
const SHIFTS: Record<string, number> = { 上: -1, 下: 1 };

export const daysFrom = (dateStart: string, dateEnd = dateStart): Days => ({ dateStart, dateEnd });

/**
 * `weekday` counts from Monday as 0, whereas `weekdayOf` has Sunday as 0, hence the + 6. On a
 * Wednesday, 下周六 is 7 + 5 - 2 = 10 days ahead.
 */
const inWeek = (which: string, weekday: number) =>
  today(7 * (SHIFTS[which] ?? 0) + weekday - ((weekdayOf(today()) + 6) % 7));

/** The nearest day that fits, today included. `way` is 1 towards the future and -1 towards the past. */
const nearest = (way: number, fits: (day: string) => boolean) =>
  daysFrom(
    Array.from({ length: 366 }, (_, count) => today(way * count)).find(fits) ?? refuse('没有这个日期'),
  );

/**
 * A negative `ago` lies in the future. The end is the day before the next month's first, so no
 * month lengths are needed: 1月 said in December arrives as -1 and gives January 1 to 31 of the
 * next year.
 */
const monthFrom = (ago: number) =>
  daysFrom(`${thisMonth(-ago)}-01`, dayOf(momentOf(`${thisMonth(1 - ago)}-01`) - DAY_MS));

type Reading = [pattern: RegExp, read: (found: string[], way: number) => Days];

/**
 * The order counts where two patterns match at the same place, since the earlier row then wins.
 * 下周六 also fits the row for a whole week, and 12月30号 the one for a whole month, so the narrower
 * reading has to stand first.
 */
const READINGS: Reading[] = [
  // Refused, because a part of these words alone would name another day.
  [/下下|上上|大前天|月[初中底]|去年|季度|半年|\d+\/\d+/, () => refuse('没听懂是哪一天，请说几月几号')],
  [/\d{4}-\d\d-\d\d/, ([day = '']) => (isDay(day) ? daysFrom(day) : refuse('没有这个日期'))],
  [
    /(?:(\d{1,2})月)?(\d{1,2})[号日](?!线)/,
    ([, month, date = ''], way) =>
      nearest(way, (day) => day.endsWith(`${month?.padStart(2, '0') ?? ''}-${date.padStart(2, '0')}`)),
  ],
  [/元旦|五一|国庆/, ([name = ''], way) => nearest(way, (day) => day.endsWith(HOLIDAYS[name] ?? ''))],
  [
    /大?后天|前天|[昨今明](?=[天日晚早])/,
    ([word = '']) => daysFrom(today(NEAR_DAYS.indexOf(word) - NEAR_DAYS.indexOf('今'))),
  ],
  [
    /([上下本这]?)个?(?:周|星期|礼拜)([一二三四五六日天])/,
    ([, which = '', name = ''], way) => {
      const weekday = WEEKDAYS.indexOf(name.replace('天', '日'));
      // With a prefix the day is sought in that calendar week, without one it is the nearest in
      // the direction asked. On Wednesday 2026-12-30, 周六 is January 2 and 下周六 January 9.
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
  // Numerals become digits first, so that 三号场 is recognised as a court number and removed. Spaces
  // go last, except between two digits, which would otherwise run together into another number.
  const plain = words
    .replace(NUMERAL, (sign) => String(numberOf(sign)))
    .replace(COURT_NUMBER, '')
    .replace(/(?<!\d)\s+|\s+(?!\d)/g, '');
  const [first] = READINGS.flatMap(([pattern, read]) => {
    const found = pattern.exec(plain);
    return found ? { found, read } : [];
  }).toSorted((a, b) => a.found.index - b.found.index);
  // Only the reading that stands first in the words is carried out, so a refusal belonging to a
  // later one is not raised.
  return first?.read(first.found, looking === 'ahead' ? 1 : -1);
}

function numberOf(sign: string): number {
  // The check for an empty word is needed because `indexOf('')` is 0: 二十 would otherwise become
  // 21.
  const digit = (word = '') => (word ? DIGITS.indexOf(word.replace('两', '二')) + 1 : 0);
  const [tens, ones] = sign.split('十');
  // 十五 splits into an empty part and 五, and the missing tens count as one: 10 + 5.
  return Number(sign) || (ones === undefined ? digit(tens) : (digit(tens) || 1) * 10 + digit(ones));
}

/** "一小时多少钱" asks for no hours. */
export const hoursLongIn = (words: string) => {
  // Zero means that no length was said, and callers test for that. 一个半小时 gives 1 + 0.5.
  const [, count = '', half] = (!/[钱价]/.test(words) && DURATION.exec(words)) || [];
  return count === '半' ? 0.5 : numberOf(count) + (half === '个半' ? 0.5 : 0);
};

/** None beyond midnight. */
function shifted(clock: unknown, hours: number): string | undefined {
  const [, hour, minute] = /^(\d+):(\d+)$/.exec(String(clock)) ?? [];
  // A clock that is missing or unreadable makes this NaN, which fails both comparisons below and
  // so yields undefined.
  const minutes = (Number(hour) + hours) * 60 + Number(minute);
  return minutes >= 0 && minutes <= 24 * 60 ? hhmm(minutes) : undefined;
}

/** The hours in the words, or what they make of the `earlier` ones: a bare hour stays in the same half of the day. */
export function timesIn(
  words: string,
  earlier: Record<string, unknown> = {},
): { time_start?: string; time_end?: string } {
  const { time_start: earlierStart, time_end: earlierEnd } = earlier;
  // Taken from the full words, because removing the day from 明晚八点 also removes the 晚 that makes it
  // 20:00.
  const part = PART_OF_DAY.exec(words)?.[0];
  const isLate = /下午|晚|^(1[3-9]|2\d):/.test(part ?? String(earlierStart));
  // 8-10点 becomes 8点到10点, so that both hours are found. The space before 点 has to go first, since
  // that rule looks for digits directly followed by 点.
  const said = words
    .replace(DAY, '')
    .replace(SOMEWHAT, '')
    .replace(/\s+(?=点)/g, '')
    .replace(/(?<![:：\d])(\d+)\s*[-~到至]\s*(?=\d+点)/, '$1点到');
  const [start, end] = [...said.matchAll(CLOCK)].map(([, sign = '', minutes, half]) => {
    const hour = numberOf(sign);
    // "晚上十二点" is midnight.
    const isAfterNoon =
      hour < 12 ? isLate || (hour < FIRST_MORNING_HOUR && part !== '凌晨') : part === '晚' && hour === 12;
    return hhmm((isAfterNoon ? hour + 12 : hour) * 60 + (half ? 30 : Number(minutes ?? 0)));
  });
  const hoursLong = hoursLongIn(words);
  // 到十点 after a start at 20:00 sets only the end, 22:00. The next branch would take it for a new
  // start.
  if (start && earlierStart && /^[那就]?[打玩]?到/.test(words)) return { time_end: start };
  if (start) {
    // A spoken end goes before a length. 晚7点 with 三个小时 gives 19:00 to 22:00.
    return { time_start: start, time_end: end ?? (hoursLong ? shifted(start, hoursLong) : undefined) };
  }

  const endsAt = hoursLong ? shifted(earlierStart, hoursLong) : undefined;
  // 再晚一个小时 moves 19:00 to 21:00 on to 20:00 to 22:00. This has to come before the part of the day
  // is used, as the 晚 in it would otherwise mean the whole evening.
  if (endsAt && MOVES.test(words)) {
    const by = /早|提前/.test(words) ? -hoursLong : hoursLong;
    return { time_start: shifted(earlierStart, by), time_end: shifted(earlierEnd, by) };
  }
  if (endsAt) return { time_end: endsAt };

  const [, earlierHour] = /^0(\d):/.exec(String(earlierStart)) ?? [];
  // 八点 was taken as 08:00; a later 晚上的 corrects it to 20:00 instead of widening it to the whole
  // evening.
  if (part && isLate && earlierHour) return { time_start: `${Number(earlierHour) + 12}:00` };
  // This hands out the table's own object, so callers must copy it rather than change it.
  return PARTS_OF_DAY[part ?? ''] ?? {};
}
