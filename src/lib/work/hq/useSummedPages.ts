import type { WorkListPage } from '@/lib/work/kit/paging';
import { useListReply } from '@/lib/work/kit/useListReply';

export const PAGE_SIZE = 20;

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
