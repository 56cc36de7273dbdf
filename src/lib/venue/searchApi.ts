import { http } from '@/lib/http/client';
import { num, optionalFlag, record, records, type Raw } from '@/lib/read/fields';

import type { MatchQuery, SearchArea } from './types';

export const SEARCH_PAGE_SIZE = 20;

export interface SearchPage<T> {
  items: T[];
  hasMore: boolean;
}

/** Leaves out fields that are absent, 0 or empty. */
export const filled = (fields: Raw): Raw =>
  Object.fromEntries(
    Object.entries(fields).filter(([, value]) => (Array.isArray(value) ? value.length > 0 : value)),
  );

/** The position or, without one, the city, as after a whole city was picked. */
export const areaFields = ({ cityCode, lat, lon }: SearchArea): Raw =>
  lat && lon ? { lat, lon } : filled({ city_code: cityCode });

export const matchFields = (query: MatchQuery): Raw => ({
  sport_type_id: query.sportTypeId,
  ...filled({
    keyword: query.keyword,
    date: query.date,
    time_start: query.timeStart,
    time_end: query.timeEnd,
    distance: query.distance,
  }),
  ...areaFields(query),
});

function hasMoreAfter(reply: Raw, page: number, itemCount: number): boolean {
  const paging = record(reply.page);
  const total = num(paging.total ?? reply.total);
  return (
    optionalFlag(paging.has_more) ??
    (total > 0 ? page * SEARCH_PAGE_SIZE < total : itemCount >= SEARCH_PAGE_SIZE)
  );
}

/** One page of a search for venues, courts, lessons or group plays. */
export async function postSearch<T>(
  path: string,
  fields: Raw,
  parse: (raw: Raw) => T,
  page = 1,
): Promise<SearchPage<T>> {
  const reply = record(await http.ask(path, { ...fields, page, page_size: SEARCH_PAGE_SIZE }));
  const items = records([reply.items, reply.list].find(Array.isArray));
  return { items: items.map((raw) => parse(raw)), hasMore: hasMoreAfter(reply, page, items.length) };
}
