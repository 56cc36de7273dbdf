/*
 * Shapes what the checkout desk gets to see: orders with their payment, sessions, payment types,
 * coupons and cards. One base shape of an order serves both the payment view and the answer about
 * a payment, so a field added there reaches both. Moments go out as ISO text, while the times of a
 * session go out as a date with minutes.
 */
import { endMinutesOf, isoText, isoTextOrNull, minutesOf } from '../../core/clock.ts';
import {
  amountDue,
  CLASS_OF_CHANNEL,
  paymentOf,
  sellerOfStore,
  type MemberOrder,
  type Order,
  type PaymentType,
} from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { ITEM_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import { expiryOf } from '../../platform/cards/standing.ts';
import { couponsOpenTo } from '../../platform/payment/coupons.ts';
import { dayOfSession, type Session } from '../../platform/signup/records.ts';
import { paysOneSeatOnly } from '../../platform/signup/signups.ts';
import { memberOf, paymentCardToWire } from '../courts/orderWire.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import type { Desk } from './access.ts';
import { usableTypesOf } from './collecting.ts';

/**
 * The coupon's discount is capped at the order's amount: a coupon worth 5000 on an order of 3000
 * shows 3000. `cashAmount` comes from the ledger and is not worked out from the discounts here.
 */
const orderToWire = (order: Order) => ({
  id: order.id,
  orderNo: order.no,
  title: order.title,
  createdAt: isoText(order.createdAt),
  status: orderStatusOf(order),
  stadiumId: order.storeId,
  memberId: fileOf(order.memberId ?? 0, order.businessId)?.id,
  amount: order.amount,
  cashAmount: amountDue(order),
  manualDiscountAmount: order.discount,
  couponDiscountAmount: Math.min(order.amount, order.coupon?.worth ?? 0),
  couponId: order.coupon?.id ?? null,
});

/** Tells a desk that lost a reply whether the payment was its own. */
export function orderWithPayment(order: Order) {
  // Without a payment the field stays empty, which tells the desk that nothing was taken.
  const payment = paymentOf(order);
  return {
    ...orderToWire(order),
    payment: payment && {
      paymentTypeId: payment.typeId,
      cardId: payment.card?.cardId,
      staffId: payment.takenBy,
    },
  };
}

/**
 * The deadline is sent only while the order is unpaid; in any other state it is null.
 */
export const payView = ({ order, acting }: Desk) => ({
  order: orderToWire(order),
  member: memberOf(order as MemberOrder, acting),
  orderRemark: order.remark,
  payExpiresAt: isoTextOrNull(order.state === 'unpaid' ? order.payBy : null),
});

export const sessionToWire = (session: Session) => ({
  name: session.name,
  date: dayOfSession(session),
  startMin: minutesOf(session.startsAt),
  endMin: endMinutesOf(session.endsAt),
});

/**
 * The type's own seller goes first, then the store's. With neither it is null.
 */
export const typeToWire = ({ id, name, channel, sellerId }: PaymentType, storeId?: number) => ({
  id,
  name,
  channel,
  status: 1,
  sellerId: sellerId ?? (storeId ? sellerOfStore(storeId).id : null),
});

export const unionChannelsOf = ({ businessId }: Order) => ({
  channels: usableTypesOf(businessId)
    .filter(({ channel }) => CLASS_OF_CHANNEL[channel] === 'online')
    .map(({ id, name }) => ({ id, name })),
});

export const couponsToWire = (order: Order) =>
  couponsOpenTo(order as MemberOrder).map(({ id, name, worth, leastAmount, endsAt }) => ({
    id,
    couponName: name,
    minAmount: leastAmount,
    discountType: 1,
    value: worth,
    expireAt: isoText(endsAt),
  }));

export function candidateToWire(card: HeldCard) {
  const head = paymentCardToWire(card);
  return {
    ...head,
    category: card.terms.category,
    effectiveSurplusWorth: head.surplusWorth,
    singleSeatPerSchedule: paysOneSeatOnly(card),
    expireAt: isoTextOrNull(expiryOf(card)),
  };
}

/**
 * The worth lands in one of the two fields: 5000 on a value card gives 5000 and 0, while 2 on any
 * other card gives 0 and 2.
 */
export const quoteToWire = ({ terms: { itemType } }: HeldCard, worth: number) => ({
  itemType,
  consumeWorth: itemType === ITEM_TYPE.value ? worth : 0,
  consumeCount: itemType === ITEM_TYPE.value ? 0 : worth,
});
