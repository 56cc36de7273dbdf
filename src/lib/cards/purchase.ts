import { sendNew } from '@/lib/http/sendOnce';
import { listOrders } from '@/lib/orders/api';
import { ORDER } from '@/lib/orders/types';

import { buyMemberCard } from './api';
import type { CardOfferItem, CardTypeOffer } from './types';

async function listUnpaid() {
  const { orders } = await listOrders(1, String(ORDER.unpaid), 'card');
  return orders.map((order) => ({ ...order, id: order.orderId }));
}

/** Answers the order to pay. The same card may be bought twice, so only an order that is new counts as this one. */
export async function orderCard(
  stadiumId: number,
  card: CardTypeOffer,
  item: CardOfferItem,
): Promise<number> {
  const { orderId } = await sendNew(
    listUnpaid,
    () => buyMemberCard(stadiumId, card.id, item.itemId),
    (added) =>
      added.find(
        (order) =>
          order.stadiumId === stadiumId &&
          order.amount === item.price &&
          order.itemName.startsWith(card.name),
      ),
  );
  if (orderId <= 0) throw new Error('购卡失败');
  return orderId;
}
