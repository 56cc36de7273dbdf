import { buyMemberCard } from './api';
import type { CardOfferItem, CardTypeOffer } from './types';

/** Answers the order to pay. */
export async function orderCard(
  stadiumId: number,
  card: CardTypeOffer,
  item: CardOfferItem,
): Promise<number> {
  const { orderId } = await buyMemberCard(stadiumId, card.id, item.itemId);
  if (orderId <= 0) throw new Error('购卡失败');
  return orderId;
}
