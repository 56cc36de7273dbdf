// How the customers of the past paid. Whatever needed a review has had it.

import { DAY, dayOf, momentOf, now } from '../core/clock.ts';
import { paymentTypeFor, payOrder, type Channel, type Order, type PaidPayment } from '../core/ledger.ts';
import { at } from '../core/queue.ts';
import { stores } from '../core/stores.ts';
import { worthOn } from '../platform/cards/paying.ts';
import { CATEGORY } from '../platform/cards/records.ts';
import { expiryOf, leftOn, shareOf } from '../platform/cards/standing.ts';
import { confirmReceipt } from '../work/finance/reviewing.ts';
import { crewOf } from './clubs.ts';
import type { Customer } from './customers.ts';
import { PRESENT, type Luck } from './day.ts';

/**
 * A repeated entry weighs more: an even pick gives wechat 4 in 7, alipay_isv 2 in 7 and cash 1 in
 * 7.
 */
export const SMALL_SUMS: Channel[] = [
  'wechat',
  'wechat',
  'wechat',
  'wechat',
  'alipay_isv',
  'alipay_isv',
  'cash',
];

export const LARGE_SUMS: Channel[] = [
  'wechat',
  'wechat',
  'wechat',
  'wechat',
  'alipay_isv',
  'alipay_isv',
  'pos',
  'pos',
  'bank',
];

/**
 * The keys matter as much as the words: collect() takes a channel listed here as one that has to
 * wait for a review.
 */
const REVIEW_REMARKS: Partial<Record<Channel, string>> = {
  cash: '现金已清点入账',
  pos: '已与 POS 日结单核对',
  bank: '银行流水已核对',
};

/** Finance reviews offline money the next morning. If that is still to come, the customer scanned a code instead. */
export function collect(order: Order, wanted: Channel): PaidPayment {
  // The order's id spreads the reviews over 570 to 659, the same for an order each time: id 95
  // gives 570 + 5 = 575.
  const reviewAt = momentOf(dayOf(now() + DAY), 570 + (order.id % 90));
  const channel = wanted in REVIEW_REMARKS && reviewAt >= PRESENT ? 'alipay_isv' : wanted;
  const { deskId, financeId } = crewOf(stores.need(order.storeId));
  const typeId = paymentTypeFor(order.businessId, channel).id;
  const payment = payOrder(order, { method: 'desk', typeId, takenBy: order.createdBy ?? deskId });
  if (payment.review) {
    // Only queued here, so the payment still awaits its review when collect() returns.
    at(reviewAt, () => confirmReceipt(payment, { by: financeId, remark: REVIEW_REMARKS[channel] ?? '' }));
  }
  return payment;
}

/**
 * A kind that is missing here matches no category, which leaves such an order to general cards.
 */
const CATEGORY_OF_KIND: Record<string, number> = {
  schedule: CATEGORY.training,
  space: CATEGORY.court,
  group_play: CATEGORY.play,
};

function tryCard(order: Order, customer: Customer): boolean {
  const { card } = customer;
  if (!card?.openedAt || card.openedAt > now() || order.amount === 0) return false;
  const { category, itemType } = card.terms;
  if (category !== CATEGORY.general && category !== CATEGORY_OF_KIND[order.kind]) return false;
  // Read off the card once, then kept on the customer as a running balance that each visit draws
  // down. The copy keeps these subtractions away from what leftOn() returned, and a card without
  // an expiry never runs out by date.
  const left = (customer.left ??= { ...leftOn(card), until: expiryOf(card) ?? Infinity });
  const worth = worthOn(card, order);
  // Judged anew for each order that gets this far, so a cheaper one can clear the flag again.
  customer.runsLow = worth > left.worth || (order.period?.endsAt ?? now()) > left.until;
  if (customer.runsLow) return false;

  // Has to come before the subtractions below, since the share is taken of what was left before
  // this visit.
  const value = shareOf(worth, left);
  payOrder(order, {
    method: 'card',
    card: { cardId: card.id, itemType, worth, value },
    takenBy: order.createdBy,
  });
  left.worth -= worth;
  left.value -= value;
  return true;
}

/** For a court or a seat: off their card if it can pay, else in the way that they ordered. */
export function payForVisit(order: Order, customer: Customer, luck: Luck): void {
  // The order of the two matters: tryCard() pays as it answers, so it must not run for an order
  // that is already paid.
  if (order.state === 'paid' || tryCard(order, customer)) return;
  if (order.createdBy) collect(order, luck.pick(SMALL_SUMS));
  else payOrder(order, { method: 'wechat' });
}
