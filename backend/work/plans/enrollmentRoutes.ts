/*
 * Serves what the desk does with the people on a lesson: signing them up, taking the roll,
 * cancelling, and passing a place on. Handlers get the acting staff member from
 * `requirePlanRight`, then look up the lesson or seat within that person's reach, and only then
 * act. Both roll call routes end in `takeRoll`, and the rules of cancelling live in `cancelSeat`
 * and `requestCancel`. The conditions for signing up at the desk and for a transfer are kept here.
 */
import { isoText, MINUTE, now } from '../../core/clock.ts';
import { refundsOf } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { requireFile, traineesOf } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { isSettled, isUpcoming, offerOf } from '../../platform/signup/places.ts';
import { enrollmentsOf, orderOf, type Enrollment } from '../../platform/signup/records.ts';
import { buyerOf, offerPlace, takeBackOffer } from '../../platform/signup/resale.ts';
import { tellEnrolled } from '../../platform/signup/sessions.ts';
import { signUp, signUpByCard, type SignupRequest } from '../../platform/signup/signups.ts';
import { cancelSeat, requestCancel } from './cancelling.ts';
import { requireLesson, requirePlanRight, requireSeat } from './finding.ts';
import { takeRoll } from './rollCall.ts';
import { enrollmentToWire, fileOfSeat } from './wire.ts';

const MOST_SEATS = 20;
const DESK_PAY_WINDOW = 30 * MINUTE;

function enroll(call: Call) {
  const acting = requirePlanRight(call, 'enroll');
  const lesson = requireLesson(acting, call.int('id'));
  const file = requireFile(call.int('memberId'), acting.business.id);
  if (file.state !== 'normal') refuse('该会员已停用或被拉黑，不能报名');
  const seats = call.int('seatCount', 1);
  if (seats > MOST_SEATS) refuse(`一次最多报 ${MOST_SEATS} 个名额`);

  // 0 stands for any way of paying other than by card. Both the waitlist and the choice between
  // `signUpByCard` and `signUp` rest on it, so a card payment without a card must be refused here.
  const cardId = call.text('payMethod') === 'card' ? call.int('cardId') || refuse('请选择支付会员卡') : 0;
  const remark = call.text('remark').trim();
  const cutoffMinutes = call.int('waitlistLatestCancelMinutes');
  const request: SignupRequest = {
    memberId: file.memberId,
    staffId: acting.staff.id,
    seats,
    remark,
    order: { remark, payBy: now() + DESK_PAY_WINDOW, credit: { advisorId: file.advisorId } },
    // The desk promises a waiter that their card is charged, so nobody waits without one.
    waitlist: call.flag('allowWaitlist') && cardId ? { cardId, cutoffMinutes } : null,
  };
  const seat = cardId ? signUpByCard(lesson, request, cardId) : signUp(lesson, request);
  const order = orderOf(seat);
  // A seat without an order is reported as waiting, with the cutoff of its wait. This has to come
  // before `order.state` is read.
  if (!order) {
    return { waitlist: true, waitlistDeadline: seat.wait && isoText(seat.wait.cutoff), order: null };
  }
  // An unpaid order goes back with its id, and the member is not told of a success: the message
  // below is only for seats that need no further payment.
  if (order.state === 'unpaid') return { paid: false, order: { id: order.id } };
  tellEnrolled(seat, '报名成功', '已由门店为你报名，请准时到场。');
  // A lesson that costs nothing takes nothing off the card.
  return { paid: order.amount > 0, order: null };
}

function checkTransferable(seat: Enrollment): void {
  const { session } = seat;
  if (offerOf(seat)) refuse('该名额已在转让中');
  // `rollCall` is tested for being there, not for its answer, so a seat marked absent cannot be
  // passed on either.
  if (!isSettled(seat) || seat.trial || seat.rollCall) refuse('只有已付款且未点到的正式报名可以转让');
  if (!session.takesWaitlist) refuse('本节课未开启候补，不能转让名额');
  if (!isUpcoming(session)) refuse('课程已开始，不能转让名额');
}

/**
 * Looks at the last refund of the seller's order: `finance` is reported as manual and `processing`
 * as refunding. Everything else counts as done, including an order without a refund.
 */
function settlementOf(seller: Enrollment) {
  const order = orderOf(seller);
  const stage = order && refundsOf(order).at(-1)?.stage;
  if (stage === 'finance') return 'manual';
  return stage === 'processing' ? 'refunding' : 'done';
}

function transfer(call: Call) {
  const acting = requirePlanRight(call, 'cancel');
  const seat = requireSeat(acting, call.int('id'));
  const minutes = call.int('latestCancelMinutes');
  checkTransferable(seat);
  // The offer has to end in the future. For a lesson at 18:00 and 120 minutes it ends at 16:00,
  // and at 16:00 sharp it is already refused.
  if (seat.session.startsAt - minutes * MINUTE <= now()) refuse('挂单截止时间已过，请重新选择');
  logOperation('enrollment', seat.id, 'transfer', { staffId: acting.staff.id });
  const offer = offerPlace(seat, minutes);
  const buyer = buyerOf(offer);
  // `matched` stays empty without a buyer. A buyer who has still to pay gives `paid: false`, and
  // the seller's refund is looked at only once the buyer is settled.
  return {
    matched: buyer && (isSettled(buyer) ? { paid: true, settled: settlementOf(seat) } : { paid: false }),
    transferDeadline: isoText(offer.until),
  };
}

export const enrollmentRoutes: Routes = {
  'GET /api/schedules/:id/enrollments': (call) =>
    enrollmentsOf(requireLesson(requirePlanRight(call, 'view'), call.int('id'))).map(enrollmentToWire),

  'GET /api/schedules/:scheduleId/enrollments/:id/trainees'(call) {
    const seat = requireSeat(requirePlanRight(call, 'signin'), call.int('id'));
    return traineesOf(fileOfSeat(seat).id).map(({ id, name, relation }) => ({ id, name, relation }));
  },

  'POST /api/schedules/:id/enroll': enroll,

  'POST /api/schedules/:id/batch-sign'(call) {
    const acting = requirePlanRight(call, 'signin');
    const lesson = requireLesson(acting, call.int('id'));
    const seats = enrollmentsOf(lesson);
    // Searches this lesson's seats only, so an id from another lesson is answered with 404. The
    // items are all matched before `takeRoll` is called, so one wrong id stops the whole batch.
    const seatOf = (id: number) => seats.find((seat) => seat.id === id) ?? refuse('报名记录不存在', 404);
    takeRoll(
      lesson,
      call.records('items').map((item) => ({ seat: seatOf(item.int('enrollmentId')), item })),
      acting.staff.id,
    );
  },

  'POST /api/schedules/enrollments/:id/sign'(call) {
    const acting = requirePlanRight(call, 'signin');
    const seat = requireSeat(acting, call.int('id'));
    // The request body itself is the one item, and the seat comes from `id`; from here on a single
    // sign goes the way of a batch.
    takeRoll(seat.session, [{ seat, item: call.body }], acting.staff.id);
  },

  'POST /api/schedules/enrollments/:id/cancel'(call) {
    const acting = requirePlanRight(call, 'cancel');
    cancelSeat(acting, requireSeat(acting, call.int('id')), call.text('reason').trim());
  },

  'POST /api/schedules/enrollments/:id/cancel-request'(call) {
    const acting = requirePlanRight(call, 'cancel');
    return { id: requestCancel(acting, requireSeat(acting, call.int('id')), call.text('reason').trim()).id };
  },

  'POST /api/schedules/enrollments/:id/transfer': transfer,

  'POST /api/schedules/enrollments/:id/transfer-cancel'(call) {
    const acting = requirePlanRight(call, 'cancel');
    const seat = requireSeat(acting, call.int('id'));
    takeBackOffer(seat);
    logOperation('enrollment', seat.id, 'transferCancel', { staffId: acting.staff.id });
  },
};
