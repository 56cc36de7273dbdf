import { getEsign } from '@/lib/esign/api';
import { serverNow } from '@/lib/http/serverClock';
import { errorText } from '@/lib/load/errorText';
import { getOrderDetail } from '@/lib/orders/api';
import { parseDeadline } from '@/lib/orders/countdown';
import { paidForLines } from '@/lib/orders/lines';
import { ORDER } from '@/lib/orders/types';

import { getPaymentInfo, getPaymentStatus } from './api';
import { defaultPayMethod } from './rules';
import { PAYMENT_STATE, type PaymentInfo, type PayMethod } from './types';

/** `unconfirmed`: its time is up, and whether a payment came in could not be read. */
type CheckoutStage = 'payable' | 'paid' | 'closed' | 'unconfirmed';

/** All that the payment screen has to know of an order. */
export interface Checkout {
  info: PaymentInfo;
  stage: CheckoutStage;
  /** Empty when the order has none, or could not be read. */
  deadline: string;
  /** When and where; empty when there is nothing to tell, or it could not be read. */
  paidFor: string[];
  needsSignature: boolean;
  /** Until the member chooses one. */
  method: PayMethod;
}

async function stageOf(orderId: number, { state }: PaymentInfo): Promise<CheckoutStage> {
  if (state === PAYMENT_STATE.paid) return 'paid';
  if (state === PAYMENT_STATE.closed) return 'closed';
  if (state !== PAYMENT_STATE.pending) return 'payable';
  return (await getPaymentStatus(orderId)).status === ORDER.paid ? 'paid' : 'payable';
}

export async function loadCheckout(orderId: number): Promise<Checkout> {
  try {
    const [order, info] = await Promise.all([
      getOrderDetail(orderId).catch(() => null),
      getPaymentInfo(orderId),
    ]);
    const stage = await stageOf(orderId, info);
    const needsSignature =
      stage === 'payable' && info.esignId > 0 && !(await getEsign(info.esignId, info.stadiumId)).signed;
    return {
      info,
      stage,
      deadline: order?.expiredAt ?? '',
      paidFor: order ? paidForLines(order) : [],
      needsSignature,
      method: defaultPayMethod(info),
    };
  } catch (error) {
    throw new Error(errorText(error, '加载支付信息失败，请重试'), { cause: error });
  }
}

/** Where an order stands once its time is up: it may have been paid at the last moment, or been given more time. */
export async function checkoutAtDeadline(orderId: number): Promise<Partial<Checkout>> {
  try {
    const stage = await stageOf(orderId, await getPaymentInfo(orderId));
    if (stage !== 'payable') return { stage };
    const deadline = (await getOrderDetail(orderId))?.expiredAt ?? '';
    return parseDeadline(deadline) > serverNow() ? { stage, deadline } : { stage: 'closed' };
  } catch {
    return { stage: 'unconfirmed' };
  }
}
