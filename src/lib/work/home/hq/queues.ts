// What waits at head office, and where it is handled.
import type { ApprovalQuery } from '@/lib/work/approvals/workApprovalApi';

export const QUEUE_PATHS = {
  review: '/work/hq/payments?reviewStatus=1',
  refund: '/work/approvals/refunds',
  cardOps: '/work/approvals/card-ops',
  approval: '/work/approvals?type=payment',
};

/** Undefined for invoices and leases, which have no list here. */
export const financeWorkPath = (key: string) => new Map(Object.entries(QUEUE_PATHS)).get(key);

interface ApprovalQueue {
  query: ApprovalQuery;
  label: string;
  hint: string;
}

export function approvalQueueOf(role: string | undefined): ApprovalQueue | null {
  if (role === 'owner' || role === 'manager') {
    return { query: { scope: 'todo' }, label: '工作审批待我批', hint: '账号权限 / 付款 / 盖章 / 请假' };
  }
  if (role === 'finance' || role === 'hr') {
    return { query: { scope: 'all', status: 1 }, label: '付款申请待审', hint: '由超管 / 店长审批' };
  }
  return null;
}
