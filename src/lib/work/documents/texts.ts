/*
 * Writes the short texts and badges that describe a document's progress: the state of a step, the
 * current approvers, copies, payment and cost. It reads the state through the helpers in rules, so
 * the wording follows the same notion of a current step as the permitted actions. Optional parts
 * are passed to a joining helper as falsy values instead of being branched on.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import type { ApprovalStep } from '@/lib/work/approvals/steps';
import { localInput } from '@/lib/work/core/workflow';
import { formatCents } from '@/lib/work/kit/money';

import { FINANCE_COST_KINDS, FINANCE_SIGN_MODE_LABELS, type FinanceBadge } from './labels';
import { financeCurrentStep, financeCurrentSteps, isPayable, isUnderWay } from './rules';
import type { FinanceAllocation, FinanceDocument, FinanceDocumentEvent } from './types';

/** "03/08 09:30" in China time. */
export const financeShortTime = (instant: string) => localInput(instant).slice(5).replace('-', '/');

/**
 * The order matters. A skipped or closed step is settled before its decision is looked at, and an
 * undecided step of a finished document reads '未办理' rather than as waiting.
 */
export function financeStepState(document: FinanceDocument, step: ApprovalStep): FinanceBadge {
  if (step.via === 'self-skip') return { text: '自动跳过', tone: 'orange' };
  if (step.closedBy) return { text: '无需审批', tone: 'neutral' };
  if (step.decision === 'approved') return { text: '已同意', tone: 'green' };
  if (step.decision === 'rejected') return { text: '已驳回', tone: 'red' };
  if (!isUnderWay(document)) return { text: '未办理', tone: 'neutral' };
  // Steps are compared by identity, so pass the object from the document; a copy of a waiting step
  // would read '待审批'.
  if (!financeCurrentSteps(document).includes(step)) return { text: '待审批', tone: 'neutral' };
  return document.status === 'supplement'
    ? { text: '待补材料', tone: 'orange' }
    : { text: '审批中', tone: 'blue' };
}

export const financeStepExtra = ({ group, mode, via, addedByName, formerNames = [] }: ApprovalStep) =>
  joined([
    group && mode && FINANCE_SIGN_MODE_LABELS[mode],
    (addedByName || via === 'added') && joined([addedByName, '加签'], ' '),
    formerNames.length > 0 && `由 ${formerNames.join(' → ')} 转审`,
  ]);

/**
 * Kinds that are never paid out leave out the payment part. The cost text counts just when there
 * are allocations, so a seal request without any says '不计费用' alone.
 */
export function financeRowFacts({ kind, payout, allocations, costConfirmed }: FinanceDocument): string {
  const cost = costConfirmed ? '费用已确认入报表' : '费用待财务确认';
  return joined([
    isPayable(kind) && (payout ? '已登记付款' : '未登记付款'),
    allocations.length > 0 ? cost : '不计费用',
  ]);
}

export function financeCcLine({ ccNames, events, createdAt }: FinanceDocument): string {
  if (ccNames.length === 0) return '';
  // The first submission gives the time; creation stands in when there is no such event.
  const at = events.find(({ action }) => action === 'submitted')?.at ?? createdAt;
  return `${ccNames.join('、')}（共 ${formatNumber(ccNames.length)} 人）· 已抄送 ${financeShortTime(at)}`;
}

/** Empty once no step waits. */
export function financeCurrentLine(document: FinanceDocument): string {
  // Several steps can wait at once. The title comes from the first and the names from all of them,
  // but during 'supplement' the applicant is named instead.
  const first = financeCurrentStep(document);
  if (!first) return '';
  const approvers = joined(
    financeCurrentSteps(document).map(({ assigneeName }) => assigneeName),
    '、',
  );
  return `当前节点：${joined([first.title, document.status === 'supplement' ? '等申请人补材料' : approvers])}`;
}

/**
 * A step without a name shows its id, such as '#12', and one not yet handled has no state or time.
 */
export const financeAssigneeLine = (document: FinanceDocument, step: ApprovalStep) =>
  joined([
    step.assigneeName || `#${step.assigneeId}`,
    step.handledAt && `${financeStepState(document, step).text} ${financeShortTime(step.handledAt)}`,
  ]);

export const financeReturnLine = ({ actorName, stepTitle, at }: FinanceDocumentEvent) =>
  `${actorName}${stepTitle && `（${stepTitle}）`} ${financeShortTime(at)} 退回`;

export const financeAllocationLine = ({ period, stadiumName, kind, amount }: FinanceAllocation) =>
  joined([period, stadiumName, FINANCE_COST_KINDS[kind] ?? kind, formatCents(amount)]);
