// Paying an order with a member card.

import { DAY, dayOf, momentOf, now } from '../../core/clock.ts';
import {
  checkPayable,
  offerOn,
  payOrder,
  setCoupon,
  setDiscount,
  unpaidOfBatch,
  type Order,
  type PaidPayment,
  type Payment,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { cardSoldBy } from './buying.ts';
import { cardsOfMember, CATEGORY, heldCards, ITEM_TYPE, type HeldCard, type Scene } from './records.ts';
import {
  awaitedOn,
  balanceOf,
  CARD_STATUS,
  checkSpendable,
  expiryOf,
  isGoodAt,
  isTimeCard,
  statusOf,
  totalOf,
  unitOf,
  usesOf,
  valueOf,
} from './standing.ts';
import { endPause } from './validity.ts';

/** An order, or one that is yet to be placed, such as a place on a waitlist. */
export type Purchase = Pick<Order, 'kind' | 'memberId' | 'storeId' | 'amount' | 'coupon' | 'period'> &
  Partial<Pick<Order, 'id' | 'line' | 'discount' | 'usage' | 'createdAt'>>;

/** The price of a purchase on one card, in the card's unit. */
interface CardQuote {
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

export const KIND_OF_CATEGORY: Record<number, string> = {
  [CATEGORY.training]: 'schedule',
  [CATEGORY.court]: 'space',
  [CATEGORY.play]: 'group_play',
};

/** What is paid to a member or an independent coach cannot come off a store's card, nor can a general receipt. */
const paysFor = ({ terms }: HeldCard, { kind, line }: Purchase) =>
  line !== null &&
  kind !== 'general' &&
  (terms.category === CATEGORY.general || KIND_OF_CATEGORY[terms.category] === kind);

/** Buying a card that holds more than it costs takes real money: value could earn its bonus over and over. */
function carriesBonus({ id, amount }: Purchase): boolean {
  const bought = id === undefined ? undefined : cardSoldBy(id);
  return bought?.terms.itemType === ITEM_TYPE.value && totalOf(bought) > amount;
}

const NO_GOOD = '该会员卡不能用于本订单';

const OUT_OF_USE: Record<number, string> = {
  [CARD_STATUS.usedUp]: '该会员卡已用完',
  [CARD_STATUS.suspended]: '该会员卡已停用',
  [CARD_STATUS.expired]: '该会员卡已过期',
  [CARD_STATUS.refunding]: '该会员卡正在退款，暂不能使用',
};

/** Why the card is no good for this purchase, whatever its balance; the empty text when it is. */
function faultOf(card: HeldCard, purchase: Purchase): string {
  const status = statusOf(card);
  const isOpen = card.openedAt !== null || card.opening === 'first-use';
  if (!paysFor(card, purchase) || carriesBonus(purchase)) return NO_GOOD;
  if (!isGoodAt(card, purchase.storeId)) return '该会员卡不能在本门店使用';
  if (status !== CARD_STATUS.inUse || !isOpen) return OUT_OF_USE[status] ?? NO_GOOD;
  return (purchase.period?.startsAt ?? 0) > (expiryOf(card) ?? Infinity) ? '该会员卡到使用那天已过期' : '';
}

const cardsOfBuyer = ({ memberId }: Purchase) => (memberId === null ? [] : cardsOfMember(memberId));

function usableCard(purchase: Purchase, cardId: number): HeldCard {
  const card = cardsOfBuyer(purchase).find(({ id }) => id === cardId) ?? refuse(NO_GOOD);
  const fault = faultOf(card, purchase);
  return fault ? refuse(fault) : card;
}

function memberPrice({ terms }: HeldCard, { kind, amount }: Purchase): number {
  const scene = SCENE_OF_KIND[kind];
  const benefit = scene && terms.privilege?.[scene];
  if (!benefit) return amount;
  return 'discount' in benefit
    ? Math.round((amount * benefit.discount) / 100)
    : Math.min(amount, benefit.fixedPrice);
}

/** In the card's unit, before any coupon or discount. */
export function worthOn(card: HeldCard, purchase: Purchase): number {
  const { itemType, category, useCovers } = card.terms;
  const { amount, usage } = purchase;
  if (itemType === ITEM_TYPE.value) return memberPrice(card, purchase);
  if (itemType === ITEM_TYPE.days) return 0;
  if (category === CATEGORY.training) return usage?.lessonUnits ?? 1;
  return useCovers ? Math.ceil(amount / useCovers) : (usage?.seats ?? 1);
}

/**
 * The member's cards that are good for this purchase. An open time card comes first, which costs nothing, and last what
 * holds too little. Of each unit those in use come before the next, whose days should not begin, and then the cheapest.
 */
export function cardsUsableFor(purchase: Purchase): HeldCard[] {
  const cards = cardsOfBuyer(purchase).filter((card) => !faultOf(card, purchase));
  const units = cards.map(unitOf);
  const placeOf = (card: HeldCard) => {
    if (worthOn(card, purchase) > balanceOf(card)) return cards.length;
    return card.openedAt && isTimeCard(card) ? -1 : units.indexOf(unitOf(card));
  };
  const isNext = ({ openedAt }: HeldCard) => (openedAt ? 0 : 1);
  return cards.toSorted(
    (a, b) => placeOf(a) - placeOf(b) || isNext(a) - isNext(b) || worthOn(a, purchase) - worthOn(b, purchase),
  );
}

/** A coupon or a discount is money, and lowers only stored value. */
const offerWorthOn = (card: HeldCard, { coupon, discount = 0 }: Purchase) =>
  card.terms.itemType === ITEM_TYPE.value ? offerOn({ coupon, discount }) : 0;

/** Refuses a card that is not among the usable ones. */
export function quoteOnCard(purchase: Purchase, cardId: number): CardQuote {
  const card = usableCard(purchase, cardId);
  const worth = worthOn(card, purchase);
  const couponWorth = Math.min(worth, offerWorthOn(card, purchase));
  return { unit: unitOf(card), worth, couponWorth, actualWorth: worth - couponWorth };
}

const dayOfUse = (order: Purchase) => dayOf(order.period?.startsAt ?? order.createdAt ?? now());

/** Weeks begin on Monday, as the 5th of January 1970 did. */
const weekOfUse = (order: Purchase) =>
  Math.floor((momentOf(dayOfUse(order)) - momentOf('1970-01-05')) / (7 * DAY));

const monthOfUse = (order: Purchase) => dayOfUse(order).slice(0, 7);

export function checkLimits(card: HeldCard, wanted: Purchase[]): void {
  const { dailyLimit, weeklyLimit, monthlyLimit } = card.terms;
  const all = [...usesOf(card).map((use) => use.order), ...wanted];
  const exceeds = (limit: number, spanOf: (order: Purchase) => unknown) =>
    limit > 0 && wanted.some((order) => all.filter((use) => spanOf(use) === spanOf(order)).length > limit);
  if (exceeds(dailyLimit, dayOfUse)) refuse(`该卡每日最多使用 ${dailyLimit} 次`);
  if (exceeds(weeklyLimit, weekOfUse)) refuse(`该卡每周最多使用 ${weeklyLimit} 次`);
  if (exceeds(monthlyLimit, monthOfUse)) refuse(`该卡每月最多使用 ${monthlyLimit} 次`);
}

type Notes = Partial<Pick<Payment, 'remark' | 'takenBy'>>;

/** What all these purchases would take off the card. Refuses unless it could pay every one. */
export function worthOfAll(wanted: Purchase[], cardId: number): number {
  const worth = sumOf(wanted, (order) => quoteOnCard(order, cardId).actualWorth);
  const card = heldCards.need(cardId);
  checkSpendable(card, worth, '会员卡余额不足');
  checkLimits(card, wanted);
  return worth;
}

function checkCharges(wanted: Order[], cardId: number): void {
  wanted.forEach(checkPayable);
  worthOfAll(wanted, cardId);
}

function charge(order: Order, cardId: number, notes: Notes): PaidPayment {
  const card = heldCards.need(cardId);
  const worth = Math.max(0, worthOn(card, order) - offerWorthOn(card, order));
  const { itemType } = card.terms;
  // An offer takes nothing off uses, lessons or days, so a coupon stays the member's.
  if (itemType !== ITEM_TYPE.value) {
    setCoupon(order, null);
    setDiscount(order, 0);
  }
  endPause(card);
  if (!card.openedAt) heldCards.update(card, { openedAt: now(), openedBy: order.id });
  const taken = { cardId: card.id, itemType, worth, value: valueOf(card, worth) };
  return payOrder(order, { ...notes, method: 'card', card: taken });
}

export function payByCard(order: Order, cardId: number, notes: Notes = {}): PaidPayment {
  checkCharges([order], cardId);
  return charge(order, cardId, notes);
}

/** Pays every unpaid order of this order's batch, or none. */
export function payBatchByCard(order: Order, cardId: number, notes: Notes = {}): PaidPayment[] {
  checkPayable(order);
  const batch = unpaidOfBatch(order);
  checkCharges(batch, cardId);
  return batch.map((each) => charge(each, cardId, notes));
}

/** A card as the payment information offers it. */
export const paymentCardOnWire = (card: HeldCard) => ({
  card_id: card.id,
  card_name: card.terms.name,
  card_type: card.terms.itemType,
  balance: balanceOf(card),
  awaited_worth: awaitedOn(card),
  unit: unitOf(card),
});

/** Uses and lessons go out in hundredths, like money, and also as they are. */
export function quoteOnWire({ unit, worth, couponWorth, actualWorth }: CardQuote) {
  const amounts = { worth, coupon_worth: couponWorth, actual_worth: actualWorth };
  if (unit === '元' || unit === '天') return { unit, ...amounts };
  const fields = Object.entries(amounts).flatMap(([name, amount]) => [
    [name, Math.round(amount * 100)],
    [`${name}_raw`, amount],
  ]);
  return { unit, ...Object.fromEntries(fields) };
}
