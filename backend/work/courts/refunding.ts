// How the desk gives back a court, or a seat in a lesson or play.
import {
  cancelOrder,
  classOf,
  costNothing,
  isFreelyCancelled,
  openRefundOf,
  paymentOf,
  refundOrder,
  refunds,
  type Order,
  type Refund,
  type RefundStage,
  type RefundTerms,
} from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { isAnnounced, nameOf } from '../../platform/orders/notices.ts';

const NEEDS_MANAGER = /^(下雨|场地维护|客户投诉)/;

export const canRequestRefund = (order: Order) => order.state === 'paid' && !openRefundOf(order);

/** Whether the order can just be cancelled: no money has to go back, and nobody has to allow it. */
export const canCancel = (order: Order) =>
  order.state === 'unpaid' ||
  (canRequestRefund(order) &&
    (costNothing(order) || (paymentOf(order)?.cash === 0 && isFreelyCancelled(order))));

/** Members who get something back are told of the refund instead. */
function tellOfCancellation(order: Order): void {
  if (order.state === 'cancelled' && !isAnnounced(order)) return;
  if (order.state === 'refunded' && !costNothing(order)) return;
  notifyMember(order.memberId, {
    title: '订单已取消',
    content: `${nameOf(order)}已由门店取消。`,
    link: `/orders/${order.id}`,
  });
}

export function cancelAtDesk(order: Order, staffId: number, remark: string): void {
  if (!canCancel(order)) {
    refuse(order.state === 'paid' ? '该订单已支付，请申请退款取消' : '当前订单状态不能取消');
  }
  if (order.state === 'paid') refundOrder(order, remark, 'done', { appliedBy: staffId });
  else cancelOrder(order);
  tellOfCancellation(order);
  logOperation('order', order.id, 'space.cancel', { staffId, remark });
}

function firstStage(order: Order, reason: string): RefundStage {
  if (costNothing(order)) return 'done';
  if (!isFreelyCancelled(order) || NEEDS_MANAGER.test(reason)) return 'store';
  const payment = paymentOf(order);
  // The desk is told at once that the money is back and the court free, so the payout is done at once too.
  return payment?.cash && classOf(payment) !== 'online' ? 'finance' : 'done';
}

export function refundAtDesk(order: Order, reason: string, terms: RefundTerms): Refund {
  const refund = refundOrder(order, reason, firstStage(order, reason), terms);
  if (refund.stage !== 'done') return refund;
  tellOfCancellation(order);
  return refunds.update(refund, { method: { via: 'original' } });
}
