// Refunds as the finance routes send them. Money is in cents; a missing text is empty.
import {
  isRecord,
  num,
  numberOrNull,
  optionalFlag,
  records,
  strictFlag,
  text,
  type Raw,
} from '@/lib/read/fields';

import { parseFinanceInvoice, parseRefundCalculation } from './details';
import { parseEvidenceFiles } from './evidence';

/** Method 1 pays back the way the money came. Method 2 records a payout made elsewhere, or that there is none. */
export type RefundApproval =
  | { method: 1; auditRemark?: string }
  | { method: 2; auditRemark?: string; refundChannel?: string; refundDate?: string };

const parseStoreReview = (raw: Raw) => ({
  pending: strictFlag(raw.pending),
  approve: optionalFlag(raw.approve),
  name: text(raw.name),
  remark: text(raw.remark),
  at: text(raw.at),
});

export type FinanceRefund = ReturnType<typeof parseRefund>;

export const parseRefund = (raw: Raw) => ({
  id: num(raw.id),
  /** 4 awaiting review, 1 being paid out, 2 paid out, 3 refused or failed. */
  status: num(raw.status),
  result: text(raw.result),
  amount: num(raw.amount),
  reason: text(raw.reason),
  createdAt: text(raw.createdAt),
  completedAt: text(raw.completedAt),

  orderTitle: text(raw.orderTitle),
  orderType: text(raw.orderType),
  refundType: text(raw.refundType),
  orderNo: text(raw.orderNo),
  paymentId: numberOrNull(raw.paymentId),
  paymentAmount: numberOrNull(raw.paymentAmount),
  paymentTypeName: text(raw.paymentTypeName),
  paymentProvider: text(raw.paymentProvider),
  invoices: records(raw.invoices).map(parseFinanceInvoice),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  stadiumName: text(raw.stadiumName),

  applicantName: text(raw.applicantName),
  appliedBy: numberOrNull(raw.appliedBy),
  requestKey: text(raw.requestKey),
  applyAttachments: parseEvidenceFiles(raw.applyAttachments),
  refundKind: text(raw.refundKind),
  refundPath: text(raw.refundPath),
  /** The route "none" asks for no payout. */
  requestedPayout: isRecord(raw.requestedPayout)
    ? { route: text(raw.requestedPayout.route), kind: text(raw.requestedPayout.kind) }
    : null,
  handlingFee: numberOrNull(raw.handlingFee),
  refundCalculation: parseRefundCalculation(raw.refundCalculation),
  exceedsRule: strictFlag(raw.exceedsRule),

  /** The store's review, which comes before that of finance. */
  managerReview: isRecord(raw.managerReview) ? parseStoreReview(raw.managerReview) : null,
  reviewedAt: text(raw.reviewedAt),
  reviewedByName: text(raw.reviewedByName),
  auditRemark: text(raw.auditRemark),
  method: numberOrNull(raw.method),
  refundChannel: text(raw.refundChannel),
  refundDate: text(raw.refundDate),
});
