/*
 * Decides what may be changed on an existing trial and which fields an edit sends.
 * `trialEditDraft` copies the record into a form, `trialEditPlan` lists the status options with
 * the reasons against them, `validateTrialEdit` checks the draft, and `trialEditPatch` reduces it
 * to the differences. After saving, `lifecycleAfterEdit` works out the new lifecycle. Status and
 * lifecycle are separate: a failed trial keeps its numeric status.
 */
import type { Portal } from '@/lib/workSession/workspaces';

import { TRIAL_STATUS_OPTIONS, type StatusPick } from './labels';
import { staffShown } from './listView';
import { TRIAL_STATUS, type TrialPatch, type TrialRecord } from './types';

const { booked, completed, canceled } = TRIAL_STATUS;

export interface TrialEditDraft {
  status: StatusPick | null;
  coachId: number | null;
  advisorId: number | null;
  remark: string;
}

/**
 * A status of 0 becomes null, which `validateTrialEdit` then reports as not chosen.
 */
export const trialEditDraft = ({ status, coachId, advisorId, remark }: TrialRecord): TrialEditDraft => ({
  status: status || null,
  coachId,
  advisorId,
  remark,
});

/**
 * An empty string means no objection. Cancellation is tested first, so a trial both cancelled and
 * converted gets the cancellation message.
 */
export function trialMarkFailedError({ status, isConverted }: TrialRecord): string {
  if (status === canceled) return '已取消的体验不能恢复，需要的话请重新预约';
  return isConverted ? '已成单的体验状态不能再改' : '';
}

export function trialStatusChangeError(trial: TrialRecord, target: number): string {
  // Keeping the present status is allowed even on a final record, so its other fields can still be
  // saved.
  if (target === trial.status) return '';
  const isFinal = trialMarkFailedError(trial);
  if (isFinal) return isFinal;
  if (trial.lifecycle === 'failed') return '体验失败的记录状态不能再改';
  if (trial.status !== completed) return '';
  if (target === booked) return '不可以直接将状态修改为预约';
  return target === canceled ? '不可以直接将状态修改为取消' : '';
}

function reasonAgainst(trial: TrialRecord, pick: StatusPick | null): string {
  if (pick === null) return '会员办卡付款后自动成单，不用手动标';
  return pick === 'failed' ? trialMarkFailedError(trial) : trialStatusChangeError(trial, pick);
}

export function trialEditPlan(portal: Portal | null, trial: TrialRecord) {
  const { coach, advisor } = staffShown(portal);
  const statusOptions = TRIAL_STATUS_OPTIONS.map((option) => {
    const reason = reasonAgainst(trial, option.pick);
    return { ...option, current: option.key === trial.lifecycle, reason, disabled: reason !== '' };
  });
  // The reason on the converted option is left out of the summary. `|| []` drops false and empty
  // reasons, and the set merges repeats, as when a cancelled trial refuses several options alike.
  const reasons = statusOptions.flatMap(({ pick, reason }) => (pick !== null && reason) || []);
  return {
    canEdit: true,
    showCoach: coach,
    showAdvisor: advisor,
    statusOptions,
    reasons: [...new Set(reasons)].join('；'),
  };
}

export function trialEditSelectedKey(trial: TrialRecord, pick: StatusPick | null): string | null {
  if (pick === null || pick === 'failed') return pick;
  // The trial's own status maps to its lifecycle, so a failed trial with status 1 highlights
  // "failed" rather than "booked".
  if (pick === trial.status) return trial.lifecycle;
  return TRIAL_STATUS_OPTIONS.find(({ status }) => status === pick)?.key ?? null;
}

export function validateTrialEdit(
  { status, coachId, advisorId, remark }: TrialEditDraft,
  context: { showCoach: boolean; showAdvisor: boolean; coachCount: number; advisorCount: number },
): string | null {
  if (status === null) return '请选择体验状态';
  if (context.showCoach && context.coachCount > 0 && !coachId) return '请选择教练/老师';
  if (context.showAdvisor && context.advisorCount > 0 && !advisorId) return '请选择体验顾问';
  return remark.trim() ? null : '请输入备注';
}

export const marksFailed = (trial: TrialRecord, pick: StatusPick | null) =>
  pick === 'failed' && trial.lifecycle !== 'failed';

/**
 * The remark is sent each time, other fields only when changed. Picking "failed" sends
 * `markFailed` and no status. A null coach or advisor means no change, not removal.
 */
export function trialEditPatch(trial: TrialRecord, draft: TrialEditDraft, coachName = ''): TrialPatch {
  const { status, coachId, advisorId } = draft;
  return {
    remark: draft.remark.trim(),
    ...(marksFailed(trial, status) && { markFailed: true }),
    ...(typeof status === 'number' && status !== trial.status && { status }),
    ...(coachId !== null && coachId !== trial.coachId && { coachId, ...(coachName && { coachName }) }),
    ...(advisorId !== null && advisorId !== trial.advisorId && { advisorId }),
  };
}

export function lifecycleAfterEdit(trial: TrialRecord, savedStatus: number, markedFailed = false): string {
  if (savedStatus === canceled) return 'canceled';
  if (trial.isConverted) return 'converted';
  if (markedFailed) return 'failed';
  // An unchanged status keeps the lifecycle, so editing only the remark leaves a failed trial
  // failed.
  if (savedStatus === trial.status) return trial.lifecycle;
  return savedStatus === completed ? 'completed' : 'booked';
}
