// What staff do with the places of a play. Each step also stands in the play's own log.

import { MINUTE, now } from '../../core/clock.ts';
import { paymentOf } from '../../core/ledger.ts';
import { logOperation, type LogLine } from '../../core/log.ts';
import type { MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import type { StorePlay } from '../../platform/groupplay/storePlays.ts';
import { offerOf, queueOf } from '../../platform/signup/places.ts';
import { enrollmentsOf, orderOf } from '../../platform/signup/records.ts';
import { offerPlace, takeBackOffer } from '../../platform/signup/resale.ts';
import { dismiss } from '../../platform/signup/sessions.ts';
import { callRoll, signUp } from '../../platform/signup/signups.ts';
import { playerOf, type PlayEnrollment } from './finding.ts';
import { ANSWER_WORDS, enrollActionOf } from './logs.ts';

export type Answer = keyof typeof ANSWER_WORDS;

/** Long enough for a payment link to be forwarded and opened. */
const DESK_PAY_WINDOW = 30 * MINUTE;

/**
 * Writes to the log of the play. The detail is spread last, so a key in it would override staffId.
 */
const note = (play: StorePlay, action: string, staffId: number, detail?: LogLine['detail']) =>
  logOperation('play', play.id, action, { staffId, ...detail });

interface DeskSignup {
  /** For seeds. */
  id?: number;
  staffId: number;
  /** Whose sale it is. */
  advisorId: number | null;
  /**
   * If false, no waitlist terms are passed to signUp.
   */
  allowWaitlist: boolean;
  /**
   * Kept on both the enrollment and its order.
   */
  remark: string;
}

export function enrollMember(play: StorePlay, file: MemberFile, signup: DeskSignup): PlayEnrollment {
  const { id, staffId, advisorId, allowWaitlist, remark } = signup;
  const { memberId } = file;
  if (file.state !== 'normal') refuse('该会员已停用或在黑名单中，不能报名');
  // Only a running play is turned away here; other states are left to signUp.
  if (play.state === 'running') refuse('约球已开始，不能添加报名');

  // Has to be read before signUp, or a new enrollment could not be told from one that was there
  // already.
  const known = enrollmentsOf(play);
  const enrollment = signUp(play, {
    id,
    memberId,
    staffId,
    remark,
    order: { remark, payBy: now() + DESK_PAY_WINDOW, credit: { advisorId } },
    waitlist: allowWaitlist ? { cardId: 0, cutoffMinutes: 0 } : null,
  }) as PlayEnrollment;
  // signUp may hand back an enrollment the member already had. Only a new one gets a line in the
  // log, which also tells whether it went to the waitlist.
  if (!known.includes(enrollment)) {
    note(play, enrollActionOf(enrollment), staffId, { waitlist: enrollment.wait !== null });
  }
  return enrollment;
}

export function cancelWait(waiter: PlayEnrollment, staffId: number, remark: string): void {
  // Somebody may have been promoted or cancelled since the list was loaded, so the queue is asked
  // again before anything changes.
  if (!queueOf(waiter.session).includes(waiter)) refuse('该候补已处理，请刷新后查看');
  dismiss(waiter, { staffId, remark });
  note(waiter.session, 'play.waitlist_cancel', staffId, { remark });
}

/** For an order that is unpaid, or was paid by card. What was paid otherwise is refunded, also ¥0.00. */
export function cancelPlace(enrollment: PlayEnrollment, staffId: number): void {
  const order = orderOf(enrollment);
  const payment = order && paymentOf(order);
  if (enrollment.state !== 'enrolled') refuse('当前订单状态不能取消');
  // Applies to paid orders only; an unpaid one can still be cancelled after the play has ended.
  if (order?.state === 'paid' && enrollment.session.state === 'completed') refuse('约球已结束，不能取消');
  if (payment && !payment.card) refuse('已付款报名不可直接取消，请先申请退款');
  // A place on offer has to be withdrawn first, so that no offer is left behind for a place that
  // is gone.
  if (offerOf(enrollment)) refuse('该名额正在等待转让，请先取消转让');
  dismiss(enrollment, { staffId, remark: '门店取消报名' });
}

/**
 * Returns the reason why a member cannot be signed, or null if nothing stands in the way. signOne
 * refuses with that reason, while signMany passes over the member.
 */
function obstacleToSigning(enrollment: PlayEnrollment): string | null {
  const { session, state, rollCall, wait } = enrollment;
  if (session.state === 'completed' || session.state === 'cancelled') return '约球已结束或取消，不能签到';
  if (state !== 'enrolled') return '当前报名状态不能签到';
  // Only those who came from the waitlist must have paid. Others can be signed with an unpaid
  // order.
  if (wait && orderOf(enrollment)?.state === 'unpaid') return '候补会员付款后才能签到';
  return rollCall ? '该会员已登记过签到' : null;
}

/** Members who have come, or were marked otherwise, no longer offer their place for sale. */
function mark(enrollment: PlayEnrollment, answer: Answer, staffId: number): string {
  // The offer goes before the answer is recorded, in line with offerToWaitlist, which refuses a
  // place that already has one. The returned words are meant for the log.
  if (offerOf(enrollment)) takeBackOffer(enrollment);
  callRoll(enrollment, answer, staffId);
  return `${playerOf(enrollment).memberName} ${ANSWER_WORDS[answer]}`;
}

export function signOne(enrollment: PlayEnrollment, answer: Answer, staffId: number): void {
  const obstacle = obstacleToSigning(enrollment);
  if (obstacle) refuse(obstacle);
  // mark runs while the arguments are evaluated, so the answer is recorded before the line is
  // logged.
  note(enrollment.session, 'play.sign', staffId, { text: mark(enrollment, answer, staffId) });
}

/** Members whom a colleague has marked since the list was read stay as they are. */
export function signMany(play: StorePlay, marks: Map<PlayEnrollment, Answer>, staffId: number): void {
  // All obstacles are checked before the first mark is made. If nobody is left the call is
  // refused, so no empty line reaches the log.
  const due = [...marks].filter(([enrollment]) => !obstacleToSigning(enrollment));
  if (due.length === 0) refuse('没有可签到的报名，请刷新后查看');
  // One line covers the whole batch, with a name and an answer for each member.
  const text = due.map(([enrollment, answer]) => mark(enrollment, answer, staffId)).join('、');
  note(play, 'play.sign', staffId, { text, batch: true });
}

export function offerToWaitlist(seller: PlayEnrollment, staffId: number): void {
  if (seller.rollCall) refuse('已登记签到的名额不能转让');
  if (offerOf(seller)) refuse('该名额已在等待转让');
  offerPlace(seller, 0);
  // Logged twice on purpose: once under the enrollment, where its own history is read, and once
  // under the play.
  logOperation('enrollment', seller.id, 'transfer', { staffId });
  note(seller.session, 'play.transfer', staffId);
}

export function cancelTransfer(seller: PlayEnrollment, staffId: number): void {
  // Comes before both log lines, so that a refusal here leaves no trace of a withdrawal that did
  // not happen.
  takeBackOffer(seller);
  logOperation('enrollment', seller.id, 'transfer_cancel', { staffId });
  note(seller.session, 'play.transfer_cancel', staffId);
}
