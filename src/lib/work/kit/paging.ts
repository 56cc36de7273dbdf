import type { PagedList } from '@/lib/http/workClient';
import type { ListPage } from '@/lib/load/usePagedList';
import type { PageQuery } from '@/lib/work/core/queries';

export type WorkListPage<T> = ListPage<T>;

/** A page for a `WorkList`, from a request that answers `{ list, total }`. */
export async function askPage<T, Query>(
  request: (query: Query) => Promise<PagedList<T>>,
  query: NoInfer<Query> & Required<PageQuery>,
): Promise<WorkListPage<T>> {
  const { list, total } = await request(query);
  return { items: list, total, hasMore: query.page * query.pageSize < total };
}

/** A page for a `WorkList`, cut out of all the rows. */
export function pageOfWhole<T>(rows: readonly T[], page: number, pageSize: number): WorkListPage<T> {
  const end = page * pageSize;
  return { items: rows.slice(end - pageSize, end), hasMore: end < rows.length, total: rows.length };
}

export const pageCountOf = (total: number, pageSize: number) => Math.max(1, Math.ceil(total / pageSize));

/** The page to show when `page` was asked for: an earlier one when its rows have gone meanwhile. */
export function existingPage(
  page: number,
  { items, total }: WorkListPage<unknown>,
  pageSize: number,
): number {
  if (items.length > 0 || page === 1) return page;
  return total === undefined ? page - 1 : Math.min(page, pageCountOf(total, pageSize));
}

/** The page asked for, or the last one that there is. */
export async function fetchExistingPage<T>(
  fetchPage: (page: number) => Promise<WorkListPage<T>>,
  page: number,
  pageSize: number,
): Promise<WorkListPage<T> & { page: number }> {
  const reply = await fetchPage(page);
  const existing = existingPage(page, reply, pageSize);
  return existing === page ? { ...reply, page } : fetchExistingPage(fetchPage, existing, pageSize);
}

/** The page that was typed into the jump box, or null when there is no such page. */
export function typedPage(typed: string, pageCount: number): number | null {
  const page = /^\d+$/.test(typed.trim()) ? Number(typed) : 0;
  return page >= 1 && page <= pageCount ? page : null;
}
