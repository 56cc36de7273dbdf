import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import { STATUS_TINT } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import type { Complaint, ComplaintProcess } from './types';

export const COMPLAINT_STATUS_AFTER_REPLY = 2;
export const COMPLAINT_REPLY_IMAGE_LIMIT = 5;

export const COMPLAINT_STATUS = [
  { code: 1, name: '待处理', tint: STATUS_TINT.pending },
  { code: 2, name: '跟进中', tint: STATUS_TINT.active },
  { code: 3, name: '已经处理', tint: STATUS_TINT.done },
  { code: 4, name: '不处理', tint: STATUS_TINT.canceled },
];

export const COMPLAINT_PROCESS_STATUS = [
  { code: 1, name: '已审核' },
  { code: 2, name: '待审核' },
  { code: 3, name: '审核不通过' },
];

const statusOf = (status: number) => COMPLAINT_STATUS.find(({ code }) => code === status);

export const complaintStatusText = (status: number) => statusOf(status)?.name ?? '未知';

export const complaintTint = (status: number) => statusOf(status)?.tint ?? STATUS_TINT.neutral;

export const complaintProcessStatusText = (status: number) =>
  COMPLAINT_PROCESS_STATUS.find(({ code }) => code === status)?.name ?? '未知';

export const mayHandleComplaints = (access: MaybeAccess) =>
  canWorkAction(access, 'complaints.edit', ['crm:complaint:edit']);

export const complaintReplies = (processes: readonly ComplaintProcess[]) =>
  processes.map((entry) => ({ ...entry, isReply: entry.content !== '' })).sort((a, b) => a.id - b.id);

export function complaintTargetText(complaint: Complaint): string {
  const { coachId, advisorId, stadiumId } = complaint;
  const type = complaint.type || (coachId && 'coach') || (advisorId && 'advisor') || (stadiumId && 'stadium');
  if (type === 'stadium') return `门店：${complaint.stadiumName}`;
  if (type === 'coach') return `教练：${complaint.coachName}`;
  return type === 'advisor' ? `销售：${complaint.advisorName}` : '公司';
}

export const complaintFilters = (portal: Portal | null) => ({
  stadium: portal !== 'store',
  coach: portal !== 'coach',
  advisor: portal !== 'sales',
});

export type ComplaintCriteria = Record<'statuses' | 'coachIds' | 'advisorIds' | 'stadiumIds', number[]>;

/** Without what is left over from another portal's filters. */
export function shownCriteria(portal: Portal | null, chosen: ComplaintCriteria): ComplaintCriteria {
  const { stadium, coach, advisor } = complaintFilters(portal);
  return {
    statuses: chosen.statuses,
    coachIds: coach ? chosen.coachIds : [],
    advisorIds: advisor ? chosen.advisorIds : [],
    stadiumIds: stadium ? chosen.stadiumIds : [],
  };
}

const passes = (chosen: number[], own: number | null) =>
  chosen.length === 0 || chosen.some((id) => id === own);

export const filterComplaints = (complaints: readonly Complaint[], criteria: ComplaintCriteria) =>
  complaints.filter(
    ({ status, coachId, advisorId, stadiumId }) =>
      passes(criteria.statuses, status) &&
      passes(criteria.coachIds, coachId) &&
      passes(criteria.advisorIds, advisorId) &&
      passes(criteria.stadiumIds, stadiumId),
  );

export function memberSearchQuery(typed: string): { phone?: string; memberName?: string } {
  const keyword = typed.trim();
  if (!keyword) return {};
  return /^\d+$/.test(keyword) ? { phone: keyword } : { memberName: keyword };
}

export const validateComplaintReply = (reply: string) => (reply.trim() ? undefined : '请填写回复内容');
