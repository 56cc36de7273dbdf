// The steps of a payment. Only the backend's word makes an order paid.
import { isRefusal, Unconfirmed } from '@/lib/http/refusal';
import { forThisMember } from '@/lib/http/sender';
import { untilAnswered } from '@/lib/http/untilAnswered';
import { errorText } from '@/lib/load/errorText';
import { sleep } from '@/lib/load/sleep';
import { ORDER } from '@/lib/orders/types';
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

const noAnswer = () => null;

async function readsPaid(orderId: number): Promise<boolean> {
  const [status, info] = await Promise.all([
    getPaymentStatus(orderId).catch(noAnswer),
    getPaymentInfo(orderId).catch(noAnswer),
  ]);
  if (!status && !info) throw new Unconfirmed('暂时查不到支付结果，请稍后在订单中查看，不要重复支付。');
  return status?.status === ORDER.paid || info?.state === PAYMENT_STATE.paid;
}

export async function pollPaid(orderId: number, attempts = 6): Promise<boolean> {
  for (let attempt = 0; attempt < attempts; attempt++) {
    if (await readsPaid(orderId).catch(() => false)) return true;
    await sleep(POLL_INTERVAL_MS);
  }
  return false;
}

export async function runCardPayment(
  orderId: number,
  cardId: number,
  couponId: number,
  shown?: PaymentQuote,
): Promise<true> {
  const price = await forThisMember(computePayment(orderId, PAY_TYPE_CARD, cardId, couponId).catch(noAnswer));
  // The price may have changed, for example if the coupon was removed on another device.
  if (price && shown && price.actualWorth > shown.actualWorth) throw new Error('订单金额已变化，请重新支付');
  try {
    await payWithCard(orderId, cardId);
  } catch (error) {
    // A refusal may mean that an earlier payment had gone through.
    const isPaid = isRefusal(error) ? readsPaid(orderId).catch(() => false) : pollPaid(orderId);
    if (await isPaid) return true;
    throw error;
  }
  // The order may become paid a moment after its payment, and the next screen should not show it as unpaid.
  const answer = await getPaymentStatus(orderId).catch(noAnswer);
  if (answer && answer.status !== ORDER.paid) await sleep(CARD_GRACE_MS);
  return true;
}

/** Answers whether the backend has confirmed the payment. */
export async function runWechatPayment(orderId: number): Promise<boolean> {
  let params;
  try {
    // This request pays nothing yet, so repeating it does no harm.
    params = await untilAnswered(() => payWithWechatApp(orderId));
  } catch (error) {
    const isPaid = await readsPaid(orderId).catch((unread: unknown) => {
      throw isRefusal(error) ? error : unread;
    });
    if (isPaid) return true;
    throw error;
  }
  // WeChat may report a cancel, or nothing at all, for a payment that went through.
  await wechatPay(params).catch((error: unknown) => {
    if (errorText(error, '').includes('未检测到微信')) throw error;
  });
  return pollPaid(orderId);
}
