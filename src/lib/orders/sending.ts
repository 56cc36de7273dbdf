// What a member changes about an order. Where only the reply was lost, the order tells that it was done.

import { sendOnce } from '@/lib/http/sendOnce';

import * as api from './api';
import type { AnyOrder } from './rules';
import { ORDER_STATUS, type PlatformOrderDetail, type RefundStage } from './types';

function refundStageOf(order: AnyOrder): { stage: RefundStage | null } | undefined {
  if (order.refundPending) return { stage: order.refundReview ? 'review' : 'processing' };
  const isOver = order.status === ORDER_STATUS.cancelled || order.status === ORDER_STATUS.refunded;
  return isOver ? { stage: null } : undefined;
}

/** Cancels an unpaid order; begins the refund of a paid one and answers how far that has got. */
export async function cancelOrder({ orderId }: AnyOrder): Promise<RefundStage | null> {
  const sent = api.cancelOrder(orderId).then((stage) => ({ stage }));
  const { stage } = await sendOnce(sent, async () => {
    const order = await api.getOrder(orderId);
    return order ? refundStageOf(order) : undefined;
  });
  return stage;
}

const changeOrder = (
  { orderId }: AnyOrder,
  request: Promise<void>,
  isDone: (order: PlatformOrderDetail) => boolean,
) =>
  sendOnce(request, async () => {
    const order = await api.getOrderDetail(orderId);
    return order !== null && isDone(order);
  });

export const redeemOrder = (order: AnyOrder) =>
  changeOrder(order, api.redeemOrder(order.orderId), ({ needRedeem }) => !needRedeem);

/** Somebody who waits may have bought the place at once. */
export const offerPlace = (order: PlatformOrderDetail) =>
  changeOrder(
    order,
    api.transferOrder(order.stadiumId, order.orderId),
    ({ transfer, status }) => transfer !== null || status !== ORDER_STATUS.paid,
  );

export const withdrawPlace = (order: PlatformOrderDetail) =>
  changeOrder(
    order,
    api.cancelTransfer(order.stadiumId, order.transfer?.alternateId ?? 0),
    ({ transfer, status }) => transfer === null && status === ORDER_STATUS.paid,
  );
