// How a plan is described, wherever it is shown.
import { formatNumber, roundHalfUp } from '@/lib/format/number';
import { chinaMoment, MINUTE_MS, parseDay, shiftDay, timeSpanText, weekdayText } from '@/lib/format/time';
import { colors } from '@/lib/theme/tokens';
import { humanDate } from '@/lib/work/kit/dates';
import type { StatusPill } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import { CONFIRM_TIME_OPTIONS, SCHEDULE_STATUS } from './labels';
import { PLAN_STATUS, type TeachingPlan } from './types';

/**
 * The confirmStatus value at which confirmHint stops counting heads and reports the lesson as
 * confirmed.
 */
const CONFIRMED = 2;

export const isUpcoming = (status: number) => status === PLAN_STATUS.open || status === PLAN_STATUS.inClass;

/** A lesson that is over stays open until somebody closes it, but nobody can be invited to it. */
export const canInviteTo = ({ status, date, endMin }: TeachingPlan, now: number) =>
  isUpcoming(status) && chinaMoment(date, endMin) > now;

/** For coaches and advisors, open plans and those in class have the same status. */
export const mergesUpcoming = (portal: Portal | null) => portal === 'coach' || portal === 'sales';

/**
 * Only the two upcoming statuses are overridden, so a cancelled or completed plan keeps its table
 * text in every portal.
 */
export const scheduleStatusText = (portal: Portal | null, status: number, tableText: string) =>
  mergesUpcoming(portal) && isUpcoming(status) ? '待上课' : tableText;

/**
 * A status without an entry in SCHEDULE_STATUS gives undefined, so callers must cope with having
 * no pill. The spread builds a new object, which keeps the replaced text out of the shared table.
 */
export function planPill(portal: Portal | null, status: number): StatusPill | undefined {
  const pill = SCHEDULE_STATUS[status];
  return pill && { ...pill, text: scheduleStatusText(portal, status, pill.text) };
}

type Timed = Pick<TeachingPlan, 'date' | 'startMin' | 'endMin'>;

/** "5月3日 今天 10:00-11:30" */
export const planWhen = (plan: Timed, today: Date) =>
  `${humanDate(plan.date, today)} ${timeSpanText(plan.startMin, plan.endMin)}`;

/** "5月3日 今天 周五", or "5月9日 周四". */
export function planDayText(day: string, now: Date): string {
  const date = parseDay(day);
  const text = humanDate(day, now);
  // The weekday is added only when humanDate has not already put it in, so it cannot appear twice.
  // A day that parseDay cannot read keeps the plain text.
  return !date || text.includes(weekdayText(date)) ? text : `${text} ${weekdayText(date)}`;
}

export const sameDayNextWeek = (day: string) => shiftDay(day, 7);

/** Lessons start by China's clock, wherever the device is. */
export const minutesToStart = (plan: Omit<Timed, 'endMin'>, now: number) =>
  Math.floor((chinaMoment(plan.date, plan.startMin) - now) / MINUTE_MS);

export function confirmTimeLabel(value: number | null | undefined): string {
  // Null, undefined, NaN and infinity become 0 and negatives are raised to 0, so the steps below
  // work on a finite number that is at least 0.
  const minutes = value != null && Number.isFinite(value) ? Math.max(0, value) : 0;
  const listed = CONFIRM_TIME_OPTIONS.find((option) => option.value === minutes);
  if (listed) return listed.label;
  // Whole days are tried before whole hours because each multiple of 1440 is also one of 60: 2880
  // reads as 2 days, not 48 hours, 120 as 2 hours, and 90 falls through to minutes.
  if (minutes % 1440 === 0) return `开课前${minutes / 1440}天`;
  return minutes % 60 === 0 ? `开课前${minutes / 60}小时` : `开课前${formatNumber(minutes)}分钟`;
}

export function confirmHint(
  plan: Pick<TeachingPlan, 'status' | 'confirmTime' | 'confirmStatus' | 'minUseCount' | 'useCount'>,
): string {
  if (plan.status !== PLAN_STATUS.open) return '';
  // The negated comparison also catches NaN, which `<= 0` would let through.
  if (!(plan.confirmTime > 0)) return '不检查人数，到开课时间照常开课';
  if (plan.confirmStatus === CONFIRMED) return '已确认开课';
  // With a minimum of 6 and 4 seats used, 2 are short. Zero or less means the minimum is met.
  const short = plan.minUseCount - plan.useCount;
  return short > 0
    ? `还差 ${formatNumber(short)} 人；到确认时间人数不足会自动取消并退费`
    : '人数已够，到确认时间自动确认开课';
}

export const trimCount = (count: number) =>
  Number.isFinite(count) && count >= 0 ? String(roundHalfUp(count * 100) / 100) : '0';

export function signSummary(participants = 0, signed = 0): { text: string; tone: 'wait' | 'done' | 'todo' } {
  // This test must come first: with 0 participants and 0 signed, the next one would report a
  // finished roll call.
  if (participants <= 0) return { text: '等待报名', tone: 'wait' };
  if (signed >= participants) return { text: '已点到', tone: 'done' };
  return { text: `${participants - signed}人待点到`, tone: 'todo' };
}

/**
 * Zero is spelled out as a count here, while queueText returns an empty string for it. A negative
 * count is shown without its sign: -2 reads as 2 seats up for transfer.
 */
export const alternateSummary = (alternateCount = 0) =>
  alternateCount >= 0 ? `${formatNumber(alternateCount)}人候补` : `${-alternateCount}个待转让`;

export function queueText(alternateCount: number): string {
  if (alternateCount > 0) return `候补 ${alternateCount}`;
  return alternateCount < 0 ? `${-alternateCount} 个待转让` : '';
}

/** A roll call that is still open matters only once the lesson has begun. */
export function rollCallState({ status, participantCount, signCount }: TeachingPlan): StatusPill | null {
  if (status === PLAN_STATUS.cancelled) return null;
  const { text, tone } = signSummary(participantCount, signCount);
  if (tone === 'done') return { text, tint: colors.teal };
  const hasBegun = status === PLAN_STATUS.inClass || status === PLAN_STATUS.completed;
  // The accent needs both an unfinished roll call and a lesson in class or completed. Before that,
  // the same text stays in the secondary ink.
  return { text, tint: tone === 'todo' && hasBegun ? colors.accent : colors.inkSecondary };
}

/**
 * Undefined means the remark is acceptable. One made of spaces alone counts as empty.
 */
export const cancelRemarkError = (remark = '') => (remark.trim() ? undefined : '请输入备注');
