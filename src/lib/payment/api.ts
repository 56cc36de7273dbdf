/*
 * Talks to the payment routes of the backend and turns their replies into the types of `./types`,
 * with a default for fields that are missing. Payment information and status are read through
 * `read`; quotes and the opening of a WeChat payment go through `http.ask`, coupon changes and
 * card payments through `http.post`. The functions keep no state, and their order is up to the
 * callers: `pay.ts` compares the price, pays, then reads the status.
 */
import { http } from '@/lib/http/client';
import { needRecord } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { SEEN_IN_ORDERS } from '@/lib/orders/seen';
import { num, record, records, strictFlag, text } from '@/lib/read/fields';
import type { WechatPayParams } from '@/lib/wechat/bridge';

import { PAYMENT_STATE, type PaymentInfo, type PaymentQuote, type PaymentStatus } from './types';

/**
 * These numbers go only into a quote's `payment_type_id`; the pay route is told the method in
 * words, `card` or `wechat_app`.
 */
export const PAY_TYPE_CARD = 10000;
export const PAY_TYPE_WECHAT = 10001;

/**
 * A reply without a record fails here. Otherwise the defaults below would make it look like an
 * unpaid order with nothing to pay.
 */
const read = async (route: string, orderId: number) =>
  needRecord(await http.get(`/v1/payment/${route}${qs({ platform_order_id: orderId })}`));

const bodyFor = (orderId: number, fields: object = {}) => ({ platform_order_id: orderId, ...fields });

export async function getPaymentInfo(orderId: number): Promise<PaymentInfo> {
  const raw = await read('info', orderId);
  // A contract id that comes without a count stands for one pending contract: id 5 alone gives
  // `esignPendingCount` 1.
  const esignId = num(raw.esign_id);
  return {
    amount: num(raw.payment_amount),
    state: num(raw.payment_state, PAYMENT_STATE.unpaid),
    name: text(raw.payment_name, '订单支付'),
    orderType: text(raw.order_type),
    esignId,
    esignPendingCount: num(raw.esign_pending_count, esignId ? 1 : 0),
    stadiumId: num(raw.stadium_id),
    cards: records(raw.cards).map((card) => ({
      cardId: num(card.card_id),
      cardName: text(card.card_name, '会员卡'),
      cardType: num(card.card_type),
      balance: num(card.balance),
      awaited: num(card.awaited_worth),
      unit: text(card.unit, '元'),
    })),
    couponCodeEnabled: strictFlag(raw.coupon_code_enabled),
    couponId: num(raw.coupon_id),
    couponName: text(raw.coupon_name),
    couponWorth: num(raw.coupon_worth),
  };
}

/**
 * `status` uses the numbers of `ORDER`, not of `PAYMENT_STATE`: 2 is paid here but pending in
 * `getPaymentInfo`. A missing status is read as 1, unpaid.
 */
export async function getPaymentStatus(orderId: number): Promise<PaymentStatus> {
  const raw = await read('status', orderId);
  return { status: num(raw.status, 1), orderNo: text(raw.order_no), payMethod: text(raw.pay_method) };
}

/**
 * Redeeming and removing share one `sets` name per order, since both decide the same coupon.
 */
const setsCoupon = (orderId: number) => ({ repeatable: true, sets: `coupon of ${orderId}` });

export async function redeemCouponCode(orderId: number, code: string): Promise<void> {
  await http.post('/v1/payment/coupon/redeem', bodyFor(orderId, { code }), setsCoupon(orderId));
}

/**
 * Neither coupon call returns the new price, so the caller has to read the payment information
 * again.
 */
export async function removeOrderCoupon(orderId: number): Promise<void> {
  await http.post('/v1/payment/coupon/remove', bodyFor(orderId), setsCoupon(orderId));
}

export async function computePayment(
  orderId: number,
  paymentTypeId: number,
  cardId = 0,
  couponId = 0,
): Promise<PaymentQuote> {
  // The card id is left out when there is no card, while a `coupon_id` of 0 is still sent.
  const choice = {
    payment_type_id: paymentTypeId,
    coupon_id: couponId,
    ...(cardId > 0 && { card_id: cardId }),
  };
  const raw = record(await http.ask('/v1/payment/compute', bodyFor(orderId, choice)));
  const unit = text(raw.unit, '元');
  // The plain fields of uses and lessons may be in hundredths, like money.
  const isCounted = unit === '次' || unit === '课时';
  // With unit 课时, `actual_worth` 150 and `actual_worth_raw` 1.5 give 1.5. A raw 0 counts as an
  // answer; only a missing one falls back to the plain field.
  const value = (name: string) => num((isCounted ? raw[`${name}_raw`] : null) ?? raw[name]);
  return {
    worth: value('worth'),
    couponWorth: value('coupon_worth'),
    actualWorth: value('actual_worth'),
    unit,
  };
}

/**
 * Success does not yet prove that the order reads as paid, and a failure does not prove that it is
 * unpaid; `runCardPayment` checks the backend in both cases.
 */
export async function payWithCard(orderId: number, cardId: number): Promise<void> {
  const body = bodyFor(orderId, { payment_method: 'card', card_id: cardId });
  // An order is paid once at the most.
  await http.post('/v1/payment/pay', body, { ...SEEN_IN_ORDERS, repeatable: 'by hand' });
}

/** Only opens a payment: the money moves when the member confirms it inside WeChat. */
export async function payWithWechatApp(orderId: number): Promise<WechatPayParams> {
  const raw = record(await http.ask('/v1/payment/pay', bodyFor(orderId, { payment_method: 'wechat_app' })));
  // Each of these keys is accepted in lower case or camel case, the lower case one first.
  return {
    partnerId: text(raw.partnerid ?? raw.partnerId),
    prepayId: text(raw.prepayid ?? raw.prepayId),
    nonceStr: text(raw.noncestr ?? raw.nonceStr),
    timeStamp: text(raw.timestamp ?? raw.timeStamp),
    sign: text(raw.sign),
  };
}
