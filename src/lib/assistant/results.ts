import { clockIn, clockMinutes } from '@/lib/format/time';
import type { SearchPage } from '@/lib/venue/searchApi';

import type { Search } from './readSearch';
import type { FoundCards } from './types';

/** As many as a group shows. */
export const CARDS = 6;

const PAGES = 3;

export const noCards = (summary: string): FoundCards => ({ group: null, summary });

/** What can still be had comes first. */
export const openFirst = <T>(items: readonly T[], isFull: (item: T) => boolean) =>
  [...items].sort((a, b) => Number(isFull(a)) - Number(isFull(b)));

/** Without what the member has refused, unless nothing else is left. `wordsIn` has its names. */
export function withoutRefused<T>(
  items: readonly T[],
  { refused, isDayRefused }: Search,
  wordsIn: (item: T) => string,
  dayOf: (item: T) => string = () => '',
): T[] {
  const others = items.filter(
    (item) => !refused.some((name) => wordsIn(item).includes(name)) && !isDayRefused(dayOf(item)),
  );
  return others.length > 0 ? others : [...items];
}

/** One of each name before the next of any: a daily event would leave no room for the others. */
export function varied<T>(items: readonly T[], nameOf: (item: T) => string): T[] {
  const names = items.map(nameOf);
  const timesBefore = new Map(
    items.map((item, index) => [item, names.slice(0, index).filter((name) => name === names[index]).length]),
  );
  return [...items].sort((a, b) => (timesBefore.get(a) ?? 0) - (timesBefore.get(b) ?? 0));
}

/** The searches take whatever begins in time. What ends past midnight ends after 24:00. */
export function endsBy(limit: string | undefined, item: { startTime: string; endTime: string }): boolean {
  const [start, end] = [clockIn(item.startTime), clockIn(item.endTime)];
  const daysOn = end <= start ? 1 : 0;
  return !limit || !end || clockMinutes(end) + daysOn * 24 * 60 <= clockMinutes(limit);
}

/** The first pages together: whoever asks for the cheapest means all of them. */
export async function findAll<Query, T>(
  search: (query: Query & { page: number }) => Promise<SearchPage<T>>,
  query: Query,
  pages = PAGES,
): Promise<T[]> {
  const found: T[] = [];
  for (let page = 1; page <= pages; page += 1) {
    const { items, hasMore } = await search({ ...query, page });
    found.push(...items);
    if (!hasMore) break;
  }
  return found;
}

/** The searches take one day, or any. */
export async function findOnDays<Query extends { date?: string; days?: string[] }, T>(
  search: (query: Query & { page: number }) => Promise<SearchPage<T>>,
  query: Query,
  dayOf: (item: T) => string,
  pages = PAGES,
): Promise<T[]> {
  const days = query.date && query.days ? query.days : [query.date];
  if (days.length > 2) {
    const found = await findAll(search, { ...query, date: undefined }, pages);
    return found.filter((item) => days.includes(dayOf(item).slice(0, 10)));
  }
  const found = await Promise.all(days.map((date) => findAll(search, { ...query, date }, pages)));
  return found.flat();
}

/** The first ones, and the cheapest of all. A price of 0 is not known. */
export function choice<T>(found: readonly T[], priceOf: (item: T) => number, count = CARDS): T[] {
  const shown = found.slice(0, count);
  const [cheapest] = found.filter((item) => priceOf(item) > 0).sort((a, b) => priceOf(a) - priceOf(b));
  const isShown = !cheapest || shown.some((item) => priceOf(item) === priceOf(cheapest));
  return isShown ? shown : [...shown.slice(0, count - 1), cheapest];
}

/** What goes beyond a price limit, the nearest to it first. Near a place the way there counts for more. */
export const dearerInOrder = <T>(items: readonly T[], priceOf: (item: T) => number, { place }: Search) =>
  place ? [...items] : [...items].sort((a, b) => priceOf(a) - priceOf(b));
