/*
 * Builds the Chinese sentence that explains a search without results. A city where the location
 * count is exactly zero is reported as not yet open, together with cities that do have venues.
 * Otherwise a keyword leads to a hint that the name may be wrong, and without one the sentence
 * names the sport and, for plays and courses, the other sports on offer. A failed location count
 * or search for other sports only makes the sentence plainer, while an error from citiesWithVenues
 * reaches the caller.
 */
import { searchCourses } from '@/lib/course/api';
import { searchGroupPlays } from '@/lib/groupplay/api';
import { getAllCities } from '@/lib/location/api';
import { shortCityName } from '@/lib/location/cities';
import { sportName } from '@/lib/sports/catalogue';
import { getProvinceCounts, getStadiumCityCounts, getStadiumLocationCounts } from '@/lib/venue/countsApi';

import type { Search } from './readSearch';
import { ANY_TIME, findAll } from './results';

/**
 * Each province costs one more request for its cities, so only the top ones by count are opened. A
 * city outside them is never suggested, however many venues it has.
 */
const PROVINCES = 5;

/** Those with venues, the most first. */
async function citiesWithVenues(): Promise<string[]> {
  const byCount = ([, a]: [string, number], [, b]: [string, number]) => b - a;
  const provinces = Object.entries(await getProvinceCounts())
    .sort(byCount)
    .slice(0, PROVINCES);
  const counts = await Promise.all(provinces.map(([code]) => getStadiumCityCounts(code)));
  // A code that has no name in this map drops out of the list below, because flatMap flattens the
  // empty array away.
  const names = new Map((await getAllCities()).map(({ code, name }) => [code, shortCityName(name)]));
  return counts
    .flatMap(Object.entries<number>)
    .sort(byCount)
    .flatMap(([code]) => names.get(code) ?? []);
}

/**
 * Repeats the search without the keyword and the sport, then lists each sport once, in the order
 * found. Nothing found gives an empty string, which the caller reads as no suggestion.
 */
async function otherSports(thing: string, search: Search): Promise<string> {
  const anything = { ...search, ...ANY_TIME, keyword: '', sportTypeId: undefined };
  const found: { sportType: string }[] =
    thing === '球局' ? await findAll(searchGroupPlays, anything) : await findAll(searchCourses, anything);
  return [...new Set(found.map(({ sportType }) => sportType))].filter(Boolean).join('、');
}

/** The tools have tried other times and prices too, so this can say that the city has none at all. */
export async function nothingFound(thing: string, search: Search): Promise<string> {
  const { cityCode, cityName, keyword, sportTypeId } = search;
  const here = await getStadiumLocationCounts(cityCode).catch(() => null);
  // A failed count leaves `here` null and the comparison false, so an outage is not told as a city
  // without venues.
  const cities = here?.cityCount === 0 ? await citiesWithVenues() : [];
  if (cities.length > 0) {
    return `${cityName}还没有开通，没有场馆、课程和球局。有场馆的城市：${cities.join('、')}`;
  }
  if (keyword) return `App 里${cityName}没有找到叫「${keyword}」的${thing}，可能名字不对`;
  const none = `App 里${cityName}没有${sportName(sportTypeId)}${thing}，哪天都没有`;
  // Only venues and classes have other sports to offer: coaches by the hour teach a single one.
  const others = ['场馆', '教练'].includes(thing) ? '' : await otherSports(thing, search).catch(() => '');
  return others ? `${none}。有${thing}的项目：${others}` : none;
}
