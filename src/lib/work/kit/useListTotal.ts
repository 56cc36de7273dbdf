import { formatNumber } from '@/lib/format/number';

import type { WorkListPage } from './paging';
import { useListReply } from './useListReply';

/** The total for a line above a list; "—" while it is not known. */
export function useListTotal(filters: string) {
  const { reply: total, follow } = useListReply<number | undefined>(filters);

  function counting<T>(request: Promise<WorkListPage<T>>) {
    follow(request.then((page) => page.total));
    return request;
  }

  return { totalText: total === undefined ? '—' : formatNumber(total), counting };
}
