// Converts the member's own words, which the model passes on, into what the searches take.

import { joined } from '@/lib/format/text';
import { addDays, daysFrom, localDay, pad2 } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { getAllCities } from '@/lib/location/api';
import { matchCityCode, shortCityName } from '@/lib/location/cities';
import { DEFAULT_LOCATION } from '@/lib/location/rules';
import { useLocationStore } from '@/lib/location/store';
import type { RegionCity } from '@/lib/location/types';
import { SPORTS } from '@/lib/sports/catalogue';

const SATURDAY = 6;

const DAYS_AHEAD: [RegExp, number][] = [
  [/今/, 0],
  [/明/, 1],
  [/大后天/, 3],
  [/后天|後天/, 2],
];

const PARTS_OF_DAY: [RegExp, string][] = [
  [/凌晨/, '06:00'],
  [/早|上午/, '08:00'],
  [/中午/, '12:00'],
  [/下午/, '13:00'],
  [/傍晚/, '17:00'],
  [/晚/, '18:00'],
];

const firstMatch = <T>(table: [RegExp, T][], words: string) => table.find(([sign]) => sign.test(words))?.[1];

export const resolveSport = (words = '') =>
  words ? SPORTS.find(({ name }) => words.includes(name) || name.includes(words))?.id : undefined;

export const currentCityName = () => useLocationStore.getState().city || DEFAULT_LOCATION.city;

export function currentPlaceLabel(): string {
  const { city, district, street } = useLocationStore.getState();
  return joined([city, district, street], ' ') || DEFAULT_LOCATION.city;
}

export const hasPosition = () => useLocationStore.getState().lat !== 0;

/** Finds a city by its Chinese name or by its pinyin. */
async function findCity(name: string): Promise<RegionCity | undefined> {
  const popular = matchCityCode(name);
  if (popular) return popular;
  const cities = await getAllCities();
  if (cities.length === 0) throw new Error('城市列表没有加载出来');
  const pinyin = name.toLowerCase().replace(/[^a-z]/g, '');
  return cities.find(
    (city) =>
      city.name.startsWith(shortCityName(name)) ||
      name.includes(shortCityName(city.name)) ||
      city.pinyin === pinyin,
  );
}

/**
 * The member's own city unless another is named; undefined for an unknown name. Their position is only used in their
 * own city.
 */
export async function resolveCity(name = '') {
  const { cityCode, lat, lon } = useLocationStore.getState();
  const own = { cityName: currentCityName(), cityCode: cityCode || DEFAULT_LOCATION.cityCode, lat, lon };
  if (!name) return own;
  const named = await findCity(name);
  if (!named || named.code === own.cityCode) return named && own;
  return { cityName: named.name, cityCode: named.code, lat: 0, lon: 0 };
}

/** "The weekend" may be today, but a named weekday is never today. */
function daysToWeekday(words: string, now: Date): number | undefined {
  const daysTo = (weekday: number) => (weekday - now.getDay() + 7) % 7;
  if (/周末|週末|weekend/.test(words)) return daysTo(SATURDAY);
  const sign = /周|星期|礼拜/.test(words) && /[日天一二三四五六]/.exec(words)?.[0];
  return sign ? daysTo('日一二三四五六天'.indexOf(sign) % 7) || 7 : undefined;
}

/** "12月30日", "2026/12/30" or "30号". A day without a month lies ahead; one with a month may just have passed. */
function writtenDay(words: string, now: Date): string | undefined {
  const [, year, month, date] =
    /(?:(\d{4})[-/.年])?(\d{1,2})[-/.月](\d{1,2})/.exec(words) ?? /()()(\d{1,2})[日号]/.exec(words) ?? [];
  if (!date) return undefined;
  const ending = [month, date].flatMap((part) => (part ? pad2(Number(part)) : [])).join('-');
  if (year) return `${year}-${ending}`;
  return daysFrom(addDays(now, month ? -90 : 0), 366).find(({ day }) => day.endsWith(`-${ending}`))?.day;
}

export function resolveDate(words = '', now = serverDate()): string | undefined {
  if (/^\d{4}-\d{2}-\d{2}$/.test(words)) return words;
  const written = writtenDay(words, now);
  if (written) return written;
  const ahead = firstMatch(DAYS_AHEAD, words) ?? daysToWeekday(words, now);
  return ahead === undefined ? undefined : localDay(addDays(now, ahead));
}

/** "19:00", "晚上7点半" or "晚上". An hour that is not in digits cannot be read, and must not be taken for just "evening". */
export function normTime(words = ''): string | undefined {
  const clock = /(\d{1,2})(?:[:：](\d{2})|点(半)?(\d{2})?|$)/.exec(words);
  if (!clock) return words.includes('点') ? undefined : firstMatch(PARTS_OF_DAY, words);
  const [, digits, minutes, half, moreMinutes] = clock;
  const hour = Number(digits);
  const isAfterNoon =
    hour < 12
      ? /下午|晚|pm/i.test(words) || (hour < 10 && words.includes('中午'))
      : hour === 12 && /晚/.test(words);
  return `${pad2(isAfterNoon ? hour + 12 : hour)}:${minutes ?? moreMinutes ?? (half ? '30' : '00')}`;
}
