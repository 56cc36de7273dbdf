import { useRef, useState } from 'react';

import type { WorkListPage } from '@/lib/work/kit/paging';

export const PAGE_SIZE = 20;

/**
 * A `WorkList`'s fetcher, and the reply to its first page for the sums above the list.
 * That reply stays until the newest request for a first page has answered.
 */
export function useSummedPages<Reply extends { list: unknown[]; total: number }>(
  request: (page: number) => Promise<Reply>,
) {
  const [firstPage, setFirstPage] = useState<Reply | null>(null);
  const newest = useRef<unknown>(null);

  async function fetcher(page: number): Promise<WorkListPage<Reply['list'][number]>> {
    const asked = request(page);
    if (page === 1) newest.current = asked;
    const reply = await asked;
    if (newest.current === asked) setFirstPage(reply);
    return { items: reply.list, total: reply.total, hasMore: page * PAGE_SIZE < reply.total };
  }

  return { fetcher, firstPage };
}
