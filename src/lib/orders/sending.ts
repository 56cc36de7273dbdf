import { sendOnce } from '@/lib/http/sendOnce';

import * as api from './api';
import type { AnyOrder } from './rules';
import { ORDER, type PlatformOrderDetail, type RefundStage } from './types';

function refundStageOf(order: AnyOrder): { stage: RefundStage | null } | undefined {
  if (order.refundPending) return { stage: order.refundReview ? 'review' : 'processing' };
  const isOver = order.status === ORDER.cancelled || order.status === ORDER.refunded;
  return isOver ? { stage: null } : undefined;
}

/** Cancels an unpaid order; begins the refund of a paid one and answers how far that has got. */
export async function cancelOrder({ orderId }: AnyOrder): Promise<RefundStage | null> {
  const sent = () => api.cancelOrder(orderId).then((stage) => ({ stage }));
  const { stage } = await sendOnce(sent, async () => {
    const order = await api.getOrderDetail(orderId);
    return order && refundStageOf(order);
  });
  return stage;
}

/** Offers the place of a paid lesson for resale. */
export const transferOrder = ({ stadiumId, orderId }: PlatformOrderDetail) =>
  sendOnce(
    () => api.transferOrder(stadiumId, orderId),
    async () => !!(await api.getOrderDetail(orderId))?.transfer,
  );

export const cancelTransfer = ({ stadiumId, orderId, transfer, status }: PlatformOrderDetail) =>
  sendOnce(
    () => api.cancelTransfer(stadiumId, transfer?.alternateId ?? 0),
    async () => {
      const order = await api.getOrderDetail(orderId);
      // It is on offer no longer because it was taken, or because its seller keeps it.
      return order?.transfer === null && order.status === status;
    },
  );
