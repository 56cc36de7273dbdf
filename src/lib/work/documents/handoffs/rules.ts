/*
 * Decides who may see, submit, review or withdraw a cost handoff, and prepares the form for
 * sending. A handoff waits first at its region and then at finance, and the status picks whose
 * turn it is. Each right needs both a fitting role or person and the matching approval permission.
 */
import { financialRole, hasBaseRole, workCan, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import type { FinanceBadge } from '../labels';
import type { CostHandoff } from './types';

const COST_HANDOFF_STATUS_TEXT: Readonly<Record<string, string>> = {
  regional: '待区域确认',
  finance: '待财务接收',
  received: '已接收',
  rejected: '已退回',
  withdrawn: '已撤回',
};

export function handoffBadge({ status, stale }: CostHandoff): FinanceBadge {
  // Staleness outranks the status, so a changed cost shows even on a handoff that was received.
  if (stale) return { text: '原数据已变化', tone: 'orange' };
  return { text: COST_HANDOFF_STATUS_TEXT[status] ?? status, tone: status === 'received' ? 'green' : 'blue' };
}

const may = (access: MaybeAccess, deed: 'view' | 'create' | 'approve' | 'edit') =>
  workCan(access, `approvals.${deed}`, [`approval:request:${deed}`]);

export const canViewHandoffs = (access: MaybeAccess, portal?: Portal | null) =>
  financialRole(access, portal) && may(access, 'view');

export const canSubmitHandoff = (access: MaybeAccess) =>
  hasBaseRole(access, 'owner', 'hr') && may(access, 'create');

export function handoffActions(handoff: CostHandoff, access: MaybeAccess) {
  const atRegion = handoff.status === 'regional';
  const waiting = atRegion || handoff.status === 'finance';
  // For any status but regional this compares with the finance receiver; `waiting` then rules out
  // the finished ones.
  const receives = access?.staffId === (atRegion ? handoff.regionalId : handoff.financeId);
  const answersFor = access?.staffId === handoff.createdBy || hasBaseRole(access, 'owner');
  return {
    review: waiting && !handoff.stale && receives && may(access, 'approve'),
    withdraw: waiting && answersFor && may(access, 'edit'),
    approveTitle: atRegion ? '区域确认' : '财务接收',
  };
}

export const NO_HANDOFF = { stadiumId: '', regionalId: '', financeId: '', note: '' };

export type HandoffForm = typeof NO_HANDOFF;

/**
 * Every field is required, the note included, and spaces alone count as empty.
 */
export const isHandoffFilled = (form: HandoffForm) => Object.values(form).every((value) => value.trim());

export type HandoffBody = ReturnType<typeof handoffBody>;

/** Throws words for the user. */
export function handoffBody({ stadiumId, regionalId, financeId, note }: HandoffForm, period: string) {
  // Ids are compared as the form's text, before they become numbers.
  if (regionalId === financeId) throw new Error('区域与财务接收人必须不同');
  return {
    stadiumId: Number(stadiumId),
    regionalId: Number(regionalId),
    financeId: Number(financeId),
    note,
    period,
  };
}
