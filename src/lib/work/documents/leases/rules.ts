/*
 * Decides who may see leases and how a payment plan is labelled from its state and today's date.
 */
import { workCan, type MaybeAccess } from '@/lib/work/core/permissions';

import type { FinanceBadge } from '../labels';
import type { LeasePaymentPlan } from './types';

export const LEASE_STATUS_TEXT: Readonly<Record<number, string>> = { 1: '执行中', 2: '已到期', 3: '已终止' };

/**
 * A finance user is shut out only when isLead is exactly false; an unknown value does not exclude.
 */
export const canViewLeases = (access: MaybeAccess) =>
  workCan(access, 'lease_contracts.view', ['finance:lease:view', 'finance:payment:view']) &&
  !(access?.baseRole === 'finance' && access.isLead === false);

export function leasePlanBadge(
  { cancelled, documentId, dueDate }: LeasePaymentPlan,
  today: string,
): FinanceBadge {
  if (cancelled) return { text: '已取消', tone: 'blue' };
  if (documentId) return { text: '已生成申请', tone: 'blue' };
  // "YYYY-MM-DD" sorts as text in calendar order, so no date parsing is needed.
  return dueDate <= today ? { text: '到期未生成', tone: 'orange' } : { text: '待生成申请', tone: 'blue' };
}
