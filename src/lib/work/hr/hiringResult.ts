// How a hiring request is closed: its recruiter submits a result, which passes a chain of reviews.
import { joined } from '@/lib/format/text';
import { currentStepMine, dueIso, newStepRow, type FlowStepRow } from '@/lib/work/approvals/hrFlow';
import type { ApprovalStep } from '@/lib/work/approvals/steps';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { humanDateTime } from '@/lib/work/kit/dates';
import type { NamedOption } from '@/lib/work/kit/options';

import { codeText } from './labels';
import { isOwner, isRecruiting, isViewer, mayHandle } from './rules';
import { hrSectionCan } from './sections';
import type { HiringRequest, HiringResult, HrEvent } from './types';

export const RESULT_TYPES = { filled: '招满核销', terminated: '提前终止' } as const;

const RESULT_STATES = { review: '待复核', rejected: '已驳回', withdrawn: '已撤回', confirmed: '已确认' };

export const RESULT_FAULT = '请检查复核人和日期';

export interface ResultDraft {
  type: string;
  summary: string;
  rows: FlowStepRow[];
}

export const newResultDraft = (now: number): ResultDraft => ({
  type: 'filled',
  summary: '',
  rows: [newStepRow('招聘负责人复核', now), newStepRow('人事负责人确认', now)],
});

/** What a result still lacks before it can be submitted; empty once it is ready. */
export function resultGap({ type, summary, rows }: ResultDraft, request: HiringRequest): string {
  const { hiredCount, headcount } = request;
  if (type === 'filled' && hiredCount < headcount) {
    return `已到岗 ${hiredCount}/${headcount}，还没招满。提前结束请选「${RESULT_TYPES.terminated}」。`;
  }
  if (!summary.trim()) return '请填写结果总结 / 终止原因';
  return rows.every((row) => row.assigneeId) ? '' : '请为每个节点选择复核人';
}

export type ResultBody = ReturnType<typeof resultBody>;

/** Throws words for the user. */
export const resultBody = ({ type, summary, rows }: ResultDraft) => ({
  type,
  summary,
  steps: rows.map((row) => {
    const dueAt = dueIso(row.dueAt);
    if (!dueAt) throw new Error(RESULT_FAULT);
    return { title: row.title, assigneeId: Number(row.assigneeId), dueAt };
  }),
});

export function resultOffers(access: MaybeAccess, request: HiringRequest) {
  const { result, recruiterId } = request;
  const review = isRecruiting(request) && result?.state === 'review';
  const recruits = !recruiterId || isViewer(access, recruiterId) || isOwner(access);
  return {
    submit: isRecruiting(request) && !review && mayHandle(access, 'hiring') && recruits,
    review,
    decide:
      review && currentStepMine(result.steps, access?.staffId) && hrSectionCan(access, 'hiring', 'approve'),
    withdraw: review && isViewer(access, result.submittedBy) && hrSectionCan(access, 'hiring', 'edit'),
    reassign: review && isOwner(access),
  };
}

/** Who may take over the current step: not the submitter, and nobody who holds another step. */
export function successors({ steps, submittedBy }: HiringResult, reviewers: readonly NamedOption[]) {
  const current = steps.find((step) => !step.decision);
  const barred = [submittedBy, ...steps.filter((step) => step !== current).map((step) => step.assigneeId)];
  return reviewers.filter(({ id }) => !barred.includes(id));
}

type Names = HiringRequest['approverNames'];

const decisionText = ({ decision }: ApprovalStep) =>
  codeText({ approved: '通过', rejected: '驳回' }, decision ?? '', '待处理');

export const resultHeadline = ({ state, type, hired, target }: HiringResult) =>
  `${codeText(RESULT_STATES, state)} · ${codeText(RESULT_TYPES, type, RESULT_TYPES.terminated)} · 到岗 ${hired}/${target}`;

export const resultStepLine = (step: ApprovalStep, names: Names) =>
  joined([
    step.title,
    names.get(step.assigneeId) ?? '历史员工',
    decisionText(step),
    joined([humanDateTime(step.dueAt), step.note], ' '),
  ]);

/** Empty for an event that carries no result. */
export function resultHistoryEntry({ at, note, hiringResult }: HrEvent, names: Names): string {
  if (!hiringResult) return '';
  const { summary, hired, target, steps } = hiringResult;
  const reviews = steps.map((step) =>
    joined(
      [`${step.title}：${names.get(step.assigneeId) ?? step.assigneeId}`, decisionText(step), step.note],
      ' ',
    ),
  );
  return `${humanDateTime(at)} · ${note}\n${summary} · 到岗 ${hired}/${target}\n${reviews.join('；')}`;
}
