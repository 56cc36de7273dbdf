// How worth gets onto a card: by its sale, and by topping it up.

import { DAY, now } from '../../core/clock.ts';
import {
  amountDue,
  cancelOrder,
  defineOrderKind,
  ordersOfMember,
  paymentOf,
  payOrder,
  type DeskTender,
  type Line,
  type Order,
  type OrderDraft,
} from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { MOST_CENTS } from '../../core/money.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { issueContract, requireSigned } from '../esign/contracts.ts';
import { comesWithSale } from '../esign/templateRecords.ts';
import {
  cardsOfMember,
  CATEGORY,
  heldCards,
  ITEM_TYPE,
  moveCard,
  movements,
  movementsOf,
  type CardItem,
  type CardType,
  type HeldCard,
  type Opening,
} from './records.ts';
import { balanceOf, CARD_STATUS, heldOn, isInUse, statusOf, valueLeftOf } from './standing.ts';

const STAFF_SALE_PAY_WINDOW = DAY;

const LINE_OF_CATEGORY: Record<number, Line> = {
  [CATEGORY.training]: 'edu',
  [CATEGORY.court]: 'space',
  [CATEGORY.play]: 'play',
};

const lineOf = (category: number) => LINE_OF_CATEGORY[category] ?? 'other';

const cardsBySale = heldCards.index((card) => card.orderId);

export const cardSoldBy = (orderId: number): HeldCard | undefined => cardsBySale(orderId)[0];

/** What an order brought in, be that cash or the value taken off another card. */
function takingsOf(order: Order): number {
  const payment = paymentOf(order);
  return payment?.card?.value ?? payment?.cash ?? 0;
}

/** Sets the card's value to what was paid for it, which finance may still correct or reject. */
function valueSale(order: Order): void {
  const sale = movementsOf(cardSoldBy(order.id)?.id ?? 0).find(({ kind }) => kind === 'sale');
  if (sale) movements.update(sale, { value: takingsOf(order) });
}

export function setOpening(card: HeldCard, opening: Opening): void {
  heldCards.update(card, { opening });
  const open = () => card.opening === opening && heldCards.update(card, { openedAt: card.openedAt ?? now() });
  if (opening === 'at-once') open();
  if (typeof opening === 'object') at(Math.max(opening.at, now()), open);
}

export const cardOrders = defineOrderKind<{ type: CardType; item: CardItem }>('card', {
  line: 'other',
  describe: ({ detail }) => ({ card_name: detail.type.name, item_name: detail.item.name }),
  beforePay: requireSigned,
  onPaid: valueSale,
  onCancelled: valueSale,
  onConfirmed(order) {
    const card = cardSoldBy(order.id);
    if (!card) return;
    valueSale(order);
    heldCards.update(card, { state: 'active' });
    setOpening(card, card.opening);
  },
  leavesRest: (_, { snapshot, worth }) =>
    snapshot ? heldOn(heldCards.need(snapshot.cardId)) > worth : undefined,
  onRefunded(order, refund) {
    // Money given back without any worth, such as an overpayment, only makes the card cheaper.
    const card = refund.snapshot ? undefined : cardSoldBy(order.id);
    if (!card) return;
    const isWhole = order.state === 'refunded';
    const [worth, value] = isWhole ? [balanceOf(card), valueLeftOf(card)] : [0, refund.amount];
    moveCard(card, 'refund', -worth, -value, { orderId: order.id, by: refund.appliedBy });
    if (isWhole) heldCards.update(card, { state: 'closed' });
  },
});

type Newborn = Pick<HeldCard, 'memberId' | 'storeId' | 'orderId' | 'state' | 'opening'> &
  Partial<Pick<HeldCard, 'id' | 'advisorId' | 'coachId'>>;

/** A card without any worth yet. It takes a copy of the terms, so that changing one card changes no other. */
export function issueCard(type: CardType, item: CardItem, fields: Newborn): HeldCard {
  const { name, category, itemType, storeIds, dailyLimit, weeklyLimit, monthlyLimit, useCovers, privilege } =
    type;
  const terms = {
    name,
    category,
    itemType,
    storeIds,
    dailyLimit,
    weeklyLimit,
    monthlyLimit,
    useCovers,
    privilege,
  };
  return heldCards.add({
    ...fields,
    typeId: type.id,
    itemId: item.id,
    terms: structuredClone({ ...terms, validDays: item.validDays }),
    advisorId: fields.advisorId ?? null,
    coachId: fields.coachId ?? null,
    createdAt: now(),
    openedAt: null,
    pausedAt: null,
    shiftDays: 0,
    cutDays: 0,
    heldForRefund: false,
  });
}

/** What staff may add to a sale. A custom card is sold as a copy of its type and item with other terms. */
export interface Sale extends Partial<
  Pick<OrderDraft<unknown>, 'storeId' | 'discount' | 'createdBy' | 'remark' | 'credit'>
> {
  /** Seeds may choose it. */
  cardId?: number;
  /** Worth that comes free with the card. */
  gift?: number;
  opening?: Opening;
}

/** Whether the next sale is a renewal. Having paid for a trial or a court does not make it one. */
const hasBoughtCard = (memberId: number, storeId: number) =>
  ordersOfMember(memberId).some(
    (order) =>
      cardOrders.is(order) && order.businessId === stores.need(storeId).businessId && paymentOf(order),
  );

/** A sale counts for the channel that brought the member, wherever it is made. */
const channelOf = (memberId: number, storeId: number) =>
  fileOf(memberId, stores.need(storeId).businessId)?.channelId;

/** Places the order for a card, with the contracts that its type asks for. */
export function orderCard(memberId: number, type: CardType, item: CardItem, sale: Sale = {}) {
  // A training card waits for its first lesson, unless the member opens it before. So does a renewal, whose days
  // would run beside those of the card that is still good.
  const isRenewal =
    item.validDays > 0 && cardsOfMember(memberId).some((card) => card.typeId === type.id && isInUse(card));
  const usualOpening = type.category === CATEGORY.training || isRenewal ? 'first-use' : 'at-once';
  const { cardId, gift = 0, opening = usualOpening, storeId = type.storeId, ...placing } = sale;
  if (stores.need(storeId).closed) refuse('该门店已暂停营业');
  const order = cardOrders.place({
    ...placing,
    credit: {
      isNew: !hasBoughtCard(memberId, storeId),
      channelId: channelOf(memberId, storeId),
      ...placing.credit,
    },
    memberId,
    storeId,
    line: lineOf(type.category),
    title: `${type.name} · ${item.name}`,
    amount: item.price,
    payBy: sale.createdBy ? now() + STAFF_SALE_PAY_WINDOW : undefined,
    detail: { type, item },
  });
  for (const template of type.contracts) {
    if (comesWithSale(order.businessId, template, !!order.createdBy)) issueContract(order, template);
  }

  const { advisorId, coachId } = order.credit;
  const fields = { id: cardId, orderId: order.id, memberId, storeId, advisorId, coachId, opening };
  const card = issueCard(type, item, { ...fields, state: 'pending' });
  const source = { orderId: order.id, by: order.createdBy };
  // Its value is known only once the money is.
  moveCard(card, 'sale', item.worth, 0, source);
  if (gift > 0) moveCard(card, 'gift', gift, 0, source);
  return { order, card };
}

export function openCard(card: HeldCard): void {
  if (card.openedAt) refuse('该卡已开卡');
  if (!isInUse(card)) refuse('该卡当前状态不能开卡');
  heldCards.update(card, { openedAt: now() });
}

export const topUpOrders = defineOrderKind<{ card: HeldCard; gift: number }>('topup', {
  line: 'other',
  type: 'card',
  describe: ({ detail }) => ({ card_name: detail.card.terms.name }),
  fixedAmount: true,
  onPaid(order) {
    const { card, gift } = order.detail;
    const source = { orderId: order.id, by: order.createdBy };
    moveCard(card, 'top-up', amountDue(order), takingsOf(order), source);
    if (gift > 0) moveCard(card, 'gift', gift, 0, source);
  },
  onCancelled({ id, detail }) {
    for (const movement of movementsOf(detail.card.id)) {
      if (movement.orderId === id) movements.remove(movement.id);
    }
  },
  onRefunded({ id, state, detail: { card, gift } }, { snapshot, amount, fee, appliedBy }) {
    if (snapshot || card.state === 'closed') return;
    const worth = amount + fee + (state === 'refunded' ? gift : 0);
    moveCard(card, 'refund', -worth, -(amount + fee), { orderId: id, by: appliedBy });
  },
});

/** Placed and paid in one step; the worth is there at once. */
export function topUp(card: HeldCard, amount: number, gift: number, tender: DeskTender): Order {
  const status = statusOf(card);
  if (card.terms.itemType !== ITEM_TYPE.value) refuse('只有金额卡可以充值');
  if (status !== CARD_STATUS.inUse && status !== CARD_STATUS.usedUp) refuse('该卡当前状态不能充值');
  const isSum = (cents: number) => Number.isInteger(cents) && cents >= 0 && cents <= MOST_CENTS;
  if (amount === 0 || !isSum(amount) || !isSum(gift)) refuse('充值金额不正确');
  const { memberId, storeId, advisorId, coachId, terms } = card;
  const order = topUpOrders.place({
    memberId,
    storeId,
    line: lineOf(terms.category),
    title: `${terms.name} · 充值`,
    amount,
    createdBy: tender.takenBy,
    credit: { advisorId, coachId, channelId: channelOf(memberId, storeId) },
    detail: { card, gift },
  });
  try {
    payOrder(order, tender);
  } finally {
    if (order.state === 'unpaid') cancelOrder(order);
  }
  return order;
}
