// How a refund reads on its detail.
import { joined } from '@/lib/format/text';
import { isTransferRefundKind, refundKindText } from '@/lib/work/approvals/refundKinds';

import { paymentChannelLabel, REFUND } from './labels';
import type { PaymentDetail } from './payment';
import type { FinanceRefund } from './refund';

/** Request keys of records from the earlier platform begin with this. */
const MIGRATED = 'vexr-';

/**
 * Falls back from the name to the staff number. An appliedBy of 0 counts as no applicant, so it
 * never reads as 员工 #0.
 */
export function applicantText({ applicantName, appliedBy, requestKey }: FinanceRefund): string {
  if (applicantName) return applicantName;
  if (appliedBy) return `员工 #${appliedBy}`;
  return requestKey.startsWith(MIGRATED) ? '历史记录未保留申请人' : '会员 / 系统申请';
}

/**
 * Uses || so that an empty name passes on to the next source. The refund's own name wins, and
 * payment may be null, which leaves the label of the provider.
 */
export const paidByText = (refund: FinanceRefund, payment: PaymentDetail | null) =>
  refund.paymentTypeName ||
  payment?.paymentTypeName ||
  payment?.paymentTypeNameSnapshot ||
  paymentChannelLabel(refund.paymentProvider);

export const refundPathText = (refund: FinanceRefund) =>
  refundKindText(refund) + (isTransferRefundKind(refund.refundKind) ? '（店长审批，不到财务）' : '');

export function storeReviewText({ managerReview: review }: FinanceRefund): string {
  if (!review) return '';
  // pending is tested before approve, so that a review still open does not read as a refusal.
  return review.pending
    ? '等待门店审核'
    : joined([review.approve ? '门店已通过' : '门店已驳回', review.remark], '：');
}

export function refundMethodText({ method, refundChannel, refundDate }: FinanceRefund): string {
  // approvalBody also sends method 2 without channel or date when nothing is to be paid out, so
  // both can be absent here.
  if (method === 2) return joined(['线下已退', paymentChannelLabel(refundChannel, ''), refundDate]);
  return method === 1 ? '原路退回' : '';
}

/** For a viewer who cannot decide the refund. */
export function waitingHint({ status, managerReview }: FinanceRefund): string {
  if (status !== REFUND.awaitingReview) return '';
  return managerReview?.pending
    ? '等门店（店长 / 超级管理员）审核通过后，财务再执行退款。'
    : '这笔退款待审核，请由有退款审核权限的人办理。';
}
