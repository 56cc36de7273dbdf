/*
 * Lets staff list court orders, open one, read its log, cancel it, move it to other cells, and
 * request or withdraw a refund. Each route first settles what the staff member may do and then
 * finds the order, payment or refund among their own stores. Changes run through the ledger and
 * the booking code; a move or a withdrawn refund is then logged and told to the member. The checks
 * stand before the change, so a refusal leaves the order untouched.
 */
import {
  isLive,
  openRefundOf,
  orders,
  paymentOf,
  payments,
  refunds,
  setPayDeadline,
  withdrawRefund,
} from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { courtPurchase, moveCourtOrder } from '../../platform/booking/booking.ts';
import { bookedTimesOf, courtOrders, type CourtOrder } from '../../platform/booking/records.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { expiryOf } from '../../platform/cards/standing.ts';
import { nameOf } from '../../platform/orders/notices.ts';
import { hasEnded } from '../../platform/orders/wire.ts';
import { storeOf } from '../finance/lists.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { courtOrderNamed, requireCanceller, requireReader, requireRefunder } from './access.ts';
import { arrivalDeadline } from './booking.ts';
import { memberOf, orderDetail, orderLog, orderRow, refundAmountOf } from './orderWire.ts';
import { cancelAtDesk, refundAtDesk } from './refunding.ts';
import { checkFree, slotsNamed } from './slots.ts';

/**
 * Grouped by store, so a listing starts from the stores in scope instead of going through all
 * court orders.
 */
const ordersOfStore = courtOrders.index(({ storeId }) => storeId);

/**
 * Works for payments and refunds alike, since both carry an `orderId`. A row without a store is
 * looked up as 0.
 */
const isOwn =
  ({ staff }: Acting) =>
  (row: { orderId: number }) =>
    storeIdsOf(staff).includes(storeOf(row) ?? 0);

function listOrders(call: Call) {
  const acting = requireRight(call, '/space-orders /space-grid', 'space:order:view');
  const scope = scopeOf(call);
  const statuses = call.ints('statuses');
  const keyword = call.text('keyword').trim().toLowerCase();
  // The request names a member's file in this business, while orders carry the member's own id, so
  // one is translated into the other. Without the parameter this is false and the filter is off.
  const memberId = call.has('memberId') && requireFile(call.int('memberId'), acting.business.id).memberId;
  const cardId = call.int('cardId');
  // Searches the name and phone as this staff member sees them, so a keyword cannot reveal the
  // digits of a masked number.
  const matches = (order: CourtOrder) => {
    const { name, phone } = memberOf(order, acting);
    return [name, phone, order.no].some((text) => text.toLowerCase().includes(keyword));
  };
  // Newest first; orders made at the same moment fall back to the higher id, which keeps the pages
  // stable.
  const found = scope.storeIds
    .flatMap((storeId) => ordersOfStore(storeId))
    .filter(
      (order) =>
        scope.covers(order.storeId, order.period?.startsAt) &&
        (!memberId || order.memberId === memberId) &&
        (!cardId || paymentOf(order)?.card?.cardId === cardId) &&
        (statuses.length === 0 || statuses.includes(orderStatusOf(order))) &&
        (!keyword || matches(order)),
    )
    .toSorted((a, b) => b.createdAt - a.createdAt || b.id - a.id);
  return listPage(call, found, (order) => orderRow(order, acting));
}

/**
 * Swaps the cells of a live order and leaves its amount and payment alone. That is why the number
 * of cells, the store and the total price must all stay the same.
 */
function changeOrder(call: Call): void {
  const acting = requireCanceller(call);
  const order = courtOrderNamed(call, acting);
  if (!isLive(order)) refuse('当前订单状态不能换场');
  if (openRefundOf(order)) refuse('该订单有退款申请在处理中，不能换场');
  if (hasEnded(order)) refuse('场地已使用完毕，不能换场');
  const { day, ...picked } = slotsNamed(acting, call);
  if (picked.storeId !== order.storeId) refuse('只能换到同一家门店的场地');
  if (picked.cells.length !== order.detail.cells.length) {
    refuse(`请选择 ${order.detail.cells.length} 个目标时段`);
  }
  // With `own` the order's present cells do not stand in its way, so a booking for 19:00 and 20:00
  // can shift to 20:00 and 21:00.
  checkFree(picked, day, { past: true, own: order });
  const { amount, period } = courtPurchase(order.storeId, day, picked.cells);
  // Only the total is compared: two cells that cost 36,000 together may move to any two that also
  // make 36,000.
  if (amount !== order.amount) refuse('新时段的价格不同，不能直接换场');
  // An order that no card paid looks up 0 and skips the check. A card without an expiry counts as
  // lasting for ever.
  const card = heldCards.get(paymentOf(order)?.card?.cardId ?? 0);
  if (card && period.startsAt > (expiryOf(card) ?? Infinity)) refuse('新时段已超过会员卡的有效期');

  const whenAndWhere = () => `${order.detail.day} ${bookedTimesOf(order)}`;
  // Must be read before the move, which changes the order itself; the same function then yields
  // the new time.
  const before = whenAndWhere();
  moveCourtOrder(order, day, picked.cells);
  // The time to pay at the store depends on when the booking begins, so it has to be set again
  // after the move.
  if (order.state === 'unpaid' && order.paysAtStore) setPayDeadline(order, arrivalDeadline(order));
  const after = whenAndWhere();
  logOperation('order', order.id, 'space.change', {
    staffId: acting.staff.id,
    before,
    after,
    remark: call.text('remark'),
  });
  notifyMember(order.memberId, {
    title: '场地已更换',
    content: `你预订的 ${before} 已换到 ${after}。`,
    link: `/orders/${order.id}`,
  });
}

function requestRefund(call: Call) {
  const acting = requireRefunder(call);
  const payment = payments.need(call.int('id'), isOwn(acting));
  const order = orders.need(payment.orderId);
  // The payment must be the order's current one, not an earlier one of the same order, and the
  // order must have a period.
  if (!order.period || paymentOf(order) !== payment) refuse('这笔收款不能在这里申请退款');
  const reason = call.text('reason').trim() || refuse('请填写退款原因');
  // A card's charge goes back whole.
  const amount = payment.cash > 0 && call.has('amount') ? call.number('amount') : undefined;
  // Undefined passes and leaves the amount to `refundAtDesk`; an explicit zero does not.
  if (amount === 0) refuse('退款金额不正确');
  const refund = refundAtDesk(order, reason, { amount, appliedBy: acting.staff.id });
  // For a card the answer names the whole charge, whatever amount was sent.
  return { autoApproved: refund.stage === 'done', failed: false, amount: refundAmountOf(refund, payment) };
}

export const orderRoutes: Routes = {
  'GET /api/spaces/orders': listOrders,

  'GET /api/spaces/orders/:id'(call) {
    const acting = requireReader(call);
    return orderDetail(courtOrderNamed(call, acting), acting);
  },

  'GET /api/spaces/orders/:id/logs': (call) => orderLog(courtOrderNamed(call, requireReader(call))),

  'POST /api/spaces/orders/:id/cancel'(call) {
    const acting = requireCanceller(call);
    const order = courtOrderNamed(call, acting);
    // The remark is checked before the call is made, so an empty one cancels nothing.
    cancelAtDesk(order, acting.staff.id, call.text('remark').trim() || refuse('请输入备注'));
  },

  'POST /api/spaces/orders/:id/change': changeOrder,

  'POST /api/payments/:id/refund-request': requestRefund,

  'POST /api/finance/refunds/:id/withdraw'(call) {
    const acting = requireRefunder(call);
    const refund = refunds.need(call.int('id'), isOwn(acting));
    // Comes before the log and the notice, so a refund that can no longer be withdrawn leaves
    // neither.
    withdrawRefund(refund);
    const order = orders.need(refund.orderId);
    logOperation('order', order.id, '取消退款申请', { staffId: acting.staff.id });
    notifyMember(order.memberId, {
      title: '退款申请已取消',
      content: `${nameOf(order)}的退款申请已由门店取消，订单保留。`,
      link: `/orders/${order.id}`,
    });
  },
};
