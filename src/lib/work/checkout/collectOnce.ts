import { sendOnce } from '@/lib/http/sendOnce';
import { WorkApiError } from '@/lib/http/workReply';
import { createSignal } from '@/lib/load/signal';
import { ORDER } from '@/lib/orders/types';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import { useWorkStore } from '@/lib/workSession/workStore';

import { type OrderState } from './types';

/** An order was paid, cancelled or priced anew at the desk, or may have been. */
export const deskOrdersChanged = createSignal();

const PAID_ELSEWHERE = '这笔订单已经由其他人或其他方式付清，本次没有登记，请核实后再处理';

interface PaidWith {
  paymentTypeId?: number;
  cardId?: number;
}

function isOwn({ paidBy }: OrderState, { paymentTypeId, cardId }: PaidWith): boolean {
  if (!paidBy) return true;
  const staffId = useWorkStore.getState().access?.staffId;
  return (
    paidBy.paymentTypeId === (paymentTypeId ?? null) &&
    paidBy.cardId === (cardId ?? null) &&
    (!staffId || paidBy.staffId === staffId)
  );
}

/**
 * A payment at the desk. When no answer comes the order is asked: paid so and by this staff member,
 * it counts as a success, and null stands for the reply.
 */
export async function collectOnce<T>(
  orderId: number,
  paidWith: PaidWith,
  request: () => Promise<T>,
): Promise<T | null> {
  const outcome = await sendOnce(
    () => request().then((reply) => ({ reply, order: null })),
    async () => {
      const order = await orderPayApi.orderState(orderId);
      return order.status === ORDER.paid && { reply: null, order };
    },
  );
  if (outcome.order && !isOwn(outcome.order, paidWith)) throw new WorkApiError(PAID_ELSEWHERE, 409);
  return outcome.reply;
}
