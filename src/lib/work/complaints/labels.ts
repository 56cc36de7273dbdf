/*
 * Gives complaint codes their texts and tints, with 未知 and a neutral tint for unknown codes, and
 * names the party that a complaint is about.
 */
import { STATUS_TINT } from '@/lib/work/kit/statusTint';

import type { Complaint } from './types';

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

export function complaintTargetText(complaint: Complaint): string {
  const { coachId, advisorId, stadiumId } = complaint;
  // A stated type wins over the ids. Without one the first id that is neither 0 nor null decides,
  // coach before advisor before stadium: coach 3 with advisor 4 is about the coach. Any other type
  // ends as 公司.
  const type = complaint.type || (coachId && 'coach') || (advisorId && 'advisor') || (stadiumId && 'stadium');
  if (type === 'stadium') return `门店：${complaint.stadiumName}`;
  if (type === 'coach') return `教练：${complaint.coachName}`;
  return type === 'advisor' ? `销售：${complaint.advisorName}` : '公司';
}
