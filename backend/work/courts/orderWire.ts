/*
 * Turns court orders, with their payments, refunds, cards and members, into what the staff app
 * receives. It only reads; nothing here changes a record. The list row and the full detail share
 * one head, so status and amounts agree between them, and both take the member from the same
 * place, where phone numbers are masked for staff who may not see them. Amounts paid by card go
 * through one conversion, so that they can stand beside cash.
 */
import { hhmm, isoText, isoTextOrNull } from '../../core/clock.ts';
import {
  amountDue,
  awaitsReview,
  openRefundOf,
  paymentOf,
  unpaidOfBatch,
  type MemberOrder,
  type Order,
  type Payment,
  type Refund,
} from '../../core/ledger.ts';
import { logOf } from '../../core/log.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { maskedPhone } from '../../core/people.ts';
import { staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import type { Acting } from '../../http/rights.ts';
import { priceOf } from '../../platform/booking/cells.ts';
import { bookedTimesOf, courtTerms, type CourtOrder } from '../../platform/booking/records.ts';
import { heldCards, ITEM_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import { awaitedOn, balanceOf } from '../../platform/cards/standing.ts';
import { buyerOf, orderStatusOf } from '../finance/orderWire.ts';
import { paymentStatusOf, providerOf } from '../finance/paymentWire.ts';
import { REFUND_STATUS } from '../finance/refundWire.ts';
import { isOthers } from '../members/finding.ts';
import { canCancel, canRequestRefund } from './refunding.ts';
import { slotIdOf } from './slots.ts';

export const paymentCardToWire = (card: HeldCard) => ({
  id: card.id,
  name: card.terms.name,
  itemType: card.terms.itemType,
  surplusWorth: balanceOf(card),
  awaitedWorth: awaitedOn(card),
});

/** In cents, also when a card paid. */
function paidAmountOf({ cash, card }: Payment): number {
  if (!card) return cash;
  // A value card's charge is already money. Other cards are charged in units, so the money comes
  // from `value`: a charge with worth 2 and value 36,000 counts as 36,000.
  return card.itemType === ITEM_TYPE.value ? card.worth : card.value;
}

/**
 * A card's charge goes back whole, so the refund's own amount is not used for it.
 */
export const refundAmountOf = (refund: Refund, payment: Payment) =>
  payment.card ? paidAmountOf(payment) : refund.amount;

/**
 * The ids are those of the grid, so the app can find the cells there. Prices are worked out from
 * the store's terms for each cell and therefore leave out any discount or coupon on the order. A
 * cell at 1200 with a length of 60 reads 20:00-21:00.
 */
export const resourcesOf = ({ storeId, detail: { day, cells, cellLength } }: CourtOrder) =>
  cells.map((cell) => ({
    id: slotIdOf(day, cell),
    date: day,
    spaceName: cell.court.name,
    startMin: cell.time,
    timeText: `${hhmm(cell.time)}-${hhmm(cell.time + cellLength)}`,
    price: priceOf(courtTerms.need(storeId), day, cell),
  }));

/** An advisor sees who has a court, but can call only their own members. */
export function memberOf(order: MemberOrder, acting: Acting) {
  const file = fileOf(order.memberId, order.businessId);
  const { memberName: name, memberPhone: phone } = buyerOf(order);
  // Somebody without a file in this business is hidden as well. The name is shown in either case;
  // the phone is masked and the remark left empty.
  const isHidden = !file || isOthers(acting, file);
  return {
    id: file?.id,
    name,
    phone: isHidden ? maskedPhone(phone) : phone,
    remark: isHidden ? '' : file.remark,
  };
}

function headOf(order: CourtOrder) {
  const charge = paymentOf(order)?.card;
  // Decides which of the two consumed figures is filled. A value card charged 18,000 gives worth
  // 18,000 and count 0, another card charged 2 gives worth 0 and count 2, and without a card both
  // are 0.
  const isValue = charge?.itemType === ITEM_TYPE.value;
  return {
    id: order.id,
    orderNo: order.no,
    title: order.title,
    status: orderStatusOf(order),
    isArrivalPay: order.paysAtStore ? 1 : 0,
    amount: order.amount,
    bookingDueAmount: amountDue(order),
    consumeWorth: isValue ? charge.worth : 0,
    consumeCount: isValue ? 0 : (charge?.worth ?? 0),
    createdAt: isoText(order.createdAt),
  };
}

export function orderRow(order: CourtOrder, acting: Acting) {
  // Without a card payment the card fields are undefined, so they drop out of the JSON.
  const charge = paymentOf(order)?.card;
  const { name, phone } = memberOf(order, acting);
  return {
    ...headOf(order),
    memberName: name,
    memberPhone: phone,
    cardId: charge?.cardId,
    cardItemType: charge?.itemType,
    bookingContent: bookedTimesOf(order),
    resourceDate: order.detail.day,
    stadiumName: stores.need(order.storeId).name,
  };
}

const paymentToWire = (payment: Payment) => ({
  id: payment.id,
  amount: paidAmountOf(payment),
  status: paymentStatusOf(payment),
  provider: providerOf(payment),
  paymentTypeNameSnapshot: payment.typeName,
  paidAt: payment.paidAt,
  reviewRemark: payment.review?.remark,
});

export function orderDetail(order: CourtOrder, acting: Acting) {
  // May be missing while the order is unpaid; the fields below then fall back to 0 or null.
  const payment = paymentOf(order);
  const refund = openRefundOf(order);
  const member = memberOf(order, acting);
  const isUnpaid = order.state === 'unpaid';
  // Covers the unpaid orders of the same batch, so the desk can see the number and the sum that
  // are still open together.
  const unpaid = unpaidOfBatch(order);
  // The coupon's discount is capped at the order's amount: a coupon of 5,000 on an order of 3,000
  // shows 3,000. `payExpiresAt` is given only while the order is unpaid, whereas
  // `arrivalPayExpireAt` depends only on paying at the store. A pending refund is shown only
  // together with its payment.
  return {
    order: {
      ...headOf(order),
      stadiumId: order.storeId,
      memberId: member.id,
      cashAmount: amountDue(order),
      actualPaidAmount: payment ? paidAmountOf(payment) : 0,
      amountStatus: payment && awaitsReview(payment) ? 'needs_review' : 'confirmed',
      couponId: order.coupon?.id ?? null,
      couponDiscountAmount: Math.min(order.amount, order.coupon?.worth ?? 0),
      manualDiscountAmount: order.discount,
      arrivalPayExpireAt: isoTextOrNull(order.paysAtStore ? order.payBy : null),
    },
    member,
    stadium: { name: stores.need(order.storeId).name },
    resources: resourcesOf(order),
    resourceDate: order.detail.day,
    bookingContent: `${order.title} ${bookedTimesOf(order)}`,
    bookingTimeText: bookedTimesOf(order),
    payment: payment ? paymentToWire(payment) : null,
    card: payment?.card ? paymentCardToWire(heldCards.need(payment.card.cardId)) : null,
    canCancel: canCancel(order),
    canRequestRefund: canRequestRefund(order),
    canArrivalPay: isUnpaid && !order.paysAtStore,
    pendingRefund:
      refund && payment
        ? {
            id: refund.id,
            amount: refundAmountOf(refund, payment),
            status: REFUND_STATUS[refund.stage],
            reason: refund.reason,
          }
        : null,
    payExpiresAt: isoTextOrNull(isUnpaid ? order.payBy : null),
    batchPendingCount: unpaid.length,
    batchPendingCashAmount: sumOf(unpaid, (each) => amountDue(each)),
    paymentRemark: payment?.remark,
    orderRemark: order.remark,
  };
}

/**
 * Takes any order, not just a court order, since the log is found by the order's id alone.
 */
export const orderLog = (order: Order) =>
  logOf('order', order.id).map(({ id, action, detail, staffId, at }) => ({
    id,
    action,
    detail,
    staffName: staffName(staffId),
    createdAt: isoText(at),
  }));
