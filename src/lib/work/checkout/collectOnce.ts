import { isRefusal, Unconfirmed } from '@/lib/http/refusal';
import { createSignal } from '@/lib/load/signal';
import { useWorkStore } from '@/lib/workSession/workStore';

import { getOrder } from './api';
import { ORDER_PAID, type OrderState } from './types';

/** An order was paid, cancelled or priced anew at the desk, or may have been. */
export const deskOrdersChanged = createSignal();

const UNKNOWN = '暂时无法确认是否已经收款，请刷新查看订单状态，不要重复收款';
const PAID_ELSEWHERE = '这笔订单已经由其他人或其他方式付清，本次没有登记，请核实后再处理';

export class UnknownOutcome extends Unconfirmed {
  override readonly title = '收款结果待确认';
}

interface Means {
  paymentTypeId?: number;
  cardId?: number;
}

function isOwn({ paidBy }: OrderState, { paymentTypeId, cardId }: Means): boolean {
  if (!paidBy) return true;
  const staffId = useWorkStore.getState().access?.staffId;
  return (
    paidBy.paymentTypeId === (paymentTypeId ?? null) &&
    paidBy.cardId === (cardId ?? null) &&
    (!staffId || paidBy.staffId === staffId)
  );
}

/**
 * Sends a payment. When no answer comes it may have been taken all the same, so the order is asked: paid by these
 * means and by this staff member, it counts as a success, and null stands for the reply.
 */
export async function collectOnce<T>(
  orderId: number,
  means: Means,
  send: () => Promise<T>,
): Promise<T | null> {
  try {
    return await send();
  } catch (error) {
    if (isRefusal(error)) throw error;
    const order = await getOrder(orderId).catch(() => null);
    if (!order) throw new UnknownOutcome(UNKNOWN, { cause: error });
    if (order.status !== ORDER_PAID) throw error;
    if (!isOwn(order, means)) throw new Error(PAID_ELSEWHERE, { cause: error });
    return null;
  }
}
