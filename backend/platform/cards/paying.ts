// Paying an order with a member card.

import { DAY, dayOf, HOUR, momentOf } from '../../core/clock.ts';
import { checkPayable, payOrder, type Order, type Payment } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { CATEGORY, heldCards, ITEM_TYPE, type HeldCard, type Scene } from './records.ts';
import { balanceOf, expiryOf, isGoodAt, isInUse, unitOf, usesOf } from './standing.ts';

/** An order, or one that is yet to be placed, such as a place on a waitlist. */
export type Purchase = Pick<Order, 'kind' | 'memberId' | 'storeId' | 'amount' | 'coupon' | 'period'> & {
  id?: number;
};

/** The price of a purchase on one card, in the card's unit. */
export interface CardQuote {
  unit: ReturnType<typeof unitOf>;
  worth: number;
  couponWorth: number;
  actualWorth: number;
}

const SCENE_OF_KIND: Record<string, Scene> = {
  schedule: 'edu',
  space: 'space',
  group_play: 'play',
  mall: 'shop',
};

const KIND_OF_CATEGORY: Record<number, string> = {
  [CATEGORY.training]: 'schedule',
  [CATEGORY.court]: 'space',
  [CATEGORY.play]: 'group_play',
};

function paysFor({ type }: HeldCard, kind: string): boolean {
  if (type.category !== CATEGORY.general) return KIND_OF_CATEGORY[type.category] === kind;
  // The fee of a member's own group play goes to that member, not to the store.
  return kind !== 'user_group_play';
}

/** A top-up that gives more than it costs takes real money: value could earn its bonus over and over. */
function carriesBonus(purchase: Purchase): boolean {
  const bought = heldCards.find(({ orderId }) => orderId === purchase.id);
  return bought?.type.itemType === ITEM_TYPE.value && bought.item.worth > bought.item.price;
}

/** The member's cards that are good for this purchase, oldest first. Their balance may still be short. */
export const cardsUsableFor = (purchase: Purchase): HeldCard[] =>
  heldCards.where(
    (card) =>
      card.memberId === purchase.memberId &&
      card.openedAt !== null &&
      isInUse(card) &&
      isGoodAt(card, purchase.storeId) &&
      paysFor(card, purchase.kind) &&
      !carriesBonus(purchase) &&
      (purchase.period?.startsAt ?? 0) <= (expiryOf(card) ?? Infinity),
  );

const usableCard = (purchase: Purchase, cardId: number) =>
  cardsUsableFor(purchase).find((card) => card.id === cardId) ?? refuse('该会员卡不能用于本订单');

function memberPrice({ type }: HeldCard, { kind, amount }: Purchase): number {
  const scene = SCENE_OF_KIND[kind];
  const benefit = scene && type.privilege?.[scene];
  if (!benefit) return amount;
  return 'discount' in benefit
    ? Math.round((amount * benefit.discount) / 100)
    : Math.min(amount, benefit.fixedPrice);
}

function worthOn(card: HeldCard, purchase: Purchase): number {
  const { itemType, category, useCovers } = card.type;
  const { period, amount } = purchase;
  if (itemType === ITEM_TYPE.value) return memberPrice(card, purchase);
  if (itemType === ITEM_TYPE.days) return 0;
  // Lessons count by the half hour.
  if (category === CATEGORY.training)
    return period ? Math.ceil((2 * (period.endsAt - period.startsAt)) / HOUR) / 2 : 1;
  return useCovers ? Math.ceil(amount / useCovers) : 1;
}

/** Refuses a card that is not among the usable ones. A coupon is money, and lowers only stored value. */
export function quoteOnCard(purchase: Purchase, cardId: number): CardQuote {
  const card = usableCard(purchase, cardId);
  const worth = worthOn(card, purchase);
  const couponWorth =
    card.type.itemType === ITEM_TYPE.value ? Math.min(worth, purchase.coupon?.worth ?? 0) : 0;
  return { unit: unitOf(card), worth, couponWorth, actualWorth: worth - couponWorth };
}

const dayOfUse = (order: Order) => dayOf(order.period?.startsAt ?? order.createdAt);

/** Weeks begin on Monday, as the 5th of January 1970 did. */
const weekOfUse = (order: Order) =>
  Math.floor((momentOf(dayOfUse(order)) - momentOf('1970-01-05')) / (7 * DAY));

function checkLimits(card: HeldCard, order: Order): void {
  const { dailyLimit, weeklyLimit } = card.type;
  const usesIn = (spanOf: (order: Order) => unknown) =>
    usesOf(card).filter((use) => spanOf(use.order) === spanOf(order)).length;
  if (dailyLimit && usesIn(dayOfUse) >= dailyLimit) refuse(`该卡每日最多使用 ${dailyLimit} 次`);
  if (weeklyLimit && usesIn(weekOfUse) >= weeklyLimit) refuse(`该卡每周最多使用 ${weeklyLimit} 次`);
}

export function payByCard(order: Order, cardId: number): Payment {
  checkPayable(order);
  const card = usableCard(order, cardId);
  const worth = quoteOnCard(order, cardId).actualWorth;
  if (worth > balanceOf(card)) refuse('会员卡余额不足');
  checkLimits(card, order);
  return payOrder(order, { method: 'card', card: { cardId, itemType: card.type.itemType, worth } });
}

/** A card as the payment information offers it. */
export const paymentCardOnWire = (card: HeldCard) => ({
  card_id: card.id,
  card_name: card.type.name,
  card_type: card.type.itemType,
  balance: balanceOf(card),
  unit: unitOf(card),
});
