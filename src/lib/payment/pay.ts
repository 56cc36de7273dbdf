// The steps of a payment. Only the backend's word makes an order paid.
import { isRefusal } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import { sleep } from '@/lib/load/sleep';
import { ORDER_STATUS } from '@/lib/orders/types';
import { wechatPay } from '@/lib/wechat/bridge';

import {
  computePayment,
  getPaymentInfo,
  getPaymentStatus,
  PAY_TYPE_CARD,
  payWithCard,
  payWithWechatApp,
} from './api';
import { PAYMENT_STATE, type PaymentQuote } from './types';

const POLL_INTERVAL_MS = 1000;
const CARD_GRACE_MS = 800;
const ATTEMPTS_AFTER_LOST_REPLY = 3;

const noAnswer = () => null;

async function readsPaid(orderId: number): Promise<boolean> {
  const [status, info] = await Promise.all([
    getPaymentStatus(orderId).catch(noAnswer),
    getPaymentInfo(orderId).catch(noAnswer),
  ]);
  return status?.status === ORDER_STATUS.paid || info?.state === PAYMENT_STATE.paid;
}

export async function pollPaid(orderId: number, attempts = 6): Promise<boolean> {
  for (let attempt = 0; attempt < attempts; attempt++) {
    if (await readsPaid(orderId)) return true;
    await sleep(POLL_INTERVAL_MS);
  }
  return false;
}

/**
 * A pay request can fail although the order is paid: its reply was lost, or it was refused because an
 * earlier one had gone through. Passes the failure on only when the backend knows of no payment.
 */
async function failUnlessPaid(orderId: number, error: unknown): Promise<true> {
  if (await (isRefusal(error) ? readsPaid(orderId) : pollPaid(orderId, ATTEMPTS_AFTER_LOST_REPLY))) {
    return true;
  }
  throw error;
}

export async function runCardPayment(
  orderId: number,
  cardId: number,
  couponId: number,
  shown?: PaymentQuote,
): Promise<true> {
  const price = await computePayment(orderId, PAY_TYPE_CARD, cardId, couponId).catch(noAnswer);
  // As when the coupon was removed on another device.
  if (price && shown && price.actualWorth > shown.actualWorth) throw new Error('订单金额已变化，请重新支付');
  try {
    await payWithCard(orderId, cardId);
  } catch (error) {
    return failUnlessPaid(orderId, error);
  }
  // The order may lag behind its payment for a moment; the next screen should not find it unpaid.
  const answer = await getPaymentStatus(orderId).catch(noAnswer);
  if (answer && answer.status !== ORDER_STATUS.paid) await sleep(CARD_GRACE_MS);
  return true;
}

/** Answers whether the backend has confirmed the payment. */
export async function runWechatPayment(orderId: number): Promise<boolean> {
  let params;
  try {
    params = await payWithWechatApp(orderId);
  } catch (error) {
    return failUnlessPaid(orderId, error);
  }
  // WeChat may report a cancel or nothing at all of a payment that went through.
  await wechatPay(params).catch((error: unknown) => {
    if (errorText(error, '').includes('未检测到微信')) throw error;
  });
  return pollPaid(orderId);
}
