// One order at the desk. Courts, lessons and plays each have their own routes for the same steps.
import { spaceCardText } from '@/lib/work/courts/orderTexts';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';

import { CARD_CATEGORY_OF, candidateQuery, worthLeftText } from './enrollPay';
import { type OfflineReceipt, type OrderPayView, type PayKind, type WorkOrder } from './types';

/**
 * Goes along when a court order or an enrolment is cancelled; `salesApi.cancelOrder` is called
 * without a reason.
 */
const CANCEL_REASON = '收款页取消待支付订单';

export async function loadView(kind: PayKind, orderId: number): Promise<OrderPayView> {
  if (kind === 'schedule') return orderPayApi.scheduleOrder(orderId);
  if (kind === 'play') return orderPayApi.playOrder(orderId);
  // The court reply is reshaped to fit the view that the other kinds return directly. The
  // booking's content becomes the title, and the order's own title stays when that content is
  // empty.
  const { order, bookingContent, resourceDate, ...rest } = await businessApi.spaceOrder(orderId);
  return { ...rest, order: { ...order, title: bookingContent || order.title }, dateText: resourceDate };
}

export function loadCoupons(kind: PayKind, orderId: number) {
  if (kind === 'space') return businessApi.spaceOrderCoupons(orderId);
  return kind === 'play' ? orderPayApi.playOrderCoupons(orderId) : orderPayApi.scheduleOrderCoupons(orderId);
}

/**
 * Only the court route can name a seller; for lessons and plays it is null, so callers get one
 * shape for every kind.
 */
export const loadPaymentTypes = async (kind: PayKind, { id, stadiumId }: WorkOrder) =>
  kind === 'space'
    ? businessApi.spaceOrderPaymentOptions(id)
    : { paymentTypes: await salesApi.paymentTypes({ stadiumId, orderType: kind }), seller: null };

/**
 * The condition picks the function, which is then called once with the order's id.
 */
export const loadUnionChannels = async (kind: PayKind, orderId: number) =>
  (await (kind === 'space' ? businessApi.spaceOrderUnionOptions : orderPayApi.unionOptions)(orderId))
    .channels;

export interface OrderPayCard {
  id: number;
  name: string;
  itemType: number;
  /** What is left on it. */
  text: string;
}

/**
 * Needs the view from `loadView`, whose order, course and play type decide which cards are asked
 * for.
 */
export async function loadCards(
  kind: PayKind,
  { order, courseId, playTypeId }: OrderPayView,
  routePlayTypeId: number | null,
): Promise<OrderPayCard[]> {
  if (kind === 'space') {
    return (await businessApi.spaceOrderCards(order.id)).map((card) => ({
      ...card,
      text: spaceCardText(card),
    }));
  }
  // The play type from the route only fills in when the view has none. Without a member or stadium
  // the query is null, and the list is empty without a request.
  const query = candidateQuery(kind, { ...order, courseId, playTypeId: playTypeId ?? routePlayTypeId });
  const cards = query ? await salesApi.paymentCandidates(query) : [];
  // A general card counts in the unit of what it pays for.
  return cards.map((card) => ({
    ...card,
    text: worthLeftText({ ...card, category: CARD_CATEGORY_OF[kind] }),
  }));
}

export const applyCoupon = (kind: PayKind, id: number, couponId: number | null) =>
  kind === 'space'
    ? businessApi.setSpaceOrderCoupon(id, couponId)
    : orderPayApi.setCoupon(kind, id, couponId);

export const applyDiscount = (kind: PayKind, id: number, cents: number) =>
  kind === 'space'
    ? businessApi.setSpaceOrderManualDiscount(id, cents)
    : orderPayApi.setManualDiscount(kind, id, cents);

/**
 * A lesson or play with an `enrollmentId` is cancelled through its enrolment; only without one is
 * the order itself cancelled. Courts ignore `enrollmentId`.
 */
export function cancelPending(
  kind: PayKind,
  { order: { id }, enrollmentId }: OrderPayView,
): Promise<unknown> {
  if (kind === 'space') return businessApi.cancelSpaceOrder(id, CANCEL_REASON);
  return enrollmentId ? coachApi.cancelEnrollment(enrollmentId, CANCEL_REASON) : salesApi.cancelOrder(id);
}

/**
 * Both functions must keep the same order of arguments, as one call serves them both.
 */
export const chargeCard = (kind: PayKind, id: number, cardId: number, remark?: string) =>
  (kind === 'space' ? orderPayApi.paySpaceByCard : orderPayApi.payByCard)(id, cardId, remark);

/**
 * The receipt is passed on unchanged, so it must already suit the channel of its payment type, as
 * `offlineReceipt` makes it.
 */
export const registerReceipt = (kind: PayKind, id: number, receipt: OfflineReceipt) =>
  (kind === 'space' ? orderPayApi.confirmSpaceCash : orderPayApi.confirmCash)(id, receipt);
