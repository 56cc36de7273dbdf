// What a trial's row and detail show and offer.
import { joined } from '@/lib/format/text';
import { localClock, minToHHMM } from '@/lib/format/time';
import { ORDER } from '@/lib/orders/types';
import { canWorkAction, sellAllowed, type MaybeAccess } from '@/lib/work/core/permissions';
import { humanDate, readMoment, ymd } from '@/lib/work/kit/dates';
import type { Portal } from '@/lib/workSession/workspaces';

import { TRIAL_STATUS, type TrialLog, type TrialRecord } from './types';

/**
 * These names carry the numbers that a record's `status` is compared with below.
 */
const { booked, completed, canceled } = TRIAL_STATUS;

export const mayBookTrials = (access: MaybeAccess) =>
  canWorkAction(access, 'trials.edu_trial_create', ['edu:trial:create']);

export const mayEditTrials = (access: MaybeAccess) =>
  canWorkAction(access, 'trials.edu_trial_edit', ['edu:trial:edit']);

/**
 * A trial that was completed or canceled with its order still unpaid is not pending.
 */
export const trialPaymentPending = ({ status, settlementMode, settlementOrderStatus }: TrialRecord) =>
  status === booked && settlementMode === 'wechat' && settlementOrderStatus === ORDER.unpaid;

/**
 * Signing needs an enrollment, so a trial off the roll is refused. A completed trial passes, so
 * its sign status can still be changed.
 */
export const canSignTrial = ({ enrollmentId, status }: TrialRecord) => !!enrollmentId && status !== canceled;

export const canCancelTrial = ({ status, manualFailed }: TrialRecord) => status === booked && !manualFailed;

export const awaitsCoachFeedback = ({ status, coachFeedback }: TrialRecord) =>
  status === completed && !coachFeedback;

export const isOffTheRoll = ({ status, enrollmentId }: TrialRecord) => status === booked && !enrollmentId;

/**
 * Apart from `edit`, the flags join the trial's own state with a permission, and some with the
 * portal. With a null portal, `cancel` and both feedbacks are off, while `topUp` is barred for the
 * coach portal alone.
 */
export function trialActions(trial: TrialRecord, access: MaybeAccess, portal: Portal | null) {
  const edit = mayEditTrials(access);
  return {
    edit,
    sign:
      canSignTrial(trial) && canWorkAction(access, 'schedules.edu_schedule_signin', ['edu:schedule:signin']),
    topUp: !!trial.memberId && portal !== 'coach' && sellAllowed(access),
    collect: trialPaymentPending(trial) && mayBookTrials(access),
    cancel: edit && portal === 'sales' && canCancelTrial(trial),
    coachFeedback: edit && portal === 'coach' && trial.status !== canceled,
    internalFeedback: edit && portal === 'sales' && trial.status === completed,
  };
}

export function trialDateTime({ scheduleDate, startMin, endMin, appointAt }: TrialRecord) {
  if (scheduleDate) {
    // Compared with null because 0 is a valid start, midnight. 540 and 600 give "09:00-10:00".
    const time =
      startMin === null ? '' : joined([minToHHMM(startMin), endMin !== null && minToHHMM(endMin)], '-');
    return { date: scheduleDate.slice(0, 10), time };
  }
  // "2024-05-03 09:00" splits into "2024-05-03" and "09:00". Text of another shape does not match,
  // so the defaults apply: the whole text becomes the date and the time is empty.
  const [, date = appointAt.trim(), time = ''] =
    /^(\d{4}-\d{2}-\d{2})[ T]?(.*)$/s.exec(appointAt.trim()) ?? [];
  return { date, time: time.trim() };
}

/** "5月3日 今天 09:00-10:00"; empty for a trial without a time. */
export const trialWhen = (trial: TrialRecord, today: Date) =>
  trial.scheduleDate
    ? `${humanDate(trial.scheduleDate, today)} ${trialDateTime(trial).time}`.trim()
    : trial.appointAt;

export interface TrialLogLine {
  key: string;
  head: string;
  body: string;
}

/**
 * Returns the sort key `at` beside the line. A moment that gives no date is shown as it came and
 * gets 0, which puts it before the dated lines.
 */
function logLine(key: string, moment: string, what: string, body: string) {
  const date = readMoment(moment);
  const when = date ? `${ymd(date)} ${localClock(date)}` : moment;
  return { at: date?.getTime() ?? 0, line: { key, head: `${when} ${what}`, body } };
}

/** The oldest first. Adds the booking and the completion if the log lacks them. */
export function trialLogLines(
  entries: readonly TrialLog[] | null | undefined,
  { createdAt, completedAt }: TrialRecord,
): TrialLogLine[] {
  const logs = entries ?? [];
  const lines = logs.map((log) =>
    logLine(
      log.id,
      log.createdAt,
      `${log.staffName || '系统'} ${log.actionText}`,
      joined([log.summary, log.remark], '；'),
    ),
  );
  if (createdAt && !logs.some(({ action }) => action === 'trial.book')) {
    lines.push(logLine('created', createdAt, '登记体验', ''));
  }
  // Found by the wording of the summary, not by an action code. If that wording changes, the
  // completion is listed twice.
  if (completedAt && !logs.some(({ summary }) => summary.includes('→ 体验完成'))) {
    lines.push(logLine('completed', completedAt, '体验完成', '课堂签到'));
  }
  // The sort is stable, so lines of the same moment keep the log's order, with the added ones
  // after them.
  return lines.sort((a, b) => a.at - b.at).map(({ line }) => line);
}
