/*
 * Gathers a member's cards page by page until the total given with the first page is reached; 250
 * cards take three requests.
 */
import * as membersApi from '@/lib/work/facades/membersApi';

import type { HistoryScope } from './types';

const PAGE_SIZE = 100;

/** Every card of a member, however many pages that takes. */
export async function allCardsOf(memberId: number, historyScope: HistoryScope) {
  const ask = (page: number) => membersApi.memberCards({ memberId, historyScope, page, pageSize: PAGE_SIZE });
  const { list: cards, total } = await ask(1);
  for (let page = 2; cards.length < total; page += 1) {
    const { list } = await ask(page);
    // Without this, a total that has shrunk meanwhile would keep the loop asking forever.
    if (list.length === 0) throw new Error('会员卡记录已变化，请刷新重试');
    cards.push(...list);
  }
  return cards;
}
