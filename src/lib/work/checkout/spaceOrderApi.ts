// Court orders are collected through routes of their own.
import { workHttp } from '@/lib/http/workClient';
import { num, record, recordOrNull, records, text } from '@/lib/read/fields';
import { parseSpacePaymentCard } from '@/lib/work/courts/types';

import { registeredAmount, seenAsPayment, seenOnCard } from './api';
import {
  parseCardQuote,
  parseOrderCoupon,
  parsePaymentType,
  parseSpaceBatch,
  parseUnionChannels,
  type BatchPayment,
  type OfflineReceipt,
} from './types';

const ORDERS = '/api/spaces/orders';

export const spaceOrderCoupons = (orderId: number) =>
  workHttp.getAll(`${ORDERS}/${orderId}/coupons`, parseOrderCoupon);

export const setSpaceOrderCoupon = (orderId: number, couponId: number | null) =>
  workHttp.put(`${ORDERS}/${orderId}/coupon`, { couponId });

export const setSpaceOrderManualDiscount = (orderId: number, manualDiscountAmount: number) =>
  workHttp.put(`${ORDERS}/${orderId}/manual-discount`, { manualDiscountAmount });

export const spaceOrderPaymentOptions = (orderId: number) =>
  workHttp.getOne(`${ORDERS}/${orderId}/payment-options`, (raw) => ({
    paymentTypes: records(raw.paymentTypes).map(parsePaymentType),
    seller: recordOrNull(raw.seller, ({ name }) => ({ name: text(name) })),
  }));

export const spaceOrderUnionOptions = (orderId: number) =>
  workHttp.getOne(`${ORDERS}/${orderId}/union-payment-options`, parseUnionChannels);

export const spaceOrderCards = (orderId: number) =>
  workHttp.getAll(`${ORDERS}/${orderId}/cards`, parseSpacePaymentCard);

export const spaceOrderCardQuote = (orderId: number, cardId: number) =>
  workHttp.getOne(`${ORDERS}/${orderId}/card-quote`, parseCardQuote, { cardId });

export const setSpaceOrderArrivalPay = (orderId: number) =>
  workHttp.post(`${ORDERS}/${orderId}/arrival-pay`, {}, { repeatable: true });

export const confirmSpaceCash = async (orderId: number, receipt: OfflineReceipt) =>
  registeredAmount(await workHttp.post(`${ORDERS}/${orderId}/confirm-cash`, receipt, seenAsPayment()));

export const paySpaceByCard = (orderId: number, cardId: number, remark?: string) =>
  workHttp.post(`${ORDERS}/${orderId}/pay-card`, { cardId, remark }, seenOnCard(cardId));

export const spaceBatch = (orderId: number, cardId?: number) =>
  workHttp.getOne(`${ORDERS}/${orderId}/batch`, parseSpaceBatch, { cardId });

export async function paySpaceBatch(orderId: number, body: BatchPayment) {
  const seen = body.method === 'card' ? seenOnCard(body.cardId) : seenAsPayment();
  const { paid, cashAmount } = record(await workHttp.post(`${ORDERS}/${orderId}/batch-pay`, body, seen));
  return { paid: num(paid), cashAmount: num(cashAmount) };
}
