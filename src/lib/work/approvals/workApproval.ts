// Work approvals: what staff ask their superiors for. Money is in cents.
import { num, records, text, type Raw } from '@/lib/read/fields';
import { parseEvidenceFiles } from '@/lib/work/finance/evidence';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

/** In the order of the filter chips. */
export const APPROVAL_TYPE = {
  payment: '付款',
  seal: '盖章',
  leave: '请假',
  enrollment_cancel: '取消报名',
  other: '其他',
  staff_access: '账号权限',
  org_change: '组织架构',
} as const;

type ApprovalType = keyof typeof APPROVAL_TYPE;

/** Waiting for me, filed by me, or all. */
export type ApprovalScope = 'todo' | 'mine' | 'all';

export const PENDING = 1;
export const APPROVED = 2;
export const REFUSED = 3;
export const WITHDRAWN = 4;

export const APPROVAL_STATUS: Record<number, StatusPill> = {
  [PENDING]: { text: '待审批', tint: STATUS_TINT.pending },
  [APPROVED]: { text: '已通过', tint: STATUS_TINT.done },
  [REFUSED]: { text: '已拒绝', tint: STATUS_TINT.failed },
  [WITHDRAWN]: { text: '已撤回', tint: STATUS_TINT.canceled },
};

export interface WorkApprovalDraft {
  type: ApprovalType;
  title: string;
  /** Of a payment. */
  amount?: number;
  content?: string;
  stadiumId?: number;
  leaveStart?: string;
  leaveEnd?: string;
  attachments?: { name: string; url: string }[];
}

export type WorkApproval = ReturnType<typeof parseWorkApproval>;

export const parseWorkApproval = (raw: Raw) => ({
  id: num(raw.id),
  type: text(raw.type),
  typeLabel: text(raw.typeLabel),
  status: num(raw.status),
  title: text(raw.title),
  content: text(raw.content),
  amount: num(raw.amount),
  leaveStart: text(raw.leaveStart),
  leaveEnd: text(raw.leaveEnd),
  attachments: parseEvidenceFiles(raw.attachments),
  accessChanges: records(raw.accessChanges).map(({ label, value }) => ({
    label: text(label),
    value: text(value),
  })),
  applicantName: text(raw.applicantName),
  createdAt: text(raw.createdAt),
  approverName: text(raw.approverName),
  approvedAt: text(raw.approvedAt),
  approveRemark: text(raw.approveRemark),
  /** The record it stands for; "lease_payment" is booked as rent once it passes. */
  refType: text(raw.refType),
});
