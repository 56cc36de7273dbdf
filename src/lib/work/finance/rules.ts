/*
 * Decides which review of a refund a viewer may carry out, and builds the log entries of refunds
 * and general receipts. refundViewerOf reduces the viewer's access to the few facts that
 * refundDetailAction reads. The timelines take no viewer: they add entries in a fixed sequence of
 * steps, without sorting by time, and give an empty list for a missing record.
 */
import { canFinance } from '@/lib/work/core/financeRights';
import { isConfigured } from '@/lib/work/core/permissions';
import type { FinanceLogEntry } from '@/lib/work/kit/financeLogs';
import type { WorkAccess } from '@/lib/workSession/types';

import type { GeneralReceipt } from './general/types';
import { RECEIPT, REFUND, refundProgressText, refundStateKey, wasRejected } from './labels';
import type { FinanceRefund } from './refund';

interface RefundViewer {
  full: boolean;
  /** The role in force in the workspace. */
  role: string;
  /** Whether the business configured this viewer's rights. */
  configured: boolean;
  canApprove: boolean;
}

export const refundViewerOf = (access: WorkAccess): RefundViewer => ({
  full: access.full,
  role: access.effectiveRole,
  configured: isConfigured(access),
  canApprove: canFinance(access, 'refundApprove'),
});

/** Which of a refund's two reviews the viewer may carry out now. */
export function refundDetailAction(
  refund: FinanceRefund | null | undefined,
  viewer: RefundViewer | null | undefined,
): 'store' | 'finance' | null {
  // The optional chaining lets a missing refund fail the same comparison as one in another status.
  if (refund?.status !== REFUND.awaitingReview || !viewer) return null;
  const { full, role, configured, canApprove } = viewer;
  if (!full && !canApprove) return null;

  const runsStore = role === 'owner' || role === 'manager';
  // A pending store review comes before finance's, even for full access: a viewer with full set
  // but the role 'finance' gets null until the store has decided.
  if (refund.managerReview?.pending) return runsStore ? 'store' : null;
  // Holding canApprove is not enough when the rights were not configured. The role must then be
  // owner, manager or finance, unless the viewer has full access.
  return full || configured || runsStore || role === 'finance' ? 'finance' : null;
}

export function refundTimeline(refund: FinanceRefund | null | undefined): FinanceLogEntry[] {
  if (!refund) return [];
  const { managerReview: store, reviewedByName } = refund;
  const state = refundStateKey(refund);
  const entries: FinanceLogEntry[] = [
    { id: 'apply', action: '申请退款', detail: refund.reason, createdAt: refund.createdAt },
  ];

  if (store && !store.pending) {
    // For a refusal without a name, reviewedByName stands in. After an approval it may be the
    // finance reviewer, so the name stays empty.
    entries.push({
      id: 'store',
      action: store.approve ? '门店审核通过' : '门店审核驳回',
      operatorName: store.name || (store.approve ? '' : reviewedByName),
      detail: store.remark,
      createdAt: store.at,
    });
  }
  // A store's refusal also fills the fields of the finance review, which never took place.
  const refusedByStore = state === 'disagree' && store?.approve === false;
  // A store refusal with reviewedAt set gives only the 'store' entry. If the store approved and
  // finance refused, both entries appear.
  if (refund.reviewedAt && !refusedByStore) {
    entries.push({
      id: 'review',
      action: state === 'disagree' ? '驳回退款' : '同意退款',
      operatorName: reviewedByName,
      detail: refund.auditRemark,
      createdAt: refund.reviewedAt,
    });
  }

  const outcome = { detail: refund.result, createdAt: refund.completedAt };
  // Any other state adds no outcome, so the log then ends with the reviews.
  if (state === 'agree') entries.push({ id: 'done', action: '退款完成', ...outcome });
  if (state === 'fail') entries.push({ id: 'fail', action: '退款失败', ...outcome });
  return entries;
}

/** What a receipt's log needs of other records. */
interface ReceiptFacts {
  creatorName?: string;
  methodName?: string;
  paidAt?: string;
}

export function generalReceiptTimeline(
  receipt: GeneralReceipt | null | undefined,
  { creatorName, methodName = '', paidAt }: ReceiptFacts = {},
): FinanceLogEntry[] {
  if (!receipt) return [];
  const { status, paymentId, remark, createdAt } = receipt;
  const refundProgress = refundProgressText(receipt.refundStatus);
  const entries: FinanceLogEntry[] = [
    { id: 'create', action: '创建收款', operatorName: creatorName, detail: remark, createdAt },
  ];

  // A cancelled receipt that has a paymentId still shows its payment, and gets no 'cancel' entry
  // below. A cancelled one without a paymentId gets 'create' and 'cancel' but not 'paid'.
  if (paymentId && (status === RECEIPT.paid || status === RECEIPT.cancelled)) {
    entries.push({ id: 'paid', action: '收款成功', detail: methodName, createdAt: paidAt });
  }
  if (wasRejected(receipt)) entries.push({ id: 'rejected', action: '收款被驳回' });
  if (refundProgress) entries.push({ id: 'refund', action: refundProgress });
  if (status === RECEIPT.cancelled && !paymentId) entries.push({ id: 'cancel', action: '撤销收款单' });
  return entries;
}
