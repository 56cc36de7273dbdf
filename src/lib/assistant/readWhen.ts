// The day and the hours of a search. Models fill them in wrong where the member's own words leave no doubt.

import {
  addDays,
  clockMinutes,
  daysUntil,
  hhmmToMin,
  localClock,
  localDay,
  monthDayText,
  parseDay,
  weekdayText,
} from '@/lib/format/time';
import type { Raw } from '@/lib/read/fields';

import { inDigits } from './numerals';
import { refuse, wordsOf } from './readArgs';
import { normTime, resolveDate } from './resolvers';

/** Today or later. */
export function readDate(value: unknown, now: Date): string | undefined {
  const words = wordsOf(value);
  if (!words) return undefined;
  const [next] = words.includes('下') ? [...words.matchAll(NAMED_DAY)] : [];
  const isWeek = /下+个?(周|星期|礼拜)/.test(words);
  const date = (next ? dayNamed(next, now).day : isWeek ? '' : resolveDate(words, now)) ?? '';
  const day = parseDay(date) ?? refuse(`日期「${words}」看不懂，要写成 YYYY-MM-DD`);
  return daysUntil(day, now) < 0 ? refuse(`${date} 已经过去，今天是 ${localDay(now)}`) : date;
}

const EARLY = /早|上午|凌晨/;
const LATE = /晚|下午/;

/** Morning or afternoon, where the words that stand around an hour speak of one only. */
function halfOfDay(around: string): string {
  const words = around.replace(/[早晚](?=[点于安])|最[早晚]|[早晚]上好/g, '');
  if (EARLY.test(words) === LATE.test(words)) return '';
  return EARLY.test(words) ? '早上' : '晚上';
}

/** "8", "8点" and "8点半" may be in the morning or in the evening. */
const EITHER_HALF = /^([1-9]|1[01])(点|$|\D?[以之]|前|后)/;

/** A model may write down as 08:00 what the member calls "今晚 8 点". */
const isSaidLate = (clock: string, said: string) =>
  clock < '12:00' &&
  new RegExp(`(晚|下午)[^早午，,。]{0,12}?(?<!\\d)${Number(clock.slice(0, 2))}点`).test(said);

export function readTime(value: unknown, around = '', said = ''): string | undefined {
  const given = inDigits(wordsOf(value));
  const half = EITHER_HALF.test(given) ? halfOfDay(around) || halfOfDay(said) : '';
  if (EITHER_HALF.test(given) && !half) refuse(`「${given}」是早上还是晚上？要写成 24 小时制，如 19:00`);
  const clock = normTime(half + given);
  if (given && hhmmToMin(clock ?? '') === null) refuse(`时间「${given}」看不懂，要写成 24 小时制，如 19:00`);
  return clock && isSaidLate(clock, inDigits(said))
    ? `${Number(clock.slice(0, 2)) + 12}${clock.slice(2)}`
    : clock;
}

const SATURDAY = 6;

const PART_OF_DAY = /早上?(?!点)|上午|中午|下午|傍晚|晚上?(?!点)/g;

/** Who wants to play in the afternoon does not mean the evening. */
const PART_ENDS: Record<string, string> = { 早: '12:00', 上: '12:00', 中: '14:00', 下: '18:00' };

/** What a model leaves out: "周六下午". "下午刚打完" and "明天上午有事" do not say when to play. */
function partSaid(said: string): string {
  const parts = said.match(
    /((?<=[天日号末一二三四五六])(早上|上午|中午|下午|傍晚)|晚上|(?<=[今明后])[早晚])(?!.{0,2}[好不没]|.?有事|.?上[班课]|或|和|还是)/g,
  );
  return new Set(parts).size === 1 ? (parts?.[0] ?? '') : '';
}

const CLOCK = /\d\s*[点:：]/;

/** "周六下午3点到5点" may all stand in the date. */
const hoursIn = (date: string) =>
  CLOCK.test(inDigits(date)) || date.search(PART_OF_DAY) >= 0 ? date.replace(/\d{4}-\d+-\d+/, '') : '';

/** The searches take one day. */
const SEVERAL_DAYS = /周末|週末|weekend|[两几]天|今明|明后|[和或、到至~]|[周期拜].+[周期拜]|六[日天]/i;

const NAMED_DAY =
  /大后天|后天|[明今][天晚早日]|(下+)?个?(?:周|星期|礼拜)([一二三四五六日天])|\d{1,2}[日号](?![场线楼门])/g;

/** "下周二" is that of the calendar's next week. Without the 下 it may be any Tuesday. */
function dayNamed([words, next = '', weekday = '']: RegExpExecArray, now: Date) {
  const index = Math.min('一二三四五六日天'.indexOf(weekday), 6);
  const monday = addDays(now, -((now.getDay() + 6) % 7));
  const day = next ? localDay(addDays(monday, index + 7 * next.length)) : (resolveDate(words, now) ?? '');
  const isIt = (date: Date) =>
    weekday && !next ? (date.getDay() + 6) % 7 === index : localDay(date) === day;
  return { words, day, isIt };
}

/** "今明" and "明后天" name two days. */
const daysNamed = (words: string, now: Date) =>
  [
    ...words
      .replace('今明', '今天明天')
      .replace(/明后(两天|天)?/, '明天后天')
      .matchAll(NAMED_DAY),
  ].map((match) => dayNamed(match, now));

/** What stands in the date, without its hours. */
const dayWords = (args: Raw) => wordsOf(args.date).replace(/[\d点半:：]\s*[-~至到].*/, '');

const isWeekend = (words: string) => /周末|週末|weekend/i.test(words);

const meansWeekend = (date: Date, args: Raw, now: Date) =>
  isWeekend(dayWords(args)) ||
  (isWeekend(wordsOf(args.said)) &&
    date.getDay() === SATURDAY &&
    daysNamed(wordsOf(args.said), now).length === 0);

/** "周末" and "周六或周日" are searched day by day where a list may have several. */
export function daysMeant(date: string, args: Raw, now: Date): string[] {
  const day = parseDay(date);
  if (!day || !args.takesDays) return [date];
  if (meansWeekend(day, args, now)) {
    return day.getDay() === SATURDAY ? [date, localDay(addDays(day, 1))] : [date];
  }
  const said = wordsOf(args.said);
  const words = dayWords(args) + (/都(行|可以|好|成|有空|没问题)|或者?|要么/.test(said) ? said : '');
  const named = daysNamed(words, now).flatMap((each) => (each.isIt(day) || !each.day ? [] : each.day));
  return [...new Set([date, ...named])];
}

/** Models take "下周二" for tomorrow, and one day for several. A day that is looked up too needs no reminder. */
export function dayText(days: string[], args: Raw, now: Date): string {
  const [date = ''] = days;
  const day = parseDay(date);
  if (!day) return '';
  if (days.length > 1) return days.map((each) => `${each} ${weekdayText(parseDay(each) ?? day)}`).join('、');
  const looked = wordsOf(args.looked);
  const named = daysNamed(wordsOf(args.said), now);
  const [other] = named.some(({ isIt }) => isIt(day)) ? [] : named;
  const text = `${date} ${weekdayText(day)}`;
  const label = `${weekdayText(day)}（${monthDayText(day)}）`;
  if (other?.day) {
    return `${text}（⚠️ 这里是${label}的，不是用户说的「${other.words}」${other.day}，回复时必须说清楚${looked.includes(other.day) ? '' : '，或改好日期再查一次'}）`;
  }
  const isHalf = meansWeekend(day, args, now);
  const next = localDay(addDays(day, 1));
  if ((!isHalf && !SEVERAL_DAYS.test(dayWords(args))) || looked.includes(next)) return text;
  return `${text}（⚠️ 这里只是${label}的，回复时必须说清楚，或再查一次${isHalf ? `周日 ${next}` : '其余的日子'}）`;
}

export function readWhen(args: Raw, now: Date) {
  const date = readDate(args.date, now);
  const said = wordsOf(args.said);
  const givenDate = wordsOf(args.date);
  const givenStart = wordsOf(args.time_start);
  const givenEnd = wordsOf(args.time_end);
  const hours = givenStart || givenEnd ? givenStart : hoursIn(givenDate) || (date ? partSaid(said) : '');
  const [from = '', to = givenEnd] = hours.split(/\s*[-~～至到]\s*/);
  const around = [givenDate, from, to].join(' ');
  const [part = '', other] = CLOCK.test(inDigits(from)) ? [] : (from.match(PART_OF_DAY) ?? []);
  const timeStart = readTime(part || from, around, said);
  // "打到半夜一点": no hall lets courts past midnight.
  const isNight = (timeStart ?? '') >= '18:00' && /^(0?[0-5]([:：点]|$)|凌晨|半夜)/.test(inDigits(to));
  // "中午12点到1点"
  const isPastNoon = timeStart?.startsWith('12') && EITHER_HALF.test(inDigits(to));
  const end = isNight
    ? '24:00'
    : readTime((isPastNoon ? '下午' : '') + to || (other ? '' : PART_ENDS[part.charAt(0)]), around, said);
  const timeEnd = end === '00:00' ? '24:00' : end;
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
