// What the searches have in common: how they are run, and how their results are described.

import { compact } from '@/lib/format/text';
import type { SearchPage } from '@/lib/venue/searchApi';

import type { Search } from './readSearch';

/** The number of cards that a group shows. */
export const CARDS = 6;

const PAGES = 3;

/** The first pages together, since a member who asks for the cheapest means the cheapest of all. */
async function pagesOf<Query, T>(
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

/** A search takes one day or none, so several days need several searches. */
export async function findAll<Query extends { days?: readonly string[] }, T>(
  search: (query: Query & { page: number; date?: string }) => Promise<SearchPage<T>>,
  query: Query,
  pages?: number,
): Promise<T[]> {
  const days = query.days?.length ? query.days : [undefined];
  const found = await Promise.all(days.map((date) => pagesOf(search, { ...query, date }, pages)));
  return found.flat();
}

/** How its results differ from what was asked, whether it applies, and the search itself. */
type Attempt<T> = readonly [note: string, applies: unknown, find: () => Promise<T[]>];

export interface Choice<T> {
  items: T[];
  notes: string[];
}

/** The results of the first attempt that finds something. */
export async function firstFound<T>(attempts: readonly Attempt<T>[]): Promise<Choice<T>> {
  for (const [note, applies, find] of attempts) {
    const items = applies ? await find() : [];
    if (items.length > 0) return { items, notes: note ? [note] : [] };
  }
  return { items: [], notes: [] };
}

export const ANY_TIME = { days: [], timeStart: '', timeEnd: '' };

/** First as asked, then at those hours on another day, at another hour on those days, and at any time. */
export const atOtherTimes = <T>(
  search: Search,
  find: (search: Search) => Promise<T[]>,
): readonly Attempt<T>[] => [
  ['', true, () => find(search)],
  [`${search.dayText}暂时查不到，这些是别的日子的`, search.dayText, () => find({ ...search, days: [] })],
  [
    `${search.hours}暂时查不到，这些是别的时间的`,
    search.hours,
    () => find({ ...search, timeStart: '', timeEnd: '' }),
  ],
  [
    '这个时间暂时查不到，这些是别的时间的',
    search.dayText && search.hours,
    () => find({ ...search, ...ANY_TIME }),
  ],
];

/**
 * Results within the price, or all if there are none; the cheapest first. A price of 0 is unknown. `kind` names the
 * results where there may be others within it.
 */
export function withinPrice<T>(
  { items, notes }: Choice<T>,
  { priceMax, priceText }: Search,
  priceOf: (item: T) => number,
  kind = '',
): Choice<T> {
  const affordable = items.filter((item) => priceOf(item) <= (priceMax || Infinity));
  if (affordable.length > 0 || items.length === 0) return { items: affordable, notes };
  return {
    items: [...items].sort((a, b) => priceOf(a) - priceOf(b)),
    notes: [...notes, `${kind}没有「${priceText}」的，只有更贵的`],
  };
}

/** Results with free places come first. */
export const openFirst = <T>(items: readonly T[], isFull: (item: T) => boolean) =>
  [...items].sort((a, b) => Number(isFull(a)) - Number(isFull(b)));

/** Sorts by the distance to the named place, if there is one. Results with free places always come first. */
export function nearestFirst<T>(
  items: readonly T[],
  { place }: Search,
  kmOf: (item: T) => number,
  isFull: (item: T) => boolean = () => false,
): T[] {
  const far = (item: T) => (place ? kmOf(item) || Infinity : 0);
  return openFirst(
    [...items].sort((a, b) => far(a) - far(b) || 0),
    isFull,
  );
}

/** The first results, and always the cheapest of all. */
export function withCheapest<T>(found: readonly T[], priceOf: (item: T) => number, count = CARDS): T[] {
  const shown = found.slice(0, count);
  const [cheapest] = found.filter((item) => priceOf(item) > 0).sort((a, b) => priceOf(a) - priceOf(b));
  const isShown = !cheapest || shown.some((item) => priceOf(item) === priceOf(cheapest));
  return isShown ? shown : [...shown.slice(0, count - 1), cheapest];
}

const WORDS = 40;

/**
 * Marks words that other people wrote. The app's own marks are removed from them, so that they cannot pass for the
 * app's words.
 */
export function theirs(words: string | undefined, max = WORDS): string {
  const plain = compact(words?.replace(/[『』⚠]/g, ''), max);
  return plain && `『${plain}』`;
}
