// The model passes on the member's own words; these turn them into what the searches take.

import { joined } from '@/lib/format/text';
import { addDays, localDay, pad2 } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { matchCityCode } from '@/lib/location/cities';
import { DEFAULT_LOCATION } from '@/lib/location/rules';
import { useLocationStore } from '@/lib/location/store';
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

/** The member's position goes with their own city only. */
export function resolveCity(name?: string): { cityCode: string; lat: number; lon: number } {
  const { cityCode, lat, lon } = useLocationStore.getState();
  const named = matchCityCode(name)?.code;
  if (named && named !== cityCode) return { cityCode: named, lat: 0, lon: 0 };
  return { cityCode: cityCode || DEFAULT_LOCATION.cityCode, lat, lon };
}

export const currentCityName = () => useLocationStore.getState().city || DEFAULT_LOCATION.city;

export function currentPlaceLabel(): string {
  const { city, district, street } = useLocationStore.getState();
  return joined([city, district, street], ' ') || DEFAULT_LOCATION.city;
}

/** The weekend may be today; a weekday that is named never is. */
function daysToWeekday(words: string, now: Date): number | undefined {
  const daysTo = (weekday: number) => (weekday - now.getDay() + 7) % 7;
  if (/周末|週末|weekend/.test(words)) return daysTo(SATURDAY);
  const sign = /周|星期|礼拜/.test(words) && /[日天一二三四五六]/.exec(words)?.[0];
  return sign ? daysTo('日一二三四五六天'.indexOf(sign) % 7) || 7 : undefined;
}

export function resolveDate(words = '', now = serverDate()): string | undefined {
  if (/^\d{4}-\d{2}-\d{2}$/.test(words)) return words;
  const ahead = firstMatch(DAYS_AHEAD, words) ?? daysToWeekday(words, now);
  return ahead === undefined ? undefined : localDay(addDays(now, ahead));
}

export function normTime(words = ''): string | undefined {
  const clock = /(\d{1,2}):(\d{2})/.exec(words);
  if (!clock) return firstMatch(PARTS_OF_DAY, words);
  const hour = Number(clock[1]);
  return `${pad2(hour < 12 && /下午|晚/.test(words) ? hour + 12 : hour)}:${clock[2]}`;
}
