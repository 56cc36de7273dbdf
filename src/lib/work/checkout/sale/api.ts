import { workHttp } from '@/lib/http/workClient';
import { num, record, records, text } from '@/lib/read/fields';

import type { CardSellBody } from './pricing';
import type { TopUpBody } from './topUp';

/** With the same key, a request that is sent again is carried out once. */
interface Keyed {
  requestId: string;
}

/** Makes the unpaid order, its card and its contracts. */
export async function sellCard(body: CardSellBody & Keyed) {
  const reply = record(await workHttp.post('/api/cards/sell-with-contract', body));
  return {
    cardId: num(record(reply.card).id) || num(records(reply.cards)[0]?.id) || null,
    orderNo: text(record(reply.order).orderNo),
  };
}

export const rechargeCard = (body: TopUpBody & Keyed) => workHttp.post('/api/cards/recharge', body);
