// What the model asks a tool to look for. An argument that cannot be read fails the call, so that the model corrects
// it. A search without it would find something else, and look like an answer.

import { toCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { daysUntil, hhmmToMin, localClock, localDay, parseDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { getDistricts } from '@/lib/location/api';
import { CITIES, shortCityName } from '@/lib/location/cities';
import { TECHNIQUE_TAGS } from '@/lib/match/coachForm';
import { courseDateLabel } from '@/lib/match/dates';
import { text, type Raw } from '@/lib/read/fields';
import { sportName, SPORTS } from '@/lib/sports/catalogue';

import { geocodePlace } from './placeApi';
import { normTime, resolveCity, resolveDate, resolveSport } from './resolvers';
import { theirs } from './results';
import { PRICES_FOR } from './tools';

/**
 * The type is taken from what readSearch returns, with the promise unwrapped, so a field added
 * there is part of it at once.
 */
export type Search = Awaited<ReturnType<typeof readSearch>>;

const wordsOf = (value: unknown) => text(value).trim();

/** The entries of a list, or of a text with commas. */
const entriesOf = (value: unknown) =>
  [value]
    .flat()
    .flatMap((entry) => text(entry).split(/[,，、]/))
    .map((entry) => entry.trim())
    .filter(Boolean);

/**
 * It returns `never`, so it can stand after `??` or in one branch of a choice, and what is left
 * keeps its type without null.
 */
export function refuse(reason: string): never {
  throw new Error(`${reason}。这次没有查询，请改好参数再调用，或先问清用户。`);
}

export function readSport(value: unknown): number | undefined {
  const words = wordsOf(value);
  const names = SPORTS.map(({ name }) => name).join('、');
  return words
    ? (resolveSport(words) ?? refuse(`没有「${words}」这个运动项目，sport 只能填：${names}`))
    : undefined;
}

/**
 * The whole text has to be a number: "80" and "1.5" pass, "80元" and "-5" are refused. Nothing said
 * counts as 0, which readSearch takes for no wish.
 */
function readNumber(value: unknown, name: string): number {
  const words = wordsOf(value) || '0';
  return /^\d+(\.\d+)?$/.test(words) ? Number(words) : refuse(`${name}「${words}」看不懂，只填数字`);
}

/** One of the options, or nothing. */
function readOption(value: unknown, name: string, options: readonly string[]): string {
  const words = wordsOf(value);
  // An empty text goes through before the options are looked at, so an argument that was left out
  // is no mistake.
  return !words || options.includes(words)
    ? words
    : refuse(`${name}「${words}」看不懂，只能填：${options.join('、')}`);
}

function readDay(words: string, now: Date): string {
  // "下周六" is the coming Saturday to some, and the one after it to others.
  const date = /下+个?(周|星期|礼拜)/.test(words) ? '' : (resolveDate(words, now) ?? '');
  const day = parseDay(date) ?? refuse(`日期「${words}」看不懂，要写成 YYYY-MM-DD`);
  // Today is 0 days away and passes; yesterday is -1 and fails the call.
  return daysUntil(day, now) < 0 ? refuse(`${date} 已经过去，今天是 ${localDay(now)}`) : date;
}

/** Today or later. */
export const readDays = (value: unknown, now = serverDate()) =>
  [...new Set(entriesOf(value).map((words) => readDay(words, now)))].sort();

export function readTime(value: unknown): string {
  const words = wordsOf(value);
  const clock = normTime(words) ?? '';
  // Only words that were really given can be refused. Without them there is no wish for a time,
  // and that is no error.
  return words && hhmmToMin(clock) === null
    ? refuse(`时间「${words}」看不懂，要写成 24 小时制，如 19:00`)
    : clock;
}

/**
 * Clocks are compared as text, which holds only while hours have two digits: "09:00" comes before
 * "10:00", but "9:00" would come after it.
 */
function readWhen(args: Raw, now: Date) {
  const days = readDays(args.date, now);
  const timeStart = readTime(args.time_start);
  const end = readTime(args.time_end);
  // As an end, midnight has to be later than every start. From 20:00 to "00:00" would otherwise
  // fail the next check.
  const timeEnd = end === '00:00' ? '24:00' : end;
  // Without a start `timeStart` is '', which sorts before any clock, so an end alone passes.
  if (timeEnd && timeEnd <= timeStart) {
    refuse(`结束时间 ${timeEnd} 不比开始时间 ${timeStart} 晚，最晚填 24:00`);
  }
  // The days are sorted and none is past, so today can only be the first. An end that is already
  // over fails the whole call, even if later days were given with it.
  if (days[0] === localDay(now) && timeEnd && timeEnd <= localClock(now)) {
    refuse(`现在已经 ${localClock(now)}，今天 ${timeEnd} 之前的时间过去了`);
  }
  return { days, timeStart, timeEnd };
}

function hoursText(start: string, end: string): string {
  if (start && end) return `${start}-${end}`;
  return start ? `${start} 以后` : end && `${end} 之前`;
}

async function readPlace(args: Raw) {
  const [cityWords, near] = [wordsOf(args.city), wordsOf(args.near)];
  // "海淀区" is refused here, while a name that ends in "地区" passes, since some prefectures are
  // called so.
  if (/([^地]区|县)$/.test(cityWords)) refuse(`city 只填城市，「${cityWords}」里的区县填在 near`);
  if (CITIES.some(({ name }) => shortCityName(name) === shortCityName(near))) {
    refuse(`「${near}」是城市，要填在 city`);
  }
  const city = (await resolveCity(cityWords)) ?? refuse(`找不到城市「${cityWords}」，city 只填国内的城市`);
  const districts = near ? await getDistricts(city.cityCode) : [];
  // "海淀" finds "海淀区" too. A district that is found gives its own centre, and no geocoding is
  // needed.
  const district = districts.find(({ name }) => [near, `${near}区`].includes(name));
  const place = district
    ? { lat: district.lat, lon: district.lon, title: `${district.name}中心` }
    : await geocodePlace(near, city.cityName, city.lat, city.lon);
  // The place comes after the city in the spread, so its coordinates replace those of the city.
  // Where no place was found, the city's remain.
  return { ...city, ...(place && { lat: place.lat, lon: place.lon }), near, place };
}

/**
 * A place that the map does not know fails nothing, but it has to be said, or the results would
 * seem to be ordered by distance from it.
 */
function placeText({ near, place }: Awaited<ReturnType<typeof readPlace>>): string {
  if (!near) return '';
  return place ? `距离从${theirs(place.title)}算起` : `地图上找不到「${near}」，没有按远近排`;
}

const SKILLS = TECHNIQUE_TAGS.map(({ label }) => label);

/** All that the searches can be asked for. `conditions` says what was really looked for. */
export async function readSearch(args: Raw) {
  const name = wordsOf(args.keyword).replace(/(教练|老师)$/, '');
  // Sports that `sport` does not list are sent as a keyword.
  const namedSport = SPORTS.find((sport) => sport.name === name)?.id;
  const keyword = namedSport ? '' : name;
  // What stands in `sport` wins over a sport sent as the keyword. The keyword is dropped in both
  // cases, since no venue or coach is meant by it.
  const sportTypeId = readSport(args.sport) ?? namedSport;
  const price = readNumber(args.price_max, 'price_max');
  const priceFor = readOption(args.price_for, 'price_for', PRICES_FOR);
  const priceText = price > 0 ? `${priceFor && `${priceFor} `}${price} 元以内` : '';
  const length = readNumber(args.hours, 'hours');
  const courts = readNumber(args.courts, 'courts');
  const court = wordsOf(args.court);
  const roof = readOption(args.roof, 'roof', ['室内', '室外']);
  const gender = readOption(args.gender, 'gender', ['男', '女']);
  const tags = entriesOf(args.style_tags).map((tag) => readOption(tag, 'style_tags', SKILLS));
  // The clock is read once, so that the check of the days and their labels agree on what today is.
  const now = serverDate();
  const when = readWhen(args, now);
  // This comes last because it waits for lookups; a mistake in the arguments above fails the call
  // before any of them starts.
  const area = await readPlace(args);

  const hours = hoursText(when.timeStart, when.timeEnd);
  const dayText = when.days.map((day) => courseDateLabel(day, now)).join('、');
  const courtWish = joined([length > 0 && `连着 ${length} 小时`, courts > 1 && `${courts} 片场地`, court]);
  return {
    ...area,
    ...when,
    keyword,
    sportTypeId,
    priceMax: toCents(price),
    priceText,
    isSum: priceFor === '总共',
    minutes: length * 60,
    courts,
    court,
    roof,
    gender: ['', '男', '女'].indexOf(gender),
    tags,
    hours,
    dayText,
    courtWish,
    conditions: joined([
      keyword && `「${keyword}」`,
      gender && `${gender}教练`,
      tags.join('、'),
      dayText,
      hours,
      courtWish,
      roof,
      priceText,
      placeText(area),
      sportName(sportTypeId),
      area.cityName,
    ]),
  };
}
