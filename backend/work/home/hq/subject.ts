// What waits for finance today. Each count is computed in the same way as the list that it opens.

import { today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { sumOf } from '../../../core/sums.ts';
import { requireStaff } from '../../../http/rights.ts';
import type { Call, Subject } from '../../../http/subject.ts';
import { invoicesOfStore, isOpen } from '../../../platform/invoice/records.ts';
import { isVisible } from '../../approvals/approvalRoutes.ts';
import { approvals } from '../../approvals/workApprovals.ts';
import { operationsOfBusiness } from '../../cards/records.ts';
import { firstUnpaid, leases } from '../../documents/leases/records.ts';
import { awaitingReviewAt } from '../../finance/paymentRoutes.ts';
import { refundsOfStore } from '../../finance/refundRoutes.ts';
import { isToReview } from '../../finance/refundWire.ts';
import { phoneChangesSeenBy } from '../../members/phoneRoutes.ts';

const RENT_DAYS_AHEAD = 15;

/**
 * Count and amount come from the same list, so they cannot drift apart. An entry without an amount
 * is counted but adds nothing to the sum.
 */
const item = (key: string, label: string, hint: string, waiting: { id: number; amount?: number }[]) => ({
  key,
  label,
  hint,
  count: waiting.length,
  amount: sumOf(waiting, ({ amount }) => amount ?? 0),
});

/**
 * Contributes at most one entry for each lease, its first unpaid one, even if later ones also fall
 * within the days ahead.
 */
const rentsDueAt = (storeIds: number[]) =>
  leases
    .where(({ storeId }) => storeIds.includes(storeId))
    .flatMap((lease) => {
      const next = firstUnpaid(lease);
      // There is no lower limit, so rent that is already overdue stays in the list until it is
      // paid.
      const isDue = next && next.dueDate <= today(RENT_DAYS_AHEAD);
      // One due date can cover several months: three periods at a monthly rent of 200000 come to
      // 600000.
      return isDue ? { id: next.id, amount: lease.monthlyRent * next.periods.length } : [];
    });

/**
 * Open to owners and finance alone. Receipts, refunds, invoices and rents are gathered from the
 * stores that the person reaches, not from the whole business.
 */
export function financeToday(call: Call) {
  const acting = requireStaff(call);
  const { role, business, storeIds } = acting;
  if (role !== 'owner' && role !== 'finance') refuse('没有操作权限', 403);

  // The cash part is renamed to `amount`, the field that `item` adds up.
  const receipts = awaitingReviewAt(storeIds).map(({ id, cash }) => ({ id, amount: cash }));
  const refunds = storeIds.flatMap((id) => refundsOfStore(id)).filter(isToReview);
  // Operations are read for the whole business, so they must be narrowed to the person's stores
  // here. Phone changes are already narrowed by `phoneChangesSeenBy`.
  const operations = operationsOfBusiness(business.id).filter(
    ({ storeId, state }) => state === 'pending' && storeIds.includes(storeId),
  );
  const phoneChanges = phoneChangesSeenBy(acting).filter(({ state }) => state === 'pending');
  // Only payment requests still under review count, and only those that this person may see.
  const requests = approvals.where(
    (approval) =>
      approval.type === 'payment' && approval.chain.state === 'review' && isVisible(acting, approval),
  );
  const invoices = storeIds.flatMap((id) => invoicesOfStore(id)).filter(isOpen);
  return {
    date: today(),
    items: [
      item('review', '线下收款待确认', '核对到账后确认', receipts),
      item('refund', '退款待审核', '审核通过后退回', refunds),
      item('cardOps', '会员操作待审核', '卡异动与手机号变更', [...operations, ...phoneChanges]),
      item('approval', '付款申请待审批', '审批通过后安排付款', requests),
      item('invoice', '发票待开具', '在发票查询中开具', invoices),
      item('lease', '租金即将到期', `${RENT_DAYS_AHEAD} 天内应付，见租赁计划`, rentsDueAt(storeIds)),
    ],
  };
}

export const financeHome: Subject = { routes: { 'GET /api/workbench/finance-today': financeToday } };
