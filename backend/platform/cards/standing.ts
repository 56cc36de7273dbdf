// How a card stands: its movements less its charges. Nothing here is stored, so a refund gives back by itself.

import { DAY, dayOf, momentOf, now } from '../../core/clock.ts';
import {
  awaitsReview,
  isOpen,
  isPaid,
  openRefundOf,
  orders,
  paymentOf,
  payments,
  refunds,
  type Order,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { sumOf, toHundredths } from '../../core/sums.ts';
import {
  CATEGORY,
  EXTENSION_STATUS,
  extensionsOf,
  ITEM_TYPE,
  movementsOf,
  type CardTerms,
  type HeldCard,
} from './records.ts';

export const CARD_STATUS = {
  deleted: -2,
  cancelled: -1,
  /** Unpaid, or paid with money that finance has yet to find. */
  pending: 1,
  inUse: 2,
  usedUp: 3,
  suspended: 4,
  expired: 5,
  refunding: 6,
} as const;

export interface CardUse {
  order: Order;
  worth: number;
  value: number;
  paidAt: number;
}

const paymentsByCard = payments.index(({ card }) => card?.cardId);
const refundsOfCard = refunds.index(({ snapshot }) => snapshot?.cardId);

const fieldSum = <Field extends string>(field: Field, rows: Record<Field, number>[]) =>
  sumOf(rows, (row) => row[field]);

/** All that the card has paid for, newest first. */
export const chargesOf = (card: HeldCard): CardUse[] =>
  paymentsByCard(card.id)
    .filter(isPaid)
    .flatMap(({ orderId, card: charge, paidAt }) =>
      charge ? { order: orders.need(orderId), worth: charge.worth, value: charge.value, paidAt } : [],
    )
    .toSorted((a, b) => b.paidAt - a.paidAt);

/** Those charges that were not refunded. */
export const usesOf = (card: HeldCard) => chargesOf(card).filter(({ order }) => order.state === 'paid');

/** The day on which the paid court or lesson took place; null before it begins, when the day of the charge counts. */
export const dayTaken = ({ period }: Order) =>
  period && period.startsAt <= now() ? dayOf(period.startsAt) : null;

/** The sum over `usesOf`, without its lists: every row of every list of cards asks for it. */
function spentOf(card: HeldCard, field: 'worth' | 'value'): number {
  let spent = 0;
  for (const payment of paymentsByCard(card.id)) {
    if (payment.card && isPaid(payment) && orders.get(payment.orderId)?.state === 'paid') {
      spent += payment.card[field];
    }
  }
  return spent;
}

export const isTimeCard = (card: HeldCard) => card.terms.itemType === ITEM_TYPE.days;

const grantedDays = (card: HeldCard) =>
  fieldSum(
    'days',
    extensionsOf(card.id).filter(({ status }) => status === EXTENSION_STATUS.granted),
  );

/** All that the card holds, with what has been used of it. */
export const totalOf = (card: HeldCard) =>
  fieldSum('total', movementsOf(card.id)) + (isTimeCard(card) ? grantedDays(card) : 0);

/** For how many days from its opening the card is good. */
const daysOf = (card: HeldCard) =>
  (isTimeCard(card) ? fieldSum('worth', movementsOf(card.id)) : card.terms.validDays) + grantedDays(card);

export const daysBetween = (from: number, to: number) => (momentOf(dayOf(to)) - momentOf(dayOf(from))) / DAY;

/** With the days of a pause that still lasts. */
export const shiftOf = ({ shiftDays, pausedAt, openedAt }: HeldCard) =>
  shiftDays + (pausedAt && openedAt ? daysBetween(Math.max(pausedAt, openedAt), now()) : 0);

/** The last second of its last day; null before it is opened, and for a card that never runs out. */
export function expiryOf(card: HeldCard): number | null {
  const { openedAt, terms } = card;
  if (!openedAt || !(isTimeCard(card) || terms.validDays)) return null;
  return momentOf(dayOf(openedAt)) + (daysOf(card) + shiftOf(card) - card.cutDays) * DAY - 1000;
}

/** Without top-ups whose money finance has yet to find, and may yet take back. That of a sale keeps the whole card waiting. */
const settledMovementsOf = (card: HeldCard) =>
  movementsOf(card.id).filter(({ orderId }) => {
    const payment = orderId && orderId !== card.orderId && paymentOf(orders.need(orderId));
    return !payment || !awaitsReview(payment);
  });

/** What can be spent, handed back or passed on now, in the card's unit. */
export function balanceOf(card: HeldCard): number {
  if (!isTimeCard(card)) {
    return toHundredths(fieldSum('worth', settledMovementsOf(card)) - spentOf(card, 'worth'));
  }
  const expiry = expiryOf(card);
  return expiry ? Math.max(0, Math.ceil((expiry - now()) / DAY)) : daysOf(card);
}

export const awaitedOn = (card: HeldCard) =>
  fieldSum('worth', movementsOf(card.id)) - fieldSum('worth', settledMovementsOf(card));

/** What is left, also of money that finance has yet to find. */
export const heldOn = (card: HeldCard) => balanceOf(card) + awaitedOn(card);

export function checkSpendable(card: HeldCard, worth: number, tooMuch: string): void {
  if (worth > heldOn(card)) refuse(tooMuch);
  if (worth > balanceOf(card)) refuse('充值款待财务核验，核验通过后才能使用');
}

/** The cents of the balance's price that are not yet earned. Those of a time card run down by the day. */
export function valueLeftOf(card: HeldCard): number {
  const moved = fieldSum('value', settledMovementsOf(card));
  if (!isTimeCard(card)) return moved - spentOf(card, 'value');
  const days = daysOf(card);
  return days > 0 ? Math.floor((moved * balanceOf(card)) / days) : 0;
}

/** The value that a movement must have for `value` to be left. */
export function valueToReach(card: HeldCard, value: number): number {
  const balance = balanceOf(card);
  if (!isTimeCard(card) || balance === 0) return value - valueLeftOf(card);
  return Math.ceil((value * daysOf(card)) / balance) - fieldSum('value', movementsOf(card.id));
}

/** The share of the value left that this much worth stands for. The last of it takes what rounding left over. */
export const shareOf = (worth: number, left: { worth: number; value: number }) =>
  worth > 0 ? Math.floor(Number(((worth * left.value) / left.worth).toPrecision(15))) : 0;

export const leftOn = (card: HeldCard) => ({ worth: balanceOf(card), value: valueLeftOf(card) });

export const valueOf = (card: HeldCard, worth: number) => shareOf(worth, leftOn(card));

export function unitOf({ terms }: { terms: CardTerms }): '元' | '天' | '课时' | '次' {
  if (terms.itemType === ITEM_TYPE.value) return '元';
  if (terms.itemType === ITEM_TYPE.days) return '天';
  return terms.category === CATEGORY.training ? '课时' : '次';
}

export const saleOf = ({ orderId }: HeldCard) => (orderId === null ? null : orders.need(orderId));

export const creditOf = (card: HeldCard) => saleOf(card)?.credit ?? card.credit;

const isRefunding = (card: HeldCard) => card.heldForRefund || refundsOfCard(card.id).some(isOpen);

export function statusOf(card: HeldCard): number {
  const sale = saleOf(card);
  if (sale?.state === 'cancelled') return CARD_STATUS.cancelled;
  if (card.state === 'closed') return CARD_STATUS.deleted;
  if (isRefunding(card) || (sale && openRefundOf(sale))) return CARD_STATUS.refunding;
  if (card.state === 'pending') return CARD_STATUS.pending;
  if (card.state === 'suspended') return CARD_STATUS.suspended;
  if ((expiryOf(card) ?? Infinity) < now()) return CARD_STATUS.expired;
  return heldOn(card) > 0 ? CARD_STATUS.inUse : CARD_STATUS.usedUp;
}

export const isInUse = (card: HeldCard) => statusOf(card) === CARD_STATUS.inUse;

const HOLDING: number[] = [
  CARD_STATUS.pending,
  CARD_STATUS.inUse,
  CARD_STATUS.suspended,
  CARD_STATUS.refunding,
];

/** Whether its holder would lose something with it. */
export const holdsWorth = (card: HeldCard) => HOLDING.includes(statusOf(card));

export const isGoodAt = (card: HeldCard, storeId: number) =>
  card.terms.storeIds?.includes(storeId) ??
  stores.need(card.storeId).businessId === stores.get(storeId)?.businessId;
