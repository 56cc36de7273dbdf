// The approval chains of HR forms. A step is due on a day, at 18:00 China time. Later that day, a step that is due
// today gets 23:59 instead, since a deadline must lie ahead.
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaDay, chinaMoment, DAY_MS } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { localInput } from '@/lib/work/core/workflow';

import type { ApprovalStep } from './steps';

export const CANDIDATE_POSITIONS = ['教练', '销售', '管理', '其他'] as const;

/** A step in a form. What is not chosen yet is empty. */
export interface FlowStepRow {
  title: string;
  assigneeId: string;
  /** "YYYY-MM-DD" */
  dueAt: string;
}

type FlowStepBody = Pick<ApprovalStep, 'title' | 'assigneeId' | 'dueAt'>;

export type HrAction = 'approve' | 'reject' | 'transfer' | 'insert';

export interface HrActionForm extends FlowStepRow {
  note: string;
  position: 'before' | 'after';
}

const DUE_MINUTES = 18 * 60;
const LAST_MINUTE = 24 * 60 - 1;

/** The date in China; empty for a text that is no valid time. */
export const chinaDate = (instant: string) => localInput(instant).slice(0, 10);

export function dueIso(typed: string, now = serverNow()): string | null {
  const day = typed.trim();
  const moment = chinaMoment(day, DUE_MINUTES);
  if (Number.isNaN(moment) || chinaDay(moment) !== day) return null;
  const isEvening = moment <= now && day === chinaDay(now);
  return new Date(isEvening ? chinaMoment(day, LAST_MINUTE) : moment).toISOString();
}

/** Due tomorrow, and without an approver. */
export const newStepRow = (title: string, now: number): FlowStepRow => ({
  title,
  assigneeId: '',
  dueAt: chinaDay(now + DAY_MS),
});

export const editorSteps = (steps: readonly FlowStepBody[]): FlowStepRow[] =>
  steps.map(({ title, assigneeId, dueAt }) => ({
    title,
    assigneeId: String(assigneeId),
    dueAt: chinaDate(dueAt),
  }));

function stepBody(row: FlowStepRow, index: number): FlowStepBody {
  const title = row.title.trim();
  const dueAt = dueIso(row.dueAt);
  if (!title) throw new Error(`请填写第 ${index + 1} 个审批节点的名称`);
  if (!row.assigneeId) throw new Error(`请选择第 ${index + 1} 个节点的审批人`);
  if (!dueAt) throw new Error(`请选择第 ${index + 1} 个节点的截止日期`);
  return { title, assigneeId: Number(row.assigneeId), dueAt };
}

/** The steps to send: the edited rows when `custom`, else the planned ones. Throws words for the user. */
export const flowPayload = (
  custom: boolean,
  planned: readonly FlowStepBody[],
  rows: readonly FlowStepRow[],
): FlowStepBody[] =>
  custom ? rows.map(stepBody) : planned.map(({ title, assigneeId, dueAt }) => ({ title, assigneeId, dueAt }));

export function currentStepMine(
  steps: readonly Pick<ApprovalStep, 'assigneeId' | 'decision'>[] | null | undefined,
  staffId: number | null | undefined,
): boolean {
  return staffId != null && steps?.find((step) => !step.decision)?.assigneeId === staffId;
}

const isDecision = (action: HrAction) => action === 'approve' || action === 'reject';

/** Empty when the action may be sent. */
export function approvalActionError(action: HrAction, form: Partial<FlowStepRow> & { note: string }): string {
  if (!form.note.trim()) return isDecision(action) ? '请填写审批意见' : '请说明原因';
  if (isDecision(action)) return '';
  if (!form.assigneeId) return action === 'transfer' ? '请选择接手人' : '请选择要加审的人';
  if (!dueIso(form.dueAt ?? '')) return '请选择截止日期';
  return action === 'insert' && !form.title?.trim() ? '请填写加审节点的名称' : '';
}

export const hrActionBody = (action: HrAction, form: HrActionForm) => ({
  action,
  note: form.note.trim(),
  ...(!isDecision(action) && { assigneeId: Number(form.assigneeId), dueAt: dueIso(form.dueAt) }),
  ...(action === 'insert' && { position: form.position, title: form.title.trim() }),
});

interface HiringDates {
  deadline?: string | null;
  recruitDueAt?: string | null;
  closedAt?: string | null;
  daysUsed?: number | null;
}

export const hiringTimeline = ({ deadline, recruitDueAt, closedAt, daysUsed }: HiringDates) =>
  joined([
    deadline && `目标到岗 ${deadline}`,
    recruitDueAt && !closedAt && `招聘期限 ${chinaDate(recruitDueAt)}`,
    closedAt && `已关闭 ${chinaDate(closedAt)}`,
    daysUsed != null && `${closedAt ? '用时' : '已用'} ${formatNumber(daysUsed)} 天`,
  ]);
