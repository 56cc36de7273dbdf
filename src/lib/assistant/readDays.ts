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

import { wishesIn, type Wishes } from './memberWords';
import { refuse, wordsOf } from './readArgs';
import { resolveDate } from './resolvers';

const SATURDAY = 6;

const isWeekend = (words: string) => /周末|週末|weekend/i.test(words);

const NAMED_DAY =
  /大后天|后天|[明今][天晚早日]|(下+|这|本)?个?(?:周|星期|礼拜)([一二三四五六日天])(?![次节回趟])|\d{4}-\d{2}-\d{2}|(?:\d{1,2}月)?\d{1,2}[日号](?![场线楼门馆店]|[那这](?!天)|卡片|教练)/g;

const DAY_OR_WEEKEND = new RegExp(`周末|${NAMED_DAY.source}`, 'g');
const DAYS = new RegExp(
  `下*(?:周|星期|礼拜)[一二三四五六日天]{2,}(?!点|小时|个)|明后[两2]?天|元旦|(?:${DAY_OR_WEEKEND.source})(?:[以之]后|[到至](?:${DAY_OR_WEEKEND.source}))?`,
  'g',
);

/** "下周二" is that of the calendar's next week. Without the 下 it may be any Tuesday. */
function dayNamed([words, which = '', weekday = '']: RegExpExecArray, now: Date) {
  const index = Math.min('一二三四五六日天'.indexOf(weekday), 6);
  const monday = addDays(now, -((now.getDay() + 6) % 7));
  const weeksOn = which.startsWith('下') ? which.length : 0;
  const day = which ? localDay(addDays(monday, index + 7 * weeksOn)) : (resolveDate(words, now) ?? '');
  const isAny = weekday !== '' && which === '';
  const isIt = (date: Date) => (isAny ? (date.getDay() + 6) % 7 === index : localDay(date) === day);
  return { words, day, isIt };
}

/** Of "还差4片 3 4号" the number is a court's. */
export const withoutCourts = (said: string) =>
  /号场|[片块]场?/.test(said) ? said.replace(/\d+号/g, '') : said;

/** "今明" and "周一三五" name several days, and "下周二或周四" two of the next week. */
const daysNamed = (words: string, now: Date) =>
  [
    ...words
      .replace(/(下*)(周|星期|礼拜)([一二三四五六日天]{2,})(?!点|小时|个)/g, (_, next, week, days) =>
        [...days].map((day) => next + week + day).join('、'),
      )
      .replace(/(月\d{1,2})(?=到|至|-)/g, '$1日')
      .replace('今明', '今天明天')
      .replace(/明后(两天|天)?/, '明天后天')
      .replace(
        /(下+个?(?:周|星期|礼拜))([一二三四五六日天](?:或者?|和|、|还是|跟))(?:周|星期|礼拜)/g,
        '$1$2$1',
      )
      .matchAll(NAMED_DAY),
  ].map((match) => dayNamed(match, now));

/** "这周", "下周" and "哪天都行": from today or from Monday on. */
function weekIn(words: string, now: Date): string[] {
  const [, next] = /(下+)个?(?:周|星期|礼拜)(?![一二三四五六日天末])/.exec(words) ?? [];
  const isThis = /[这本]个?(周|星期|礼拜)(?![一二三四五六日天末])|[这近]几天|哪天|随便|任意/.test(words);
  const isWorkday = words.includes('工作日');
  const daysLeft = 7 - ((now.getDay() + 6) % 7);
  const first = next ? daysLeft + 7 * (next.length - 1) : 0;
  if (!next && !isThis && !isWorkday) return [];
  return daysFrom(addDays(now, first), next || isWorkday ? 7 : daysLeft)
    .filter(({ date }) => !isWorkday || date.getDay() % 6 !== 0)
    .map(({ day }) => day);
}

/** "周二到周四" */
function rangeIn(words: string, now: Date): string[] {
  const dayOn = (part: string, from: Date) => {
    const [named] = daysNamed(part, now);
    const next = named && daysFrom(from, 7).find(({ date }) => named.isIt(date));
    return parseDay(next?.day ?? named?.day ?? resolveDate(part, now) ?? '');
  };
  const [from = '', to] = words.split(/到|至|~|～/);
  const first = to ? dayOn(from, now) : null;
  const last = first && dayOn(to ?? '', first);
  return first && last ? daysFrom(first, Math.min(daysUntil(last, first) + 1, 14)).map(({ day }) => day) : [];
}

/** Whatever excludes days or has no beginning is not guessed at. */
const UNSURE = /不要|除|别|[以之]前/;

/** "下周三以后" */
const AND_LATER = /(?<=[一二三四五六日天末号月\d])([以之]后|起|开始)/;

/** All days that the words of a call name. */
function daysIn(given: string, now: Date): string[] {
  // Without the hours of "周六下午3点到5点".
  const words = given.replace(/((?<!周|星期|礼拜)[\d一二两三四五六七八九十]{1,3}点|\d{1,2}[:：]\d).*/, '');
  const [saturday = ''] = isWeekend(words)
    ? [words.includes('下') ? daysNamed('下周六', now)[0]?.day : resolveDate(words, now)]
    : [];
  const day = parseDay(saturday);
  if (UNSURE.test(words)) return [];
  if (day) return [saturday, localDay(addDays(day, 1))];
  const holiday = /假|[三3几]天/.test(words) ? parseDay(resolveDate(words, now) ?? '') : null;
  const [first] = AND_LATER.test(words) ? daysNamed(words, now) : [];
  const several = [
    first ? daysFrom(parseDay(first.day) ?? now, 14).map((each) => each.day) : [],
    weekIn(words, now),
    // "元旦假期"
    holiday ? daysFrom(holiday, 3).map((each) => each.day) : [],
    rangeIn(words, now),
    daysNamed(words, now).map((named) => named.day),
  ];
  return several.find(({ length }) => length > 0)?.sort() ?? [resolveDate(words, now) ?? ''];
}

/** "哪天都行" ends what was wished for. */
export const SPEAKS_OF_DAY = new RegExp(`${DAY_OR_WEEKEND.source}|元旦|哪天|[什啥]么?时候|随时|随便|改天`);

/** "工作日只有晚上，周末都可以": an hour is only for some of the days. */
export const hasOtherWeekdays = ({ wished, open }: Wishes) =>
  /工作日|平[时日]|周中/.test(wished + open) && /周末|[周期拜][六日天]/.test(wished + open);

/** "后天飞上海 第二天打球" */
const NEXT_DAY = /第[二2]天|次日|隔天/;

/** The days that the member names. Of "周六的改到周日" only the last. */
export function dayWished(wishes: Wishes): string {
  const days =
    hasOtherWeekdays(wishes) || NEXT_DAY.test(wishes.wished) ? [] : (wishes.wished.match(DAYS) ?? []);
  const isOpen = wishes.open.search(DAYS) >= 0;
  // "下周有课吗 周三下午"
  const isNext = /下个?(周|星期|礼拜)(?![一二三四五六日天末])/.test(wishes.wished);
  const meant = days.map((day) => (isNext && /^(周|星期|礼拜)/.test(day) ? `下${day}` : day));
  return isOpen ? '' : [...new Set(/[改换挪调]/.test(wishes.wished) ? meant.slice(-1) : meant)].join('、');
}

/** Today or later. */
export function readDate(value: unknown, now: Date): string | undefined {
  const words = wordsOf(value);
  if (!words) return undefined;
  const [date = ''] = daysIn(words, now);
  const day = parseDay(date) ?? refuse(`日期「${words}」看不懂，要写成 YYYY-MM-DD`);
  return daysUntil(day, now) < 0 ? refuse(`${date} 已经过去，今天是 ${localDay(now)}`) : date;
}

/** Those of the call, and the Sunday of a weekend for which it has only the Saturday. */
function daysWanted(date: string, args: Raw, now: Date): string[] {
  const days = daysIn(wordsOf(args.date), now);
  const said = wordsOf(args.said);
  const isSaturday = parseDay(date)?.getDay() === SATURDAY;
  return days.length === 1 && isSaturday && isWeekend(said) && daysNamed(said, now).length === 0
    ? daysIn('周末', parseDay(date) ?? now)
    : days;
}

/** The days on which a search looks: all of them, where it takes several. */
export const daysMeant = (date: string, args: Raw, now: Date) =>
  date && args.takesDays ? [...new Set(daysWanted(date, args, now))] : [date];

/** "周三不行" and "除了周三" */
export function isDayRefused(said: string, day: string, now: Date): boolean {
  const date = parseDay(day);
  return (
    date !== null &&
    daysNamed(said, now).some(
      ({ words, isIt }) =>
        isIt(date) &&
        new RegExp(`(除了|不要|除去)${words}|${words}.{0,2}(不行|没空|有事|除外|不去|去不|加班|上班)`).test(
          said,
        ),
    )
  );
}

/** "周四呢", after they have spoken of next week. */
function isNextWeekMeant(day: Date, args: Raw, now: Date): boolean {
  const [earlier] = daysNamed([args.talk].flat().slice(0, -1).map(wordsOf).join(' '), now).slice(-1);
  const [said] = daysNamed(wordsOf(args.said), now);
  const isThisWeek = daysUntil(day, now) < 7 - ((now.getDay() + 6) % 7);
  return isThisWeek && /^下/.test(earlier?.words ?? '') && /^(周|星期|礼拜)/.test(said?.words ?? '');
}

const dated = (day: string) => `${weekdayText(parseDay(day) ?? new Date(day))} ${day}`;

/** Models take "下周二" for tomorrow, and one day for several. A day that is looked up too needs no reminder. */
export function dayText(days: string[], args: Raw, now: Date): string {
  const [date = ''] = days;
  const day = parseDay(date);
  if (!day) return '';
  const texts = days.map((each) => `${each} ${weekdayText(parseDay(each) ?? day)}`);
  if (days.length > 1) return days.length > 3 ? `${texts[0]} 至 ${texts.at(-1)}` : texts.join('、');
  const looked = wordsOf(args.looked);
  const said = wordsOf(args.said);
  const { wished, open } = wishesIn(withoutCourts(said));
  const named = daysNamed(`${wished} ${open}`, now);
  const isLater = AND_LATER.test(said) && named.some((each) => each.day < date);
  // "那下午 或者周日", after they have spoken of Saturday.
  const earlier = said.includes('或') ? daysNamed([args.talk].flat().map(wordsOf).join(' '), now) : [];
  const isNamed = [...named, ...earlier].some(
    ({ isIt }) => isIt(day) || (NEXT_DAY.test(said) && isIt(addDays(day, -1))),
  );
  const [other] = isLater || isNamed ? [] : named;
  const [text] = texts;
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
  const rest = daysWanted(date, args, now).filter((each) => each !== date && !looked.includes(each));
  return rest.length > 0
    ? `${text}（⚠️ 这里只是${label}的，回复时必须说清楚，或再查一次${rest.slice(0, 2).map(dated).join('、')}）`
    : `${text}`;
}
