import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { addDays, clockMinutes, daysFrom, localDay, parseDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { getAllCities } from '@/lib/location/api';
import { shortCityName } from '@/lib/location/cities';
import { getProvinceCounts, getStadiumCityCounts, getStadiumLocationCounts } from '@/lib/venue/countsApi';

import type { CardWords } from './cardWords';
import type { Search } from './readSearch';
import { noCards } from './results';
import * as say from './summaries';
import type { FoundCards } from './types';

export type Change<Query> = [proposal: string, isAsked: unknown, change: Partial<Query>];

/** The first change of a search that found nothing with which it finds something, and an example of that. */
export async function wayOut<Query, T>(
  query: Query,
  find: (query: Query) => Promise<{ items: T[] }>,
  changes: Change<Query>[],
  exampleIn: (items: T[]) => string = () => '',
): Promise<string> {
  for (const [proposal, isAsked, change] of changes) {
    const { items } = isAsked ? await find({ ...query, ...change }) : { items: [] };
    if (items.length > 0) return proposal + exampleIn(items);
  }
  return '';
}

const HALF_DAY = 5 * 60;

/** The way out to something that can still be had, with the cheapest for an example. */
export const wayTo = <Query, T>(
  inWords: (item: T) => CardWords,
  query: Query,
  find: (query: Query) => Promise<{ items: T[] }>,
  changes: Change<Query>[],
  hour = '',
) =>
  wayOut(
    query,
    async (changed) => {
      const words = (await find(changed)).items.map((item) => inWords(item));
      return { items: words.filter(({ isTaken }) => !isTaken) };
    },
    changes,
    (offers) => {
      const isFar = ({ km }: CardWords) => Number(km > say.NEARBY_KM);
      // For "8点半以后" a morning is no use, however near.
      const hoursOff = ({ start }: CardWords) =>
        hour && start ? Math.abs(clockMinutes(start) - clockMinutes(hour)) : 0;
      const known = offers
        .filter(({ price }) => price > 0)
        .sort(
          (a, b) =>
            Number(hoursOff(a) > HALF_DAY) - Number(hoursOff(b) > HALF_DAY) ||
            isFar(a) - isFar(b) ||
            hoursOff(a) - hoursOff(b) ||
            a.price - b.price,
        );
      const [cheapest] = [...known, ...offers];
      if (!cheapest) return '';
      const { when, name, brief, km } = cheapest;
      return `（比如${joined([when, name], ' ')}${brief}${km > say.NEARBY_KM ? `，离那里 ${distanceText(km)}` : ''}）`;
    },
  );

export const ANY_HOUR = { timeStart: '', timeEnd: '' };

export const ANY_TIME = { date: '', ...ANY_HOUR };

/** The nearest days first, and none before "下周三才到". */
function daysAround(date = '', isFromThen: boolean): string[][] {
  const day = parseDay(date);
  if (!day) return [];
  const earliest = isFromThen ? date : localDay(serverDate());
  const daysOn = (first: number, count: number) =>
    daysFrom(addDays(day, first), count)
      .map((each) => each.day)
      .filter((each) => each >= earliest);
  return [daysOn(1, 3), daysOn(-3, 3), daysOn(4, 14), isFromThen ? [] : ['']];
}

/** The way to another hour of that day and to those hours of another day; if there is neither, to what else there is. */
export async function otherTimes<T>(
  inWords: (item: T) => CardWords,
  { query, hours, isFromThen }: Search,
  find: (query: Search['query']) => Promise<{ items: T[] }>,
  others: Change<Search['query']>[] = [],
): Promise<string> {
  const wayBy = (...changes: Change<Search['query']>[]) =>
    wayTo(inWords, query, find, changes, query.timeStart ?? query.timeEnd);
  const otherDay = hours ? '换一天的这个时段' : '换一天';
  const near = await Promise.all([
    wayBy(['换个时段', hours, ANY_HOUR]),
    wayBy(
      ...daysAround(query.date, isFromThen).map((days): Change<Search['query']> => [
        otherDay,
        days.length > 0,
        { date: days[0], days },
      ]),
    ),
  ]);
  return (
    joined(near, '，') ||
    wayBy(
      ['不限日期和时段', query.date && !isFromThen, ANY_TIME],
      ['不限价格', query.priceMax, { priceMax: 0 }],
      ...others,
    )
  );
}

const PROVINCES = 5;

/** Those with venues, the most first. */
async function citiesWithVenues(): Promise<string[]> {
  const byCount = ([, a]: [string, number], [, b]: [string, number]) => b - a;
  const provinces = Object.entries(await getProvinceCounts())
    .sort(byCount)
    .slice(0, PROVINCES);
  const counts = await Promise.all(provinces.map(([code]) => getStadiumCityCounts(code)));
  const names = new Map((await getAllCities()).map(({ code, name }) => [code, shortCityName(name)]));
  return counts
    .flatMap(Object.entries<number>)
    .sort(byCount)
    .flatMap(([code]) => names.get(code) ?? []);
}

/** Where the city has no venue at all, no other wish is to blame. `nowhere` says that it has none of the kind. */
export async function nothingFound(
  thing: string,
  search: Search,
  findProposal: () => Promise<string>,
  nowhere = '',
): Promise<FoundCards> {
  const here = await getStadiumLocationCounts(search.query.cityCode).catch(() => null);
  const cities = here?.cityCount === 0 ? await citiesWithVenues() : [];
  return noCards(
    cities.length > 0
      ? say.emptyCity(search.cityName, cities)
      : nowhere || say.nothing(thing, search, await findProposal()),
  );
}
