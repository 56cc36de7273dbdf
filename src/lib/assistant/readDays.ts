// The days of a search. Models take "下周二" for tomorrow, and one day for several.

import {
  addDays,
  daysFrom,
  daysUntil,
  localDay,
  monthDayText,
  parseDay,
  weekdayText,
} from '@/lib/format/time';
import type { Raw } from '@/lib/read/fields';

import { refuse, wordsOf } from './readArgs';
import { resolveDate } from './resolvers';

const SATURDAY = 6;

/** "这周", "下周" and "哪天都行": from today or from Monday on, to Sunday. */
function weekIn(words: string, now: Date): string[] {
  const [, next] = /(下+)?个?(?:周|星期|礼拜)(?![一二三四五六日天末])/.exec(words) ?? [];
  const isAny =
    next !== undefined ||
    /[这本]个?(周|星期|礼拜)(?![一二三四五六日天末])|[这近]几天|哪天|随便|任意/.test(words);
  const daysLeft = 7 - ((now.getDay() + 6) % 7);
  const first = next ? daysLeft + 7 * (next.length - 1) : 0;
  return isAny ? daysFrom(addDays(now, first), next ? 7 : daysLeft).map(({ day }) => day) : [];
}

/** Today or later. */
export function readDate(value: unknown, now: Date, takesDays = false): string | undefined {
  const words = wordsOf(value);
  if (!words) return undefined;
  const [first] = takesDays ? weekIn(words, now) : [];
  if (first) return first;
  const [next] = words.includes('下') ? [...words.matchAll(NAMED_DAY)] : [];
  const isWeek = /下+个?(周|星期|礼拜)/.test(words);
  const date = (next ? dayNamed(next, now).day : isWeek ? '' : resolveDate(words, now)) ?? '';
  const day = parseDay(date) ?? refuse(`日期「${words}」看不懂，要写成 YYYY-MM-DD`);
  return daysUntil(day, now) < 0 ? refuse(`${date} 已经过去，今天是 ${localDay(now)}`) : date;
}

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

/** "今明" and "明后天" name two days, and "下周二或周四" two of the next week. */
const daysNamed = (words: string, now: Date) =>
  [
    ...words
      .replace('今明', '今天明天')
      .replace(/明后(两天|天)?/, '明天后天')
      .replace(
        /(下+个?(?:周|星期|礼拜))([一二三四五六日天](?:或者?|和|、|还是|跟))(?:周|星期|礼拜)/g,
        '$1$2$1',
      )
      .matchAll(NAMED_DAY),
  ].map((match) => dayNamed(match, now));

/** "周四呢", after they have spoken of next week. */
function isNextWeekMeant(day: Date, args: Raw, now: Date): boolean {
  const [earlier] = daysNamed([args.talk].flat().slice(0, -1).map(wordsOf).join(' '), now).slice(-1);
  const [said] = daysNamed(wordsOf(args.said), now);
  const isThisWeek = daysUntil(day, now) < 7 - ((now.getDay() + 6) % 7);
  return isThisWeek && /^下/.test(earlier?.words ?? '') && /^(周|星期|礼拜)/.test(said?.words ?? '');
}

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
  const week = weekIn(dayWords(args), now);
  if (week.length > 0) return week;
  if (meansWeekend(day, args, now)) {
    return day.getDay() === SATURDAY ? [date, localDay(addDays(day, 1))] : [date];
  }
  const named = daysNamed(dayWords(args), now).flatMap((each) =>
    each.isIt(day) || !each.day ? [] : each.day,
  );
  return [...new Set([date, ...named])];
}

/** Models take "下周二" for tomorrow, and one day for several. A day that is looked up too needs no reminder. */
export function dayText(days: string[], args: Raw, now: Date): string {
  const [date = ''] = days;
  const day = parseDay(date);
  if (!day) return '';
  const last = parseDay(days.at(-1) ?? '') ?? day;
  if (days.length > 3) return `${date} ${weekdayText(day)} 至 ${localDay(last)} ${weekdayText(last)}`;
  if (days.length > 1) return days.map((each) => `${each} ${weekdayText(parseDay(each) ?? day)}`).join('、');
  const looked = wordsOf(args.looked);
  const named = daysNamed(wordsOf(args.said), now);
  const [other] = named.some(({ isIt }) => isIt(day)) ? [] : named;
  const text = `${date} ${weekdayText(day)}`;
  const label = `${weekdayText(day)}（${monthDayText(day)}）`;
  if (other?.day) {
    return `${text}（⚠️ 这里是${label}的，不是用户说的「${other.words}」${other.day}，回复时必须说清楚${looked.includes(other.day) ? '' : '，或改好日期再查一次'}）`;
  }
  if (/每个?(周|星期|礼拜|天|晚)|长期/.test(wordsOf(args.said))) {
    return `${text}（⚠️ 这里只是${label}这一次的，以后每次都要另外报名或预订，回复时必须说清楚）`;
  }
  if (isNextWeekMeant(day, args, now)) {
    return `${text}（⚠️ 这里是本${label}的，用户前面说的是下周，回复时必须说清楚，或改好日期再查一次）`;
  }
  const sunday = localDay(addDays(day, 1));
  const more = meansWeekend(day, args, now)
    ? sunday
    : daysNamed(dayWords(args), now).find((each) => !each.isIt(day))?.day;
  if ((!more && !SEVERAL_DAYS.test(dayWords(args))) || looked.includes(more || sunday)) return text;
  const rest = more ? `${weekdayText(parseDay(more) ?? day)} ${more}` : '其余的日子';
  return `${text}（⚠️ 这里只是${label}的，回复时必须说清楚，或再查一次${rest}）`;
}
