// The chain that the configured approval flow gives a document.
import type { FinanceDraft, FinanceStepDraft } from './draft';
import type { FinanceBadge } from './labels';
import type { FinanceDetails, FinancePlan, FinancePlanStep } from './types';

export type FinancePlanInput = ReturnType<typeof financePlanInput>;

/**
 * Keeps just the details that are passed on when a plan is requested, so typing in another field
 * leaves the result equal and useDraftLoads sees no new key. For a transfer the cost centres are
 * emptied, so they can't alter the input.
 */
export function financePlanInput(
  kind: string,
  { group, channel, project, region, costCenters }: FinanceDetails,
) {
  return {
    kind,
    details: { group, channel, project, region, costCenters: kind === 'transfer' ? [] : costCenters },
  };
}

/**
 * A step that is not preset keeps just its title. A falsy id becomes '' and not '0', because '0'
 * is truthy and would pass for a chosen approver in missingStepsError.
 */
export const financePlanSteps = (steps: readonly FinancePlanStep[], dueAt: string): FinanceStepDraft[] =>
  steps.map((step) =>
    step.preset
      ? { ...step, assigneeId: step.assigneeId ? String(step.assigneeId) : '', dueAt }
      : { title: step.title, assigneeId: '', dueAt },
  );

/** The draft as it is checked and sent, for kinds with a configured flow. Its steps come from the plan alone. */
export const withPlan = (draft: FinanceDraft, plan: FinancePlan, dueAt: string): FinanceDraft => ({
  ...draft,
  steps: financePlanSteps(plan.steps, dueAt),
  presetCcIds: plan.cc.map(({ id }) => id),
});

/**
 * The first match wins: a disabled approver is shown even if the step is also preset or would be
 * skipped.
 */
export function financeStepTag({ inactive, selfSkip, preset }: FinanceStepDraft): FinanceBadge {
  if (inactive) return { text: '预设人已停用', tone: 'red' };
  if (selfSkip) return { text: '本人，自动跳过', tone: 'orange' };
  return preset ? { text: '已预设', tone: 'blue' } : { text: '未预设', tone: 'neutral' };
}

const missingStepsText = (titles: readonly string[]) =>
  `审批流程未配置完整：${[...new Set(titles)].join('、')}。请联系企业管理员或财务主管在「审批流设置」中补齐。`;

export function missingStepsError(steps: readonly (FinancePlanStep | FinanceStepDraft)[]): string {
  // Works for both shapes: a plan step's id 0 and a draft step's '' are equally falsy.
  const missing = steps.filter(({ preset, assigneeId }) => !preset || !assigneeId);
  return missing.length > 0 ? missingStepsText(missing.map(({ title }) => title)) : '';
}

export function financeFlowError(plan: FinancePlan | null | undefined): string {
  // No plan, for instance while it loads, counts as no error.
  if (!plan) return '';
  const copiesLeft = plan.inactiveCc.length > 0;
  return (
    missingStepsError(plan.steps) ||
    (copiesLeft ? '预设抄送人已离职或停用，请联系企业管理员或财务主管更新审批流设置。' : '')
  );
}
