// What staff change by hand. A request is checked whole before any of it is done.

import { now } from '../../core/clock.ts';
import { openRefundOf, paymentOf } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import { staffName } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import type { Acting } from '../../http/rights.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { dismiss } from '../../platform/signup/sessions.ts';
import { callRoll } from '../../platform/signup/signups.ts';
import { writeFeedback } from '../../platform/training/records.ts';
import { lifecycleOf, owesFee, stateOf, type Trial } from '../../platform/trial/trials.ts';
import { checkNoVoucherUnderWay } from '../checkout/vouchers.ts';
import { requireColleague } from '../members/editing.ts';
import { coachFeedbackOf } from './finding.ts';
import { STATUS } from './wire.ts';

/**
 * Measured on the trimmed text: 4000 characters pass, 4001 are refused.
 */
const MOST_FEEDBACK = 4000;

const STATE_TEXT = { booked: '已预约', completed: '体验完成', canceled: '体验取消' };

/**
 * Refuses by throwing, so a caller that gets past it may go on. Both marking as failed and any
 * real change of status go through here.
 */
function checkNotFinal(trial: Trial): void {
  if (stateOf(trial) === 'canceled') refuse('已取消的体验不能恢复，需要的话请重新预约');
  if (trial.sale) refuse('已成单的体验状态不能再改');
}

/**
 * A trial without an order passes at once. Otherwise a voucher in progress, an open refund or cash
 * already taken each stops the cancellation, because money would be left hanging on a seat that is
 * gone.
 */
function checkCancellable({ seat }: Trial): void {
  const order = orderOf(seat);
  if (!order) return;
  checkNoVoucherUnderWay(order);
  if (openRefundOf(order)) refuse('体验费正在退款，退款完成后会自动取消');
  if (paymentOf(order)?.cash) refuse('该体验已收款，请店长或前台在教学计划的报名列表里取消，并申请退款');
}

/** The status to change to; null when the trial has it already. */
function targetOf(trial: Trial, status: number): 'completed' | 'canceled' | null {
  const state = stateOf(trial);
  // Comes before every check, so a form that sends back the present status with a new remark is
  // accepted even for a cancelled or converted trial.
  if (status === STATUS[state]) return null;
  checkNotFinal(trial);
  // A guest who did not come may still be cancelled, unless staff have marked the trial as failed.
  const mayLeave = status === STATUS.canceled && !trial.markedFailed;
  // The lifecycle can be failed while the state is still booked, as for a guest marked absent.
  // Such a trial may only go on to cancelled.
  if (lifecycleOf(trial) === 'failed' && !mayLeave) refuse('体验失败的记录状态不能再改');
  // A booked trial has returned null above and a cancelled one was refused, so only a completed
  // trial gets here.
  if (status === STATUS.booked) refuse('不可以直接将状态修改为预约');
  if (status === STATUS.completed) {
    return owesFee(trial) ? refuse('体验费还没到账，不能标为完成') : 'completed';
  }
  if (status !== STATUS.canceled) refuse('体验状态不正确');
  if (state === 'completed') refuse('不可以直接将状态修改为取消');
  checkCancellable(trial);
  return 'canceled';
}

export function saveFeedback({ portal, staff }: Acting, trial: Trial, field: string, typed: string): void {
  const isCoaches = field === 'coachFeedback';
  // Cuts both ways: the coach portal may write only the coach's feedback, and the other portals
  // only the internal one.
  if (isCoaches !== (portal === 'coach')) refuse('没有操作权限', 403);
  if (stateOf(trial) === 'canceled') refuse('已取消的体验不能填写反馈');
  const content = typed.trim() || refuse('请先填写反馈内容');
  if (content.length > MOST_FEEDBACK) refuse(`反馈最多 ${MOST_FEEDBACK} 个字`);

  // A second text from the coach overwrites the record found here instead of adding another, so
  // the member goes on reading a single piece of feedback.
  const written = coachFeedbackOf(trial);
  if (!isCoaches) trial.internalFeedback = content;
  else if (written) written.content = content;
  else writeFeedback(trial.seat, { content, images: [], coachId: staff.id });
  trial.feedbackAt = now();
  logOperation('trial', trial.id, `trial.${field}`, { staffId: staff.id });
}

/** Answers whether this marked it failed. */
export function editTrial(acting: Acting, trial: Trial, patch: Input): boolean {
  const staffId = acting.staff.id;
  // Gives null when the id is missing, zero or unchanged. That test precedes the one on the
  // portal, so a coach who sends back the present coach is not refused.
  function handedTo(role: 'coach' | 'advisor', notIn: Acting['portal']) {
    const field = `${role}Id` as const;
    const id = patch.int(`${role}Id`);
    if (!id || id === trial[field]) return null;
    return acting.portal === notIn ? refuse('没有操作权限', 403) : requireColleague(acting, id, role).id;
  }
  const coachId = handedTo('coach', 'coach');
  const advisorId = handedTo('advisor', 'sales');
  const fails = patch.flag('markFailed') && !trial.markedFailed;
  if (fails) checkNotFinal(trial);
  // Marking as failed wins: a status in the same request is then ignored.
  const target = !fails && patch.has('status') ? targetOf(trial, patch.int('status')) : null;
  const remark = patch.text('remark').trim().slice(0, 255);

  // Read before anything is written, since the roll call or the dismissal below changes what
  // `stateOf` answers.
  const before = STATE_TEXT[stateOf(trial)];
  const summary = [
    fails && `${before} → 体验失败`,
    target && `${before} → ${STATE_TEXT[target]}`,
    coachId && `教练改为${staffName(coachId)}`,
    advisorId && `顾问改为${staffName(advisorId)}`,
  ].filter(Boolean);
  // A cancellation without a remark writes no entry here; `dismiss` is handed the staff member and
  // a remark of its own.
  if (remark || target !== 'canceled') {
    logOperation('trial', trial.id, 'trial.edit', { staffId, remark, summary: summary.join('，') });
  }

  trial.coachId = coachId ?? trial.coachId;
  trial.advisorId = advisorId ?? trial.advisorId;
  // An empty remark keeps the old one, so this route cannot clear it.
  trial.remark = remark || trial.remark;
  trial.markedFailed ||= fails;
  // No state is assigned to the trial itself: completion goes through the roll call of its seat,
  // cancellation through the seat's dismissal.
  if (target === 'completed') callRoll(trial.seat, 'present', staffId);
  if (target === 'canceled') dismiss(trial.seat, { staffId, remark: '名额已释放' });
  return fails;
}
