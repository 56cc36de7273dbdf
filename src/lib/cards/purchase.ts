import { sendOnce } from '@/lib/http/sendOnce';
import { listOrders } from '@/lib/orders/api';
import { ORDER_STATUS } from '@/lib/orders/types';

import { buyMemberCard } from './api';
import type { CardOfferItem, CardTypeOffer } from './types';

/** Answers the order to pay, also when only the reply was lost: a second order would sell the card twice. */
export async function orderCard(
  stadiumId: number,
  card: CardTypeOffer,
  item: CardOfferItem,
): Promise<number> {
  const { orderId } = await sendOnce(buyMemberCard(stadiumId, card.id, item.itemId), async () => {
    const { orders } = await listOrders(1, String(ORDER_STATUS.unpaid), 'card');
    return orders.find(
      (order) =>
        order.stadiumId === stadiumId && order.amount === item.price && order.itemName.startsWith(card.name),
    );
  });
  if (orderId <= 0) throw new Error('购卡失败');
  return orderId;
}
