// What the model asks a tool to look for. An argument that cannot be read fails the call, so that the model puts it
// right: a search without it would find something else, and pass for the answer.

import { toCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import {
  addDays,
  clockMinutes,
  daysUntil,
  hhmmToMin,
  localClock,
  localDay,
  parseDay,
  weekdayText,
} from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { CITIES, shortCityName } from '@/lib/location/cities';
import { text, type Raw } from '@/lib/read/fields';
import { sportName, SPORTS } from '@/lib/sports/catalogue';

import { geocodePlace } from './placeApi';
import { normTime, resolveCity, resolveDate, resolveSport } from './resolvers';

export type Search = Awaited<ReturnType<typeof readSearch>>;

/** A text or a number; of a list, all its entries. */
export const wordsOf = (value: unknown) =>
  [value]
    .flat()
    .map((entry) => text(entry))
    .join(' ')
    .trim();

function refuse(reason: string): never {
  throw new Error(`${reason}。这次没有查询，请改好参数再调用，或先问清用户。`);
}

export function readSport(value: unknown): number | undefined {
  const words = wordsOf(value);
  const names = SPORTS.map(({ name }) => name).join('、');
  return words
    ? (resolveSport(words) ?? refuse(`没有「${words}」这个运动项目，sport 只能填：${names}`))
    : undefined;
}

/** 0 when nothing is said, or anything will do. */
function readNumber(value: unknown, what: string): number {
  const words = wordsOf(value).replace('不限', '');
  const [number] =
    /\d+(\.\d+)?/.exec(words) ?? (words ? refuse(`${what}「${words}」看不懂，只填数字`) : ['0']);
  return Number(number);
}

/** "男" or "女", or nothing where both will do. */
export function readGender(value: unknown): string {
  const words = wordsOf(value);
  if (!words || /不限|都|男.*女|女.*男/.test(words)) return '';
  return (
    /[男女]/.exec(words)?.[0] ?? refuse(`教练性别「${words}」看不懂，只能填「男」或「女」，都可以就不填`)
  );
}

/** Today or later. */
export function readDate(value: unknown, now: Date): string | undefined {
  const words = wordsOf(value);
  if (!words) return undefined;
  // "下周六" is the coming Saturday to some, and the one after it to others.
  const date = /下+个?(周|星期|礼拜)/.test(words) ? '' : (resolveDate(words, now) ?? '');
  const day = parseDay(date) ?? refuse(`日期「${words}」看不懂，要写成 YYYY-MM-DD`);
  return daysUntil(day, now) < 0 ? refuse(`${date} 已经过去，今天是 ${localDay(now)}`) : date;
}

const NUMERALS = '零一二三四五六七八九十';

/** "七点半" and "十二点" in digits. */
const inDigits = (words: string) =>
  words.replace(/(十?)([一二两三四五六七八九]?)(?=点)/g, (all, ten: string, one: string) =>
    all ? String((ten ? 10 : 0) + Math.max(NUMERALS.indexOf(one.replace('两', '二') || '零'), 0)) : '',
  );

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

const EVENING = '18:00';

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

/** Models take "下周二" for tomorrow, and one day for a whole weekend. */
function dayText(date: string, words: string, said: string, now: Date): string {
  const day = parseDay(date);
  if (!day) return '';
  const named = [...said.matchAll(NAMED_DAY)].map((match) => dayNamed(match, now));
  const [other] = named.some(({ isIt }) => isIt(day)) ? [] : named;
  const text = `${date} ${weekdayText(day)}`;
  if (other?.day) {
    return `${text}（⚠️ 这里是 ${text} 的，不是用户说的「${other.words}」${other.day}，回复时必须说清楚，或改好日期再查一次）`;
  }
  const isWeekend = /周末|weekend/i.test(said) && named.length === 0 && day.getDay() === SATURDAY;
  if (!isWeekend && !SEVERAL_DAYS.test(words)) return text;
  const rest = isWeekend || /末|weekend/i.test(words) ? `周日 ${localDay(addDays(day, 1))}` : '其余的日子';
  return `${text}（⚠️ 这里只是 ${text} 的，回复时必须说清楚，或再查一次${rest}）`;
}

function readWhen(args: Raw, now: Date) {
  const date = readDate(args.date, now);
  const said = wordsOf(args.said);
  const [from = '', to = wordsOf(args.time_end)] = wordsOf(args.time_start).split(/\s*[-~～至到]\s*/);
  const around = [wordsOf(args.date), from, to].join(' ');
  // "今晚" is no day alone.
  const isEvening = !from && !to && (/晚/.test(around) || /[今明后]晚|晚上(?!好)/.test(said));
  const timeStart = isEvening && halfOfDay(around + said) ? EVENING : readTime(from, around, said);
  const end = readTime(to, around, said);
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
function gameLength({ timeStart, timeEnd }: ReturnType<typeof readWhen>): number {
  const named = timeStart && timeEnd ? clockMinutes(timeEnd) - clockMinutes(timeStart) : 60;
  return named > 120 ? 60 : named;
}

function hoursText(start = '', end = ''): string {
  if (start && end) return `${start}-${end}`;
  return start ? `${start} 以后` : end && `${end} 前结束`;
}

const isCity = (place: string) => CITIES.some(({ name }) => shortCityName(name) === shortCityName(place));

/** "北京市朝阳区": a city, or the member's own, and a place in it. */
const IN_DISTRICT = /^(.*?市)?(.*[^地]区|.*县)$/;

/** "室内" or "室外", or nothing where either will do. */
function roofIn(words: string): string {
  const [roof = '', other] = new Set(words.replaceAll('露天', '室外').match(/室[内外](?!外)/g));
  return other ? '' : roof;
}

/** What is said after a name: "苏教练", "望京店的年卡". */
const NOT_NAMED =
  /(的|教练|老师|校区|[年月季次]卡|会员卡|储值卡|卡价|[办买]卡|价格?|多少钱|电话|地址|在哪里?|空场|订场|停车|营业时间|室[内外])+$/;

/** What the searches share. `conditions` tells the model what was really looked for, the tool's own wishes first. */
export async function readSearch(args: Raw, ownWishes: (string | false | undefined)[] = []) {
  const wholeCity = ['', wordsOf(args.city), ''];
  const [, cityWords = '', district = ''] = IN_DISTRICT.exec(wordsOf(args.city)) ?? wholeCity;
  const where = wordsOf(args.near).replace(/(附近|周边|旁边|[这那]边|一带)+$/, '') || district;
  const near = isCity(where) ? '' : where;
  const named = cityWords || (near ? '' : where);
  const city =
    (await resolveCity(named)) ??
    refuse(`找不到城市「${named}」。city 只填国内的城市，区县和地点填在 near，用户没说城市就不填`);
  const place = await geocodePlace(near, city.cityName, city.lat, city.lon);
  const { lat, lon } = place ?? city;

  const said = wordsOf(args.said);
  const name = wordsOf(args.keyword).replace(NOT_NAMED, '');
  // The sports that `sport` does not list come as a keyword.
  const namedSport = SPORTS.find((sport) => sport.name === name)?.id;
  const keyword = namedSport ? '' : name;
  const sportTypeId = readSport(args.sport) ?? namedSport;

  const price = readNumber(args.price_max, '价格');
  const length = readNumber(args.hours, '小时数');
  const courts = readNumber(args.courts, '场地数');
  // "两小时总共 150"
  const games = Math.max(length, 1) * Math.max(courts, 1);
  const isTotal = games > 1 && /总|共|合计|加起来/.test(said) && said.includes(String(price));
  const priceUnit = isTotal ? '总共 ' : length > 1 ? '每小时 ' : '';
  const priceText = price > 0 && `${priceUnit}${price} 元以内`;
  const lengthText = length > 0 && `连着打 ${length} 小时`;
  const when = readWhen(args, serverDate());
  const { date = '', timeStart, timeEnd } = when;
  const hours = hoursText(timeStart, timeEnd);
  const conditions = joined([
    ...ownWishes,
    priceText,
    keyword && `「${keyword}」`,
    dayText(date, wordsOf(args.date), said, serverDate()),
    hours,
    lengthText,
    courts > 1 && `${courts} 片场地`,
    near && (place ? `离「${place.title}」近的在前` : `地图上找不到「${near}」`),
    sportName(sportTypeId),
    city.cityName,
  ]);
  return {
    query: {
      cityCode: city.cityCode,
      lat,
      lon,
      keyword,
      sportTypeId,
      priceMax: Math.floor(toCents(price) / (isTotal ? games : 1)),
      minutes: length * 60 || (courts > 1 ? gameLength(when) : 0),
      courts,
      ...when,
    },
    hasTime: Boolean(date || hours),
    /** "晚上" begins at no hour. */
    isHourNamed: !said || /[\d一二两三四五六七八九十]\s*[点:：]/.test(said),
    roof: roofIn(wordsOf(args.keyword) + said),
    /** "我儿子6岁" */
    childAge: Number(/(\d{1,2})\s*岁/.exec(said)?.[1] ?? 0),
    asksForCards: /卡(?!路里)/.test(wordsOf(args.keyword) + said),
    hours,
    courtWish: joined([priceText, hours, lengthText, courts > 1 && `${courts} 片场地`]),
    priceText: priceText || '',
    cityName: city.cityName,
    near,
    place,
    conditions,
  };
}
