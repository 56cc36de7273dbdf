import { now } from '../../core/clock.ts';
import { defineOrderKind } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { issueContract, requireSigned } from '../esign/contracts.ts';
import { CATEGORY, heldCards, type CardItem, type CardType, type HeldCard } from './records.ts';
import { isInUse } from './standing.ts';

const cardOrders = defineOrderKind<{ type: CardType; item: CardItem }>('card', {
  describe: ({ detail }) => ({ card_name: detail.type.name, item_name: detail.item.name }),
  beforePay: requireSigned,
  onPaid(order) {
    const card = heldCards.find(({ orderId }) => orderId === order.id);
    // A training card waits for its first lesson: the member opens it.
    if (card && card.type.category !== CATEGORY.training) card.openedAt = now();
  },
});

/** Places the order for a card, with the contracts that its type asks for. Seeds may choose the card's id. */
export function orderCard(memberId: number, type: CardType, item: CardItem, id?: number): HeldCard {
  const { storeId } = type;
  if (stores.need(storeId).closed) refuse('该门店已暂停营业');
  const title = `${type.name} · ${item.name}`;
  const order = cardOrders.place({ memberId, storeId, title, amount: item.price, detail: { type, item } });
  for (const template of type.contracts) issueContract(order, template);
  return heldCards.add({ id, orderId: order.id, memberId, type, item, openedAt: null, suspended: false });
}

export function openCard(card: HeldCard): void {
  if (card.openedAt) refuse('该卡已开卡');
  if (!isInUse(card)) refuse('该卡当前状态不能开卡');
  card.openedAt = now();
}
