// The plan's detail: its facts, its log and its roll call.
import type { Question } from '@/lib/dialog/alerts';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { localDayClock, timeSpanText } from '@/lib/format/time';
import { readMoment } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';

import type { SignItem } from './api';
import { isRefunding } from './enrollmentRules';
import {
  alternateSummary,
  confirmHint,
  confirmTimeLabel,
  minutesToStart,
  planWhen,
  signSummary,
  trimCount,
} from './rules';
import {
  ENROLLMENT_STATUS,
  PLAN_STATUS,
  SIGN,
  type PlanEnrollment,
  type PlanLogEntry,
  type TeachingPlan,
} from './types';

export { toggleValue as toggleSelected } from '@/lib/format/toggleValue';

/**
 * The longest log that is shown whole, not the length of the excerpt: three entries stay three,
 * but four shrink to two.
 */
const LOG_LINES_SHOWN = 3;

/**
 * The uncalled state has no button. `nextSignStatus` returns to it when the selected one is
 * pressed again.
 */
export const SIGN_CHOICES = [
  { value: SIGN.present, label: '签到' },
  { value: SIGN.absent, label: '未到' },
  { value: SIGN.excused, label: '请假' },
] as const;

/**
 * Empty text stays empty, so callers can append the result without leaving a bare pair of
 * brackets.
 */
const bracketed = (text: string) => text && `（${text}）`;

/**
 * The rows for the store and the waitlist are present only when they apply. The others are
 * returned even if their value is empty, as the roll call of a cancelled plan is, so the caller
 * has to cope with empty values.
 */
export function planFacts(plan: TeachingPlan, today: Date, storeName?: string): { k: string; v: string }[] {
  const { useCount, totalCount, minUseCount, consumeCount, coachCount } = plan;
  // A minimum of 0 means that there is none, and the head count stands alone.
  const least = minUseCount ? `（最小开课 ${formatNumber(minUseCount)} 人）` : '';
  const isCancelled = plan.status === PLAN_STATUS.cancelled;
  return [
    { k: '时间', v: planWhen(plan, today) },
    { k: '报名情况', v: `${useCount} / ${totalCount}${least}` },
    { k: '教练/老师', v: plan.coachName },
    ...(storeName ? [{ k: '门店', v: storeName }] : []),
    { k: '开课场地', v: plan.spaceName },
    { k: '点到状态', v: isCancelled ? '' : signSummary(plan.participantCount, plan.signCount).text },
    ...(plan.isAlternate ? [{ k: '候补状态', v: alternateSummary(plan.alternateCount) }] : []),
    { k: '课时', v: `每人消耗 ${trimCount(consumeCount)} 课时 · 教练获得 ${trimCount(coachCount)} 课时` },
    { k: '价格', v: `${formatCents(plan.price)} · 体验价 ${formatCents(plan.experiencePrice)}` },
    { k: '确认时间', v: confirmTimeLabel(plan.confirmTime) + bracketed(confirmHint(plan)) },
  ];
}

/** "2025-03-09 18:30"; empty for what is no time. */
export function logTime(time: string): string {
  const date = readMoment(time);
  return date ? localDayClock(date) : '';
}

/**
 * Summary and remark are both optional: with action "A", summary "B" and remark "C" the line reads
 * "A（B）：C", and with the action alone just "A".
 */
export const logBody = ({ actionText, summary, remark }: PlanLogEntry) =>
  actionText + bracketed(summary) + (remark && `：${remark}`);

export const logLine = (entry: PlanLogEntry) =>
  joined([logTime(entry.createdAt), entry.staffName, logBody(entry)], ' ');

/** Of a long log, the first and the last line. */
export const logExcerpt = (log: readonly PlanLogEntry[]) =>
  log.filter((_, index) => log.length <= LOG_LINES_SHOWN || index === 0 || index === log.length - 1);

/**
 * Completed enrollments count too, so nobody drops off the list once the lesson is over. Waiting
 * ones have their own test, and any other status passes neither.
 */
export const isActive = ({ status }: PlanEnrollment) =>
  status === ENROLLMENT_STATUS.enrolled || status === ENROLLMENT_STATUS.completed;

export const isWaiting = ({ status }: PlanEnrollment) => status === ENROLLMENT_STATUS.waiting;

/** Pressing the selected button again clears the roll call. */
export const nextSignStatus = (current: number, pressed: number) =>
  pressed === current ? SIGN.uncalled : pressed;

/**
 * A trainee chosen just now wins over the one already on the enrollment. The last step turns null
 * into undefined, because `SignItem` does not accept null.
 */
export const signItem = (
  { id, traineeId }: PlanEnrollment,
  signStatus: number,
  chosenTraineeId?: number,
): SignItem => ({
  enrollmentId: id,
  signStatus,
  traineeId: chosenTraineeId ?? traineeId ?? undefined,
});

/**
 * Starts from the enrollments, not from the selection, so a selected id that has left the list is
 * silently skipped and the items follow the order of the list.
 */
export const batchSignItems = (
  selected: readonly number[],
  enrollments: readonly PlanEnrollment[],
  signStatus: number,
) =>
  enrollments.filter(({ id }) => selected.includes(id)).map((enrollment) => signItem(enrollment, signStatus));

export const isUncalled = ({ signStatus }: PlanEnrollment) => signStatus === SIGN.uncalled;

/** Students on a trial get a trial's feedback instead. */
export const awaitsFeedback = (active: readonly PlanEnrollment[]) =>
  active.some((each) => !each.isTrial && (isUncalled(each) || each.signStatus === SIGN.present));

/**
 * Missing roll calls are mentioned first. Past that return nobody is uncalled, so `awaitsFeedback`
 * can only be true for a present student who is not on a trial. The count is of enrollments, not
 * of seats.
 */
export function completedText(active: readonly PlanEnrollment[]): string {
  const uncalled = active.filter(isUncalled).length;
  if (uncalled > 0) return `还有 ${formatNumber(uncalled)} 人未点到，建议补点。`;
  return awaitsFeedback(active) ? '接下来可以为学员写教学反馈。' : '';
}

export type PlanStep = 'start' | 'complete';

/**
 * The question is asked at exactly 30 minutes before the start and earlier, but no longer at 29.
 */
const EARLY_MINUTES = 30;

/** Asks first when it is hours too early, since neither closing the sign-ups nor ending the lesson can be undone. */
export function earlyQuestion(plan: TeachingPlan, step: PlanStep, now: number): Question | undefined {
  if (minutesToStart(plan, now) < EARLY_MINUTES) return undefined;
  // The two steps differ only in the button and in the consequence named, so both texts are picked
  // as a pair and cannot get mixed up.
  const [confirmText, effect] =
    step === 'start' ? ['开始上课', '开始后不再接受报名和候补'] : ['完成课程', '完成后不能恢复'];
  // `now` is in milliseconds. The date made from it serves as today when `planWhen` words the time
  // of the lesson.
  return {
    title: '还没到上课时间',
    message: `${planWhen(plan, new Date(now))} 才上课，${effect}。`,
    confirmText,
    cancelText: '再想想',
  };
}

/** Whether there are enrollments that have to be cancelled first. `enrollments` is null while they are not loaded. */
export const hasPeople = (plan: TeachingPlan, enrollments: readonly PlanEnrollment[] | null) =>
  (plan.participantCount > 0 || plan.alternateCount > 0) &&
  !enrollments?.every((enrollment) => isActive(enrollment) && isRefunding(enrollment));

/**
 * Expects `date` and both times to be those of the plan as saved, since it prints them unchanged
 * for a last check before an irreversible step.
 */
export const cancelPlanTip = ({ name, date, startMin, endMin }: TeachingPlan) =>
  `${name} · ${date} ${timeSpanText(startMin, endMin)}。取消后不能恢复，备注会记进操作日志。`;
