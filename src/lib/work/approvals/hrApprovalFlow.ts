// A hiring request or an employee's case, as its current approver sees it.
import { list, num, records, text, type Raw } from '@/lib/read/fields';
import type { HrTone } from '@/lib/work/kit/statusTint';

import { parseApprovalStep, type ApprovalStep } from './steps';

export type HrFlowKind = 'case' | 'hiring';

export type HrApprovalFlow = ReturnType<typeof parseHrApprovalFlow>;

export const parseHrApprovalFlow = (raw: Raw) => ({
  kind: (raw.kind === 'case' ? 'case' : 'hiring') as HrFlowKind,
  id: num(raw.id),
  title: text(raw.title),
  stepTitle: text(raw.stepTitle),
  /** Where the viewer's step stands in `steps`. */
  stepIndex: num(raw.stepIndex),
  dueAt: text(raw.dueAt),
  stadiumName: text(raw.stadiumName),
  applicantName: text(raw.applicantName),
  createdAt: text(raw.createdAt),
  fields: list(raw.fields)
    .map(list)
    .map(([label, value]) => ({ label: text(label), value: text(value) })),
  reason: text(raw.reason),
  steps: records(raw.steps).map(parseApprovalStep),
});

export const flowKey = ({ kind, id }: HrApprovalFlow) => `${kind}:${id}`;

/** The flow that a link names, if it names one. */
export const linkedFlowKey = (param = '') => (/^(case|hiring):\d+$/.test(param) ? param : undefined);

export const isOverdue = (flow: HrApprovalFlow, now: number) => Date.parse(flow.dueAt) < now;

export function flowStepText({ title, assigneeName = '', group, mode, ...step }: ApprovalStep): string {
  const signing = group ? `（${mode === 'all' ? '会签' : '或签'}）` : '';
  const said = step.closedBy ? `${step.closedByName || '同组负责人'}已同意，无需再审` : step.note;
  return `${title} · ${assigneeName}${signing}${said ? `：${said}` : ''}`;
}

export function flowStepBadge({ decision }: ApprovalStep, isMine: boolean): { text: string; tone: HrTone } {
  if (decision === 'approved') return { text: '已通过', tone: 'green' };
  if (decision === 'rejected') return { text: '已驳回', tone: 'orange' };
  return isMine ? { text: '轮到我', tone: 'blue' } : { text: '等待中', tone: 'neutral' };
}
