import type { ChangeOptions } from '@/lib/http/change';
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { ORDER } from '@/lib/orders/types';
import { numberOrNull, record, recordOrNull, text } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';
import { cardHref } from '@/lib/work/members/links';
import { getActive } from '@/lib/workSession/savedWorkSession';

import {
  parseOnlinePayment,
  parseOrderCoupon,
  parseOrderState,
  parsePaymentCandidate,
  parsePaymentType,
  parsePlayOrder,
  parseScheduleOrder,
  parseUnionChannels,
  parseVoucherCheck,
  parseVoucherCheckout,
  type OfflineReceipt,
  type PayKind,
} from './types';

/** Sent when an order was paid, cancelled or given a new price at the desk, or may have been. */
export const deskOrdersChanged = createSignal();

const sessionsOf = (kind: PayKind) => (kind === 'play' ? '/api/plays' : '/api/schedules');

export const playOrder = (orderId: number) =>
  workHttp.getOne('/api/plays/order-pay', parsePlayOrder, { orderId });

export const scheduleOrder = (orderId: number) =>
  workHttp.getOne('/api/schedules/order-pay', parseScheduleOrder, { orderId });

export const playOrderCoupons = (orderId: number) =>
  workHttp.getAll('/api/plays/order-coupons', parseOrderCoupon, { orderId });

export const scheduleOrderCoupons = (orderId: number) =>
  workHttp.getAll('/api/schedules/order-coupons', parseOrderCoupon, { orderId });

/** Null takes the coupon off. */
export const setCoupon = (kind: PayKind, orderId: number, couponId: number | null) =>
  workHttp.put(`${sessionsOf(kind)}/order-coupon`, { orderId, couponId });

/** 0 takes the discount off. */
export const setManualDiscount = (kind: PayKind, orderId: number, manualDiscountAmount: number) =>
  workHttp.put(`${sessionsOf(kind)}/order-discount`, { orderId, manualDiscountAmount });

export const orderState = (orderId: number) => workHttp.getOne(`/api/orders/${orderId}`, parseOrderState);

export const isOrderPaid = async (orderId: number) => (await orderState(orderId)).status === ORDER.paid;

/** For a paid order, which is refunded, name where that shows: it is then sent once. */
export const cancelOrder = (orderId: number, seen: ChangeOptions = { repeatable: true }) =>
  workHttp.post(`/api/orders/${orderId}/cancel`, {}, seen);

export const paymentTypes = (
  query: { stadiumId?: number | null; orderType?: string; orderId?: number } = {},
) => workHttp.getAll('/api/finance/payment-types', parsePaymentType, query);

export interface CandidateQuery {
  memberId: number;
  stadiumId?: number | null;
  /** 1 for lessons, 2 for courts, 3 for plays. */
  requiredCategory?: number;
  courseId?: number | null;
  playTypeId?: number | null;
}

export const paymentCandidates = (query: CandidateQuery) =>
  workHttp.getAll('/api/cards/payment-candidates', parsePaymentCandidate, query);

export const unionOptions = (orderId: number) =>
  workHttp.getOne('/api/payments/union-options', parseUnionChannels, { orderId });

export const seenAsPayment = () => seenOn('payments', 'store-payments');

/** Paying by card brings in no new money, so the payment is shown only on the card. */
export const seenOnCard = (cardId: number) => ({
  seenIn: '会员卡',
  seenAt: cardHref(getActive().portal, cardId, undefined),
});

/** The cents that were registered, if the backend tells: a colleague may have changed the price meanwhile. */
export const registeredAmount = (reply: unknown) => numberOrNull(record(reply).cashAmount);

export const confirmCash = async (orderId: number, receipt: OfflineReceipt) =>
  registeredAmount(await workHttp.post(`/api/orders/${orderId}/confirm-cash`, receipt, seenAsPayment()));

export const payByCard = (orderId: number, cardId: number, remark?: string) =>
  workHttp.post(`/api/orders/${orderId}/pay-card`, { cardId, remark }, seenOnCard(cardId));

/** Fails with the contracts that are still to be signed: see `paymentContracts`. */
export const checkCardContracts = (orderId: number, paymentTypeId?: number) =>
  workHttp.ask(`/api/orders/${orderId}/contract-check`, { paymentTypeId });

export const voucherCheck = async (orderId: number, body: { images: string[]; paymentTypeId?: number }) =>
  parseVoucherCheck(record(await workHttp.ask(`/api/orders/${orderId}/voucher-check`, body, LONG_WAIT)));

export const createOnlinePayment = async (body: {
  orderId: number;
  paymentTypeId: number;
  remark?: string;
}) => parseOnlinePayment(record(await workHttp.ask('/api/payments', { ...body, method: 'native' })));

export const paymentQrcode = (paymentId: number) =>
  workHttp.getOne(`/api/payments/${paymentId}/qrcode`, (raw) => ({ dataUri: text(raw.dataUri) }));

/** `waiting`: the customer has yet to confirm on their phone. */
export async function chargeAlipayBarcode(paymentId: number, authCode: string) {
  const path = `/api/payments/${paymentId}/alipay-barcode`;
  const reply = await workHttp.post(path, { authCode }, { seenIn: '顾客的支付宝', about: 'this order' });
  return { waiting: record(record(reply).prepay)['_state'] === 'waiting' };
}

export const voucherCheckout = async (orderId: number) =>
  recordOrNull(await workHttp.get(`/api/orders/${orderId}/voucher-checkout`), parseVoucherCheckout);

export const prepareVoucher = async (
  orderId: number,
  body: { code: string; platform: string; paymentTypeId: number },
) =>
  parseVoucherCheckout(record(await workHttp.ask(`/api/orders/${orderId}/voucher-checkout/prepare`, body)));

/** Staff send it again only once the voucher is known to be unused. */
export const consumeVoucher = async (orderId: number, id: number) =>
  parseVoucherCheckout(
    record(
      await workHttp.post(
        `/api/orders/${orderId}/voucher-checkout/consume`,
        { id },
        { repeatable: 'by hand', advice: '请查询核销结果。' },
      ),
    ),
  );

export const releaseVoucher = (orderId: number) =>
  workHttp.post(`/api/orders/${orderId}/voucher-checkout/release`, {}, { repeatable: true });
