import { workHttp } from '@/lib/http/workClient';
import { num, record, records, text } from '@/lib/read/fields';
import { memberBase } from '@/lib/work/leads/links';
import { getActive } from '@/lib/workSession/savedWorkSession';

import { seenOnCard } from '../api';
import type { CardSellBody } from './pricing';
import type { TopUpBody } from './topUp';

/** Makes the unpaid order, its card and its contracts. */
export async function sellCard(body: CardSellBody) {
  const cards = `${memberBase(getActive().portal)}/member-cards?memberId=${body.memberId}` as const;
  const seen = { seenIn: '会员卡管理', seenAt: cards };
  const reply = record(await workHttp.post('/api/cards/sell-with-contract', body, seen));
  return {
    cardId: num(record(reply.card).id) || num(records(reply.cards)[0]?.id) || null,
    orderNo: text(record(reply.order).orderNo),
  };
}

export const rechargeCard = (body: TopUpBody) =>
  workHttp.post('/api/cards/recharge', body, {
    // The same card and amounts mean the same money, even with another type, remark or screenshot.
    about: [body.cardId, body.amount, body.giftAmount ?? 0],
    ...seenOnCard(body.cardId),
  });
