// What an enrollment's codes mean, and which actions plays and enrollments offer to whom.
import { ORDER } from '@/lib/orders/types';
import { canWorkAction, refundAllowed, type MaybeAccess } from '@/lib/work/core/permissions';
import type { StatusPill } from '@/lib/work/kit/statusTint';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

import { pill, PLAY_ENROLL_STATUS } from './labels';
import {
  ENROLLMENT,
  PLAN,
  SIGN,
  WAIT_AWAITS_PAYMENT,
  type PlayEnrollment,
  type PlayPlan,
  type PlayRecordKind,
} from './types';

/**
 * The order of the checks decides. Waiting wins over whatever the order says, and refunds come
 * before cancellation because a refunded enrollment may be cancelled as well: status 3 with a
 * partly refunded order must read '部分退款', not '已取消'.
 */
export function playRecordState({
  status,
  orderStatus,
}: PlayEnrollment): StatusPill & { kind: PlayRecordKind | 'enrolled' } {
  if (status === ENROLLMENT.waiting) {
    return { kind: 'waitlist', ...pill(PLAY_ENROLL_STATUS[status], 'active') };
  }
  if (orderStatus === ORDER.refunded) return { kind: 'refunded', ...pill('已退款', 'canceled') };
  if (orderStatus === ORDER.partlyRefunded) return { kind: 'refunded', ...pill('部分退款', 'canceled') };
  if (status === ENROLLMENT.cancelled || orderStatus === ORDER.cancelled) {
    return { kind: 'canceled', ...pill('已取消', 'canceled') };
  }
  if (orderStatus === ORDER.unpaid) return { kind: 'pending', ...pill('待支付', 'pending') };
  if (orderStatus === ORDER.paid) return { kind: 'paid', ...pill('已支付', 'done') };
  // Reached when the order status is null or not handled above, as for an enrollment without an
  // order. A status other than completed is then shown as enrolled.
  const standing = status === ENROLLMENT.completed ? status : ENROLLMENT.enrolled;
  return { kind: 'enrolled', ...pill(PLAY_ENROLL_STATUS[standing], 'done') };
}

/** Whether it holds a place. Waiting, cancelled and refunded ones are counted apart. */
export const isValidPlayRecord = (row: PlayEnrollment) =>
  ['pending', 'paid', 'enrolled'].includes(playRecordState(row).kind);

/**
 * Null is part of the element type so that `includes` accepts a missing workspace, for which it
 * answers false.
 */
const PLAN_WORKSPACES: readonly (WorkspaceKey | null)[] = ['manager', 'academic', 'owner', 'operations'];

/**
 * Rights come in two sorts. Creating, editing and cancelling a play also depend on the workspace,
 * and there a manager needs no key; the rest go by permission alone. A screen should combine them
 * with the state checks below, since a right says nothing about whether the play or enrollment
 * allows the action.
 */
export function playAccess(access: MaybeAccess, workspace: WorkspaceKey | null) {
  const can = (key: string, code: string) => canWorkAction(access, key, [code]);
  const canPlan = (key: string, code: string) =>
    PLAN_WORKSPACES.includes(workspace) && (!!access?.isManager || can(key, code));
  return {
    create: canPlan('plays.play_play_create', 'play:play:create'),
    edit: canPlan('plays.play_play_edit', 'play:play:edit'),
    cancelPlan: canPlan('plays.play_play_delete', 'play:play:delete'),
    enroll: can('plays.play_enroll', 'play:enroll'),
    sign: can('plays.play_signin', 'play:signin'),
    cancelOrder: can('orders.cancel', 'finance:order:cancel'),
    refund: refundAllowed(access),
    cancelWaitlist: can('play_waitlist.play_cancel', 'play:cancel'),
    records: can('play_records.view', 'play:record:view'),
    waitlist: can('play_waitlist.view', 'play:record:view'),
  };
}

export type PlayRights = ReturnType<typeof playAccess>;

export const isPlayOpen = ({ status }: PlayPlan) => status === PLAN.gathering || status === PLAN.formed;

export const isPlayCancelled = ({ status }: Pick<PlayPlan, 'status'>) => status === PLAN.cancelled;

const isOver = (plan: PlayPlan) => isPlayCancelled(plan) || plan.status === PLAN.finished;

/**
 * Never negative: with 4 places and 5 taken it answers 0.
 */
export const playVacancy = ({ totalCount, useCount }: PlayPlan) => Math.max(0, totalCount - useCount);

export const isEnrolled = ({ status }: PlayEnrollment) => status === ENROLLMENT.enrolled;

export const isWaiting = ({ status }: PlayEnrollment) => status === ENROLLMENT.waiting;

export const isOnOffer = (row: PlayEnrollment) => row.transferAlternateId !== null;

export const isUnpaid = (row: PlayEnrollment) => row.orderStatus === ORDER.unpaid;

export const isPaid = (row: PlayEnrollment) => row.orderStatus === ORDER.paid;

/**
 * Someone called up from the waitlist who has yet to pay is enrolled already but cannot be signed
 * in. A null `waitlistStatus`, meaning no wait, passes.
 */
const isSignable = (row: PlayEnrollment) =>
  isEnrolled(row) && row.signStatus === SIGN.none && row.waitlistStatus !== WAIT_AWAITS_PAYMENT;

export const playBatchSignIds = (rows: readonly PlayEnrollment[]) =>
  rows.filter(isSignable).map(({ id }) => id);

/**
 * Combines the rights with the state of the play and its loaded rows. `edit` and `editBlocked`
 * exclude each other, so a screen can explain why editing is closed instead of hiding it.
 */
export function playPlanActions(plan: PlayPlan, rows: readonly PlayEnrollment[], rights: PlayRights) {
  // Either source is enough: `useCount` covers rows that are not loaded, and the rows cover a
  // count that has fallen behind.
  const hasEnrollments = plan.useCount > 0 || rows.some(isEnrolled);
  const wouldEdit = rights.edit && isPlayOpen(plan);
  return {
    enroll: rights.enroll && isPlayOpen(plan),
    edit: wouldEdit && !hasEnrollments,
    editBlocked: wouldEdit && hasEnrollments,
    cancel: rights.cancelPlan && plan.useCount === 0 && !isOver(plan),
    start: rights.edit && plan.status === PLAN.formed,
    finish: rights.edit && plan.status === PLAN.running,
    batchSign: rights.sign && !isOver(plan) && rows.some(isSignable),
  };
}

/**
 * Narrows the enrollment step by step: live has an order, kept is also not on offer, and from
 * there payment in money, by card or not at all decides between refund and cancelling. While a
 * place is on offer, cancel, refund and transfer are all closed until the offer is withdrawn.
 */
export function playOrderActions(row: PlayEnrollment, plan: PlayPlan, rights: PlayRights) {
  const isLive = isEnrolled(row) && row.orderId !== null;
  const isKept = isLive && !isOnOffer(row);
  // A card payment is undone by cancelling the order, so refunds concern just the rows without a
  // `cardId`.
  const isPaidInMoney = isKept && isPaid(row) && row.cardId === null;
  const isSellable = isKept && isPaid(row) && row.signStatus === SIGN.none;
  // `refundHint` ignores rights and `paymentId`, so it can be true while `refund` is false. `pay`
  // builds on `isLive`, not `isKept`, and is therefore unaffected by an offer.
  return {
    pay: rights.enroll && isLive && isUnpaid(row),
    cancel: rights.cancelOrder && isKept && (isUnpaid(row) || (isPaid(row) && row.cardId !== null)),
    refund: rights.refund && isPaidInMoney && row.paymentId !== null,
    refundHint: isPaidInMoney,
    cancelWaitlist: rights.cancelWaitlist && isWaiting(row) && !isOnOffer(row),
    transfer: rights.enroll && plan.isAlternate && isPlayOpen(plan) && isSellable,
    cancelTransfer: rights.enroll && isLive && isOnOffer(row) && isPaid(row),
    sign: rights.sign && isSignable(row) && !isOver(plan),
  };
}
