// What staff ask their superiors for. Each is a chain of one step, open to all who may decide it.

import { DAY, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, roleTemplates, staffMembers, storeIdsOf, type Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { newChain, submitChain, type Chain, type Matter } from './chain.ts';
import type { StoredFile } from './events.ts';

export const APPROVAL_TYPES = {
  payment: '付款',
  seal: '盖章',
  leave: '请假',
  enrollment_cancel: '取消报名',
  other: '其他',
  staff_access: '账号权限',
  org_change: '组织架构',
} as const;

type ApprovalType = keyof typeof APPROVAL_TYPES;

export interface ApprovalRequest {
  type: ApprovalType;
  title: string;
  content: string;
  storeId: number | null;
  amount?: number;
  leave?: { from: number; to: number };
  attachments?: StoredFile[];
  accessChanges?: { label: string; value: string }[];
  /** The kind of record that it stands for. */
  refType?: 'lease_payment';
  /** What it is about, such as "seat 12". Of one topic, only one request waits at a time. */
  topic?: string;
}

export interface WorkApproval extends ApprovalRequest {
  id: number;
  chain: Chain;
}

export const approvals = new Table<WorkApproval>('审批不存在', 701);

const ofTopic = approvals.index(({ topic }) => topic);

export const isWaiting = (topic: string) => ofTopic(topic).some(({ chain }) => chain.state === 'review');

/** Whether a request is for this person's stores. One without a store counts for those of its applicant. */
export function reaches(staff: Staff, storeId: number | null, applicant: Staff): boolean {
  if (staff.storeIds === null) return true;
  const own = applicant.role === 'owner' ? storeIdsOf(applicant) : (applicant.storeIds ?? []);
  return (storeId === null ? own : [storeId]).some((id) => storeIdsOf(staff).includes(id));
}

function decidesType({ role, templateId }: Staff, type: ApprovalType): boolean {
  if (role === 'owner') return true;
  const template = roleTemplates.get(templateId ?? 0);
  if (template && !template.permissionKeys.includes('approvals.approve')) return false;
  return role === 'manager' ? type !== 'staff_access' : role === 'hr' && type === 'org_change';
}

type Effect = Pick<Matter, 'basis' | 'checkApproval'> & { onApproved?(by: Staff): void };

export function fileApproval(
  applicant: Staff,
  request: ApprovalRequest & { id?: number },
  { onApproved, ...checks }: Effect = {},
): WorkApproval {
  const { type, title, storeId } = request;
  const openTo = (staff: Staff) =>
    staff.businessId === applicant.businessId &&
    staff !== applicant &&
    isActive(staff) &&
    decidesType(staff, type) &&
    reaches(staff, storeId, applicant);
  if (!staffMembers.find(openTo)) refuse('没有可以审批这项申请的人：申请人不能审批本人的申请');

  const chain = newChain(applicant, [{ title: '审批', assigneeId: 0, dueAt: now() + 3 * DAY, openTo }]);
  const approval = approvals.add({ ...request, chain });
  submitChain(chain, {
    ...checks,
    title,
    storeId,
    link: { path: '/approvals?tab=mine' },
    approverLink: { path: '/approvals' },
    onEnd: (outcome, by) => outcome === 'approved' && onApproved?.(by),
  });
  return approval;
}
