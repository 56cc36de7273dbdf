// A member's lessons: listed, cancelled, offered to others.

import { HOUR, now } from '../../core/clock.ts';
import { FREE_CANCEL_HOURS, openRefundOf, orders, refundOrder } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { stores, storesOf } from '../../core/stores.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { paymentCardOnWire } from '../cards/paying.ts';
import { heldCards } from '../cards/records.ts';
import { lessonsPaidByCard } from '../cards/usageRoutes.ts';
import { orderToWire } from '../orders/wire.ts';
import { offerOf, queueOf } from '../signup/places.ts';
import { orderOf, signStatusOf, type Enrollment } from '../signup/records.ts';
import { offerPlace } from '../signup/resale.ts';
import { cancelEnrollment } from '../signup/signups.ts';
import { lessonOrders, lessonSeatIn, lessonSeatsOf, rowIdOf, type Lesson } from './records.ts';
import { reviewOf } from './reviews.ts';
import { lessonInfoToWire } from './wire.ts';

/**
 * The numbers by which the app knows the state of a seat, whether it is a booking or a wait.
 */
const STATUS = { unpaid: 1, booked: 2, cancelled: 3, waiting: 5, releasing: 6 } as const;
const ON_OFFER = 2;

function statusOf(seat: Enrollment): number {
  if (seat.state !== 'enrolled') {
    // A seat that is not enrolled is either still in its lesson's queue or over; a wait that was
    // ended therefore shows as cancelled.
    return queueOf(seat.session).includes(seat) ? STATUS.waiting : STATUS.cancelled;
  }
  const order = orderOf(seat);
  if (order?.state === 'unpaid') return STATUS.unpaid;
  // An open refund does not end the enrollment, so the seat shows as releasing until the refund is
  // decided. An enrolled seat without an order counts as booked.
  return order && openRefundOf(order) ? STATUS.releasing : STATUS.booked;
}

function seatToWire(seat: Enrollment<Lesson>) {
  const offer = offerOf(seat);
  const card = seat.wait && heldCards.get(seat.wait.cardId);
  return {
    order_id: rowIdOf(seat),
    schedule_id: seat.session.id,
    order_status: statusOf(seat),
    sign_status: signStatusOf(seat),
    alternate_status: offer ? ON_OFFER : 0,
    // A wait names no entry here: the app would promise a refund on leaving it, and nothing was charged.
    alternate_id: offer?.id ?? 0,
    review_id: reviewOf(seat)?.id ?? 0,
    waitlist_card_name: card ? paymentCardOnWire(card).card_name : '',
    schedule_info: lessonInfoToWire(seat.session),
  };
}

const seatsOf = (call: Call) => lessonSeatsOf(requireMember(call).id, call.int('stadium_id'));

/**
 * Searches only the caller's own seats in that store, so somebody else's number gets the same
 * answer as one that does not exist.
 */
const seatIn = (call: Call) =>
  lessonSeatIn(requireMember(call).id, call.int('stadium_id'), call.int('order_id')) ??
  refuse('该预约不存在或状态已变化，请刷新');

/** The member's lessons name a seat by the store's number, and their orders by the platform's. */
function seatOnOffer(call: Call): Enrollment {
  // The number is first tried as a platform order, which must be the caller's own and for a
  // lesson; failing that, it is read as a row number. Rows start above 90,000,000, so an order
  // such as 4201 cannot be taken for a row.
  const order = orders.get(call.int('order_id'));
  return order?.memberId === requireMember(call).id && lessonOrders.is(order) ? order.detail : seatIn(call);
}

function giveUp(seat: Enrollment): void {
  const order = orderOf(seat);
  // A wait or an unpaid order is not firm and can be given up at any time, even shortly before the
  // lesson.
  const isFirm = seat.state === 'enrolled' && order?.state !== 'unpaid';
  // The limit itself is already too late: exactly `FREE_CANCEL_HOURS` before the start is refused.
  if (isFirm && now() >= seat.session.startsAt - FREE_CANCEL_HOURS * HOUR) {
    refuse(`开课前 ${FREE_CANCEL_HOURS} 小时内不能在线取消`);
  }
  // A paid seat goes through a refund, which may still have to be approved, so the member can keep
  // the seat for now. Everything else, such as a wait or an unpaid order, is cancelled directly.
  if (order?.state === 'paid') refundOrder(order, '会员取消预约');
  else cancelEnrollment(seat);
}

export const orderRoutes: Routes = {
  'GET /v1/platform/schedule/stadium_settings': (call) => ({
    list: storesOf(stores.need(call.int('stadium_id')).businessId)
      .filter((store) => !store.closed)
      .map((store) => ({
        stadium_id: store.id,
        stadium_name: store.name,
        edu_setting: { online_cancel_time: FREE_CANCEL_HOURS },
      })),
  }),

  'POST /v1/platform/schedule_order/list': (call) =>
    call.has('card_id')
      ? lessonsPaidByCard(call)
      : { order: offsetPage(call, seatsOf(call)).map(seatToWire) },

  'POST /v1/platform/schedule_order/detail'(call) {
    // A wait is a valid seat but has no order, hence a refusal of its own.
    const order = orderOf(seatIn(call)) ?? refuse('该预约没有订单');
    const { amount, actual_amount, consumption_count, consumption_worth } = orderToWire(order);
    return {
      order: { original_amount: amount, cash_amount: actual_amount, consumption_count, consumption_worth },
    };
  },
  'POST /v1/platform/schedule_order/cancel': (call) => giveUp(seatIn(call)),
  'POST /v1/platform/alternate_cancel/add': (call) =>
    offerPlace(seatOnOffer(call), call.int('latest_cancel_time')),
};
