// The texts on an enrollment's card, and the actions that it offers.
import { joined } from '@/lib/format/text';
import { localClock, monthDayText } from '@/lib/format/time';
import { ORDER } from '@/lib/orders/types';
import { readMoment } from '@/lib/work/kit/dates';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

import { minutesToStart, planWhen } from './rules';
import {
  ENROLLMENT_STATUS,
  SIGN,
  type PlanEnrollment,
  type TeachingPlan,
  type TransferResult,
} from './types';

export type EnrollmentDeed = 'detail' | 'cancel' | 'withdraw' | 'transfer' | 'collect';

/**
 * The entry with 0 minutes has to stay: `transferDeadlines` offers it at any time, so the list is
 * never empty. It comes last because the first entry offered serves as the default.
 */
export const TRANSFER_DEADLINE_OPTIONS = [
  { minutes: 30, label: '开课前 30 分钟' },
  { minutes: 60, label: '开课前 1 小时' },
  { minutes: 120, label: '开课前 2 小时' },
  { minutes: 240, label: '开课前 4 小时' },
  { minutes: 720, label: '开课前 12 小时' },
  { minutes: 0, label: '直到开课' },
];

export const TRANSFER_SETTLED_TEXT: Record<string, string> = {
  done: '原学员已移出名单，原报名已退回。',
  refunding: '原学员已移出名单，原订单退款已发起，将原路退回。',
  manual: '原学员已移出名单。原订单是现金等线下收款，系统已生成一笔待财务处理的退款，请线下把钱退给原学员。',
};

const TRIAL_HALF: Record<string, string> = { first: '·上半', second: '·下半' };

/** "3月9日 18:30"; empty for what is no time. */
export function clock(time: string): string {
  const date = readMoment(time);
  return date ? `${monthDayText(date)} ${localClock(date)}` : '';
}

/**
 * Uses `||`, so an empty name is passed over like a missing one. The trainee comes before the
 * member who booked.
 */
export const whoOf = (enrollment: PlanEnrollment, fallback = `会员 ${enrollment.memberId}`) =>
  enrollment.traineeName || enrollment.memberName || enrollment.memberPhone || fallback;

/**
 * Names the member only beside a trainee. Without one, `whoOf` already shows the member's name,
 * and it would appear twice.
 */
export const memberLine = ({ traineeName, memberName, memberPhone, cardName }: PlanEnrollment) =>
  joined([traineeName && memberName, memberPhone, cardName]);

export const isUnpaid = ({ orderStatus }: PlanEnrollment) => orderStatus === ORDER.unpaid;

/** The order of an enrollment has status codes of its own from 4 on. */
const REFUNDING = 4;

export const isRefunding = ({ orderStatus }: PlanEnrollment) => orderStatus === REFUNDING;

/**
 * Judges a single enrollment and requires that it was signed as present. The function of the same
 * name in `detailRules` takes a list and also counts students not yet called.
 */
export const awaitsFeedback = ({ signStatus, isTrial }: PlanEnrollment) =>
  signStatus === SIGN.present && !isTrial;

/**
 * Badges do not exclude each other: a trial whose seat is on offer shows both, in the order below.
 * A condition that fails gives an empty array, which `flat` removes.
 */
export function badgesOf(enrollment: PlanEnrollment): StatusPill[] {
  const { isTrial, trialSegment, status, transferPending, promotedAt } = enrollment;
  const { pending, done, ready, failed } = STATUS_TINT;
  const promoted = isUnpaid(enrollment)
    ? { text: '候补递补·待支付', tint: failed }
    : { text: '候补转正', tint: ready };
  return [
    isTrial ? { text: `体验${TRIAL_HALF[trialSegment] ?? ''}`, tint: pending } : [],
    status === ENROLLMENT_STATUS.completed ? { text: '已完成', tint: done } : [],
    transferPending ? { text: '名额转让中', tint: pending } : [],
    isRefunding(enrollment) ? { text: '退款中', tint: pending } : [],
    promotedAt ? promoted : [],
  ].flat();
}

const transferNote = ({ transferDeadline }: PlanEnrollment) =>
  `名额已挂出转让，仍由该学员占座${transferDeadline && `；${clock(transferDeadline)} 仍无人接手自动撤回`}。`;

/**
 * The backend's remark is added only if it contains the phrase for a failed automatic charge. The
 * match is on the wording, so a changed phrase would silently drop out of the note.
 */
function promotionNote({
  transferredFromMemberId,
  waitlistDeadline,
  waitlistRemark,
}: PlanEnrollment): string {
  const how = transferredFromMemberId ? '接手转让名额' : '候补递补';
  const due = waitlistDeadline && `；须在 ${clock(waitlistDeadline)} 前完成支付，超时让给下一位`;
  return `${how}，尚未付款，暂不算正式学员${due}。${waitlistRemark.includes('未能自动扣费') ? waitlistRemark : ''}`;
}

/**
 * Once a promoted enrollment is paid its note goes away, while `badgesOf` keeps a badge for the
 * promotion.
 */
export const notesOf = (enrollment: PlanEnrollment): string[] =>
  [
    enrollment.transferPending ? transferNote(enrollment) : [],
    enrollment.promotedAt && isUnpaid(enrollment) ? promotionNote(enrollment) : [],
  ].flat();

/**
 * With a card set, a free seat is charged to it at once; otherwise an order to pay is created. An
 * empty deadline adds no clause.
 */
export const waiterNote = ({ waitlistCardName, waitlistDeadline }: PlanEnrollment) =>
  (waitlistCardName ? `有名额时自动扣「${waitlistCardName}」` : '有名额时生成待支付订单') +
  (waitlistDeadline && `；${clock(waitlistDeadline)} 后不再自动递补`);

export interface DeedTerms {
  /** Whether the viewer and the plan allow any change of enrollments. */
  mayChange: boolean;
  /** What is owed can still be paid after the roll call, and after the lesson. */
  mayCollect: boolean;
  /**
   * A seat is handed on to someone on the waitlist, so without one there is no transfer to offer.
   */
  takesWaitlist: boolean;
}

/**
 * Works out every action first and then keeps those that apply. `detail` and `collect` do not
 * depend on `mayChange`, so an order can still be viewed, and a debt collected, when enrollments
 * are closed to changes.
 */
export function deedsOf(
  enrollment: PlanEnrollment,
  { mayChange, mayCollect, takesWaitlist }: DeedTerms,
): EnrollmentDeed[] {
  const { orderId, orderStatus, status, signStatus, transferPending, isTrial } = enrollment;
  // A roll call of any kind, even absent, ends cancelling and transferring. Clearing it to
  // uncalled brings them back.
  const acts = mayChange && status === ENROLLMENT_STATUS.enrolled && signStatus === SIGN.uncalled;
  // The order of the keys is the order of the actions returned. The Record type demands an entry
  // for each deed, so a new one cannot be forgotten here.
  const offered: Record<EnrollmentDeed, boolean> = {
    detail: !!orderId,
    cancel: acts && !isRefunding(enrollment),
    withdraw: acts && transferPending,
    transfer: acts && !transferPending && orderStatus === ORDER.paid && !isTrial && takesWaitlist,
    collect: mayCollect && !!orderId && isUnpaid(enrollment),
  };
  return (Object.keys(offered) as EnrollmentDeed[]).filter((deed) => offered[deed]);
}

/** The deadlines that are still ahead, and the one that applies. */
export function transferDeadlines(plan: TeachingPlan, openedAt: number, chosen: number) {
  // Measured from `openedAt`, so the choices hold still while time passes. With 90 minutes left,
  // 30, 60 and 0 are offered; a chosen 120 is not among them, so 30 applies. With 20 left only 0
  // remains.
  const left = minutesToStart(plan, openedAt);
  const offered = TRANSFER_DEADLINE_OPTIONS.filter(({ minutes }) => minutes === 0 || minutes < left);
  return {
    offered,
    inForce: (offered.find(({ minutes }) => minutes === chosen) ?? offered[0])?.minutes ?? 0,
  };
}

/**
 * Distinguishes three cases: nobody has taken the seat, someone has but still owes the payment, or
 * the payment is done.
 */
export function transferOutcome({
  matched,
  transferDeadline,
}: TransferResult): [title: string, text: string] {
  if (!matched) {
    const withdrawn = transferDeadline && `${clock(transferDeadline)} 仍无人接手会自动撤回。`;
    return ['已挂出转让', `有候补会员接手并付款后原报名自动退回。${withdrawn}`];
  }
  if (!matched.paid) return ['已挂出转让', '已有候补会员接手，等待对方付款；付款后原报名自动退回。'];
  // An unlisted result falls back to the general sentence. The title goes by whether there is a
  // result at all, so an empty one still reads as on offer.
  const closing = TRANSFER_SETTLED_TEXT[matched.settled] ?? '原报名稍后自动退回并取消。';
  return [
    matched.settled ? '转让已成交' : '已挂出转让',
    `已有候补会员接手，并用候补时选定的会员卡完成扣课。${closing}`,
  ];
}

/**
 * An order id of 0 stands for no order. The `collect` action requires one, so offer collection
 * only through `deedsOf`. A cash amount of 0 stays 0, and only null takes the amount due.
 */
export const collectionTarget = (enrollment: PlanEnrollment, plan: TeachingPlan, today: Date) => ({
  orderId: enrollment.orderId ?? 0,
  who: whoOf(enrollment),
  amount: enrollment.cashAmount ?? enrollment.dueAmount,
  scheduleName: plan.name || '课程报名',
  when: planWhen(plan, today),
  stadiumId: plan.stadiumId,
  memberId: enrollment.memberId,
  courseId: plan.courseId,
});
