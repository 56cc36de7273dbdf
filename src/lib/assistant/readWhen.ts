// The hours of a search. Models fill them in wrong where the member's own words leave no doubt.

import { clockMinutes, hhmmToMin, localClock, localDay, minToHHMM } from '@/lib/format/time';
import type { Raw } from '@/lib/read/fields';

import { wishIn, type Wishes } from './memberWords';
import { inDigits } from './numerals';
import { refuse, wordsOf } from './readArgs';
import { hasOtherWeekdays, readDate } from './readDays';
import { normTime } from './resolvers';

const EARLY = /早|上午|凌晨/;
const LATE = /晚|下午|下班|放学/;

/** Morning or afternoon, where the words that stand around an hour speak of one only. */
function halfOfDay(around: string): string {
  const words = around.replace(/[早晚](?=[一1]?点|[于安])|最[早晚]|[早晚]上好/g, '');
  if (EARLY.test(words) === LATE.test(words)) return '';
  return EARLY.test(words) ? '早上' : '晚上';
}

/** Perhaps some messages ago. */
const halfSaid = (talk: string[]) => talk.map(halfOfDay).findLast(Boolean) ?? '';

/** "8", "8点" and "8点半" may be in the morning or in the evening. */
const EITHER_HALF = /^([1-9]|1[01])(点|$|\D?[以之]|前|后)/;

/** A model may write down as 08:00 what the member calls "今晚 8 点". */
const isSaidLate = (clock: string, said: string) =>
  clock < '12:00' &&
  new RegExp(`(晚|下午)[^早午，,。]{0,12}?(?<!\\d)${Number(clock.slice(0, 2))}点`).test(said);

/** Up to `past` the morning is over, or too early for a game. */
function readTime(value: unknown, around = '', talk: string[] = [], past = 6): string | undefined {
  const given = inDigits(wordsOf(value));
  const hour = parseInt(given, 10);
  const said = talk.at(-1) ?? '';
  // "怎么是早上8点 要6点下班以后"
  const clause =
    inDigits(said)
      .split(/[\s，,。！？]+/)
      .find((each) => each.includes(`${hour}点`)) ?? '';
  const half = EITHER_HALF.test(given)
    ? halfOfDay(around) || halfOfDay(clause) || halfSaid(talk) || (hour <= past ? '下午' : '')
    : '';
  if (EITHER_HALF.test(given) && !half) refuse(`「${given}」是早上还是晚上？要写成 24 小时制，如 19:00`);
  const clock = normTime(half + given);
  if (given && hhmmToMin(clock ?? '') === null) refuse(`时间「${given}」看不懂，要写成 24 小时制，如 19:00`);
  return clock && isSaidLate(clock, inDigits(said))
    ? `${Number(clock.slice(0, 2)) + 12}${clock.slice(2)}`
    : clock;
}

const PART_OF_DAY = /(?<!最)早上?(?!点)|上午|中午|下午|傍晚|(?<!最)晚上?(?!点)|下班|放学|白天/g;

const BEFORE = '(?:[之以]?前(?![面台]))?';

/** "晚上7点到9点" */
const HOUR_OF_PART = new RegExp(
  `(?<![到至])(早上?|上午|中午|下午|晚上?)\\d{1,2}(点半?|:\\d\\d)((到|-|至)(下午|晚上)?\\d{1,2}(点半?|:\\d\\d))?${BEFORE}`,
  'g',
);

/** "3点水平" is no time, and "打到6点" no beginning. */
const HOUR = new RegExp(`(?<![到至\\d])(?:\\d{1,2}点半?(?!水)|\\d{1,2}:\\d\\d)${BEFORE}`, 'g');

/** Who wants to play in the afternoon does not mean the evening. */
const PART_ENDS: Record<string, string> = {
  早: '12:00',
  早上: '12:00',
  上午: '12:00',
  中午: '14:00',
  下午: '18:00',
  白天: '18:00',
};

const CLOCK = /\d\s*[点:：]/;

/** What speaks of the time at all, if only to leave it open. */
export const SPEAKS_OF_TIME =
  /\d\s*[点:：]|[早晚](?![一1]?点)|[上中下]午|下班|放学|白天|全天|几点|时[间段候]|随便|都[行可]/;

/** "周六下午3点到5点" may all stand in the date. */
const hoursOfDate = (date: string) =>
  CLOCK.test(inDigits(date)) || date.search(PART_OF_DAY) >= 0
    ? date.replace(/\d{4}-\d+-\d+|(周|星期|礼拜)[一二三四五六日天]/g, '')
    : '';

/** "8点到10点" and "8-10点", the part of the day perhaps said apart from it. */
export const FROM_TO = /(\d{1,2})(?::(\d\d)|点(半?))?(?:到|-|至)(?:下午|晚上?)?(\d{1,2})(?::(\d\d)|点(半?))/g;

const hourIn = (words: string) => Number(/\d+/.exec(inDigits(words))?.[0]);

/** Of "10点" the first one after the game has begun. */
const laterThan = (begins: string | undefined, to: string) =>
  begins && EITHER_HALF.test(inDigits(to)) ? (hourIn(to) > hourIn(begins) ? '上午' : '下午') + to : to;

/** "早上8点下班" is no hour of "晚上", and "10点有会" none of "下午". */
function isWithin(clock: string, given: string): boolean {
  const [part = ''] = given.match(PART_OF_DAY) ?? [];
  const [from = ''] = clock.split(/到|-|至/);
  const begins = normTime(from.search(PART_OF_DAY) < 0 ? (halfOfDay(part) || part) + from : from) ?? '';
  const earliest = minToHHMM(clockMinutes(normTime(part) ?? '01:00') - 60);
  return from.includes(part.slice(0, 1)) || (earliest <= begins && begins < (PART_ENDS[part] ?? '24:00'));
}

/** Where nobody speaks of a half of the day, "10点" is in the morning, "3点" is not, and "8点" may be either. */
function halfOf(clock: string, words: string[]): string | undefined {
  if (!EITHER_HALF.test(clock) || halfSaid(words)) return '';
  return hourIn(clock) >= 10 ? '上午' : hourIn(clock) <= 6 ? '下午' : undefined;
}

/**
 * From when to when, where the call leaves it out or has only a part of the day: "今晚7点半", "到10点". `latest` is what was
 * last said of the length, which ends an earlier "到10点".
 */
export function clockSaid(args: Raw, wishes: Wishes, latest: Wishes): Raw {
  const given = wordsOf(args.time_start) || (args.time_end ? '' : hoursOfDate(wordsOf(args.date)));
  if (!args.date || args.time_end || hasOtherWeekdays(wishes)) return {};
  const [from = '', until = ''] = wishIn(latest, FROM_TO).split(/到|-|至/);
  const endOf = (begin: string) => (hourIn(begin) % 12 === hourIn(from) % 12 ? { time_end: until } : {});
  if (/\d/.test(inDigits(given))) return endOf(given);
  const clock = wishIn(wishes, HOUR_OF_PART) || wishIn(wishes, FROM_TO) || wishIn(wishes, HOUR);
  const [begin = ''] = clock.split(/到|-|至/);
  const [part = ''] = given.match(PART_OF_DAY) ?? [];
  const half = halfOf(begin, [...[args.talk].flat().map(wordsOf), given]);
  if (!clock || half === undefined || !isWithin(clock, given)) {
    return { time_start: given || wishIn(wishes, PART_OF_DAY) };
  }
  // "周六晚上，十点前得走"
  const ofDay = part || wishIn(wishes, PART_OF_DAY);
  if (ofDay && /前$/.test(begin)) return { time_start: ofDay, time_end: begin.replace(/[之以]?前$/, '') };
  const ofPart = EITHER_HALF.test(begin) ? halfOfDay(part) || part : '';
  return { time_start: (ofPart || half) + begin, ...endOf(begin) };
}

export function readWhen(args: Raw, now: Date) {
  const date = readDate(args.date, now);
  const talk = [args.talk].flat().map(wordsOf);
  const givenDate = wordsOf(args.date);
  const givenStart = wordsOf(args.time_start).replace(/^(现在|马上|立刻|即刻)$/, localClock(now));
  const givenEnd = wordsOf(args.time_end);
  const given = givenStart || (givenEnd ? '' : hoursOfDate(givenDate));
  const [begin = '', finish = givenEnd] = given.split(/\s*[-~～至到]\s*/);
  // "晚上9点前" is an end.
  const isEnd = !finish && /(?<!提)前$/.test(begin);
  const [from, to] = isEnd ? ['', begin.replace(/[之以]?前$/, '')] : [begin, finish];
  const around = [givenDate, given, from, to].join(' ');
  const [part = '', other] = CLOCK.test(inDigits(from)) ? [] : (from.match(PART_OF_DAY) ?? []);
  const past = date === localDay(now) ? Math.max(now.getHours(), 6) : 6;
  const begins = readTime(part || from, around, talk, past);
  // "打到半夜一点": no hall lets courts past midnight.
  const isNight = (begins ?? '') >= '18:00' && /^(0?[0-5]([:：点]|$)|凌晨|半夜)/.test(inDigits(to));
  const end = isNight
    ? '24:00'
    : readTime(laterThan(begins, to) || (other ? '' : PART_ENDS[part]), around, talk, past);
  const timeEnd = end === '00:00' ? '24:00' : end;
  // Of "早上" and "8点前" only the end is an hour.
  const timeStart = part && to && timeEnd && timeEnd <= (begins ?? '') ? undefined : begins;
  if (timeEnd && timeEnd <= (timeStart ?? '')) {
    refuse(`结束时间 ${timeEnd} 不比开始时间 ${timeStart} 晚，最晚填 24:00`);
  }
  if (date === localDay(now) && timeEnd && timeEnd <= localClock(now)) {
    refuse(`现在已经 ${localClock(now)}，今天 ${timeEnd} 之前的时间过去了`);
  }
  return { date, timeStart, timeEnd };
}

/** Several courts are wanted for one game: for the hours that were named, or else for one. */
export function gameLength({ timeStart, timeEnd }: ReturnType<typeof readWhen>): number {
  const named = timeStart && timeEnd ? clockMinutes(timeEnd) - clockMinutes(timeStart) : 60;
  return named > 120 ? 60 : named;
}

export function windowText(start = '', end = ''): string {
  if (start && end) return `${start}-${end}`;
  return start ? `${start} 以后` : end && `${end} 前结束`;
}
