import { pageOfWhole, type WorkListPage } from './paging';

/**
 * Pages for a `WorkList` out of a route that answers all its rows at once. Turning to another page sends no request;
 * another `key`, or asking for the same page again, does.
 */
export function wholeListPages<T>(pageSize: number) {
  let held: { key: string; page: number; rows: T[] } | null = null;
  let newest = 0;

  return async (key: string, page: number, request: () => Promise<T[]>): Promise<WorkListPage<T>> => {
    const turn = ++newest;
    const rows = held?.key === key && held.page !== page ? held.rows : await request();
    if (turn === newest) held = { key, page, rows };
    return pageOfWhole(rows, page, pageSize);
  };
}
