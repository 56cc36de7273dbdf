import { useRef, useState } from 'react';

import { formatNumber } from '@/lib/format/number';

import type { WorkListPage } from './paging';

/** The total for a line above a list. It stays until the newest request has answered, and is "—" before the first. */
export function useListTotal() {
  const [total, setTotal] = useState<number>();
  const newest = useRef<unknown>(null);

  async function counting<T>(request: Promise<WorkListPage<T>>) {
    newest.current = request;
    const page = await request;
    if (newest.current === request) setTotal(page.total);
    return page;
  }

  return { totalText: total === undefined ? '—' : formatNumber(total), counting };
}
