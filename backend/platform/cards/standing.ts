// How a card stands: nothing here is stored, so a refund gives back what it took by itself.

import { DAY, dayOf, momentOf, now } from '../../core/clock.ts';
import { openRefundOf, orders, payments, type Order } from '../../core/ledger.ts';
import { stores } from '../../core/stores.ts';
import { CATEGORY, EXTENSION_STATUS, extensions, ITEM_TYPE, PAID_TYPE, type HeldCard } from './records.ts';

export const CARD_STATUS = {
  deleted: -2,
  cancelled: -1,
  unpaid: 1,
  inUse: 2,
  usedUp: 3,
  suspended: 4,
  expired: 5,
  refunding: 6,
} as const;

export interface CardUse {
  order: Order;
  worth: number;
  paidAt: number;
}

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** What the card has paid for and was not given back, newest first. */
export const usesOf = (card: HeldCard): CardUse[] =>
  payments
    .where((payment) => payment.card?.cardId === card.id)
    .map(({ orderId, card: charge, paidAt }) => ({
      order: orders.need(orderId),
      worth: charge?.worth ?? 0,
      paidAt,
    }))
    .filter(({ order }) => order.state === 'paid')
    .toSorted((a, b) => b.paidAt - a.paidAt);

const grantedExtensions = (card: HeldCard) =>
  extensions.where(({ cardId, status }) => cardId === card.id && status === EXTENSION_STATUS.granted);

const validDaysOf = (card: HeldCard) =>
  card.item.validDays + sum(grantedExtensions(card).map(({ days }) => days));

/** The last second of its last day; null before it is opened, and for a card that never runs out. */
export function expiryOf(card: HeldCard): number | null {
  if (!card.openedAt || !card.item.validDays) return null;
  return momentOf(dayOf(card.openedAt)) + validDaysOf(card) * DAY - 1000;
}

export const totalOf = (card: HeldCard) =>
  card.type.itemType === ITEM_TYPE.days ? validDaysOf(card) : card.item.worth;

/** What is left, in the card's unit. */
export function balanceOf(card: HeldCard): number {
  if (card.type.itemType === ITEM_TYPE.days) {
    const expiry = expiryOf(card);
    return expiry ? Math.max(0, Math.ceil((expiry - now()) / DAY)) : totalOf(card);
  }
  const fees = grantedExtensions(card).filter(({ paidType }) => paidType === PAID_TYPE.fromValue);
  return (
    card.item.worth - sum(usesOf(card).map(({ worth }) => worth)) - sum(fees.map((fee) => fee.paidAmount))
  );
}

export function unitOf({ type }: HeldCard): '元' | '天' | '课时' | '次' {
  if (type.itemType === ITEM_TYPE.value) return '元';
  if (type.itemType === ITEM_TYPE.days) return '天';
  return type.category === CATEGORY.training ? '课时' : '次';
}

export function statusOf(card: HeldCard): number {
  const order = orders.need(card.orderId);
  if (order.state === 'unpaid') return CARD_STATUS.unpaid;
  if (order.state === 'cancelled') return CARD_STATUS.cancelled;
  if (order.state === 'refunded') return CARD_STATUS.deleted;
  if (openRefundOf(order)) return CARD_STATUS.refunding;
  if (card.suspended) return CARD_STATUS.suspended;
  if ((expiryOf(card) ?? Infinity) < now()) return CARD_STATUS.expired;
  return balanceOf(card) > 0 ? CARD_STATUS.inUse : CARD_STATUS.usedUp;
}

export const isInUse = (card: HeldCard) => statusOf(card) === CARD_STATUS.inUse;

export const isGoodAt = ({ type }: HeldCard, storeId: number) =>
  type.storeIds?.includes(storeId) ??
  stores.need(type.storeId).businessId === stores.get(storeId)?.businessId;
