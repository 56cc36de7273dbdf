import { useRef, useState } from 'react';

import type { WorkListPage } from '@/lib/work/kit/paging';

export const PAGE_SIZE = 20;

/**
 * What the newest reply of a list says above its rows. It stays until the next request has ended. One that fails takes
 * it away only if it had other filters, since the rows of the same filters stay too.
 */
function useListReply<Reply>(filters: string) {
  const [last, setLast] = useState<{ filters: string; reply: Reply } | null>(null);
  const newest = useRef<unknown>(null);

  function follow(request: Promise<Reply>) {
    newest.current = request;
    const isNewest = () => newest.current === request;
    void request.then(
      (reply) => isNewest() && setLast({ filters, reply }),
      () => isNewest() && setLast((kept) => (kept?.filters === filters ? kept : null)),
    );
  }

  return { reply: last?.reply, follow };
}

/** A `WorkList`'s fetcher, and the reply to its first page for the sums above the list. */
export function useSummedPages<Reply extends { list: unknown[]; total: number }>(
  filters: string,
  request: (page: number) => Promise<Reply>,
) {
  const { reply: firstPage = null, follow } = useListReply<Reply>(filters);

  async function fetcher(page: number): Promise<WorkListPage<Reply['list'][number]>> {
    const asked = request(page);
    if (page === 1) follow(asked);
    const reply = await asked;
    return { items: reply.list, total: reply.total, hasMore: page * PAGE_SIZE < reply.total };
  }

  return { fetcher, firstPage };
}
