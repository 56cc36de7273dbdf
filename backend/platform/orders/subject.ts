/*
 * Gives members their orders as a list, in detail, as coming bookings and as the stores they use
 * most, and lets them cancel or confirm a hand-in. Handlers start from the signed-in member, so an
 * order is looked up by its id together with that member's. The shape of the answers is left to
 * wire.ts. Loading this module also subscribes the notices and the reviewers to the ledger.
 */
import { dayOf, now } from '../../core/clock.ts';
import {
  cancelOrder,
  orderOfMember,
  ordersOfMember,
  refundOrder,
  watchLedger,
  type MemberOrder,
  type Order,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { enrollmentsOfMember } from '../signup/records.ts';
import { orderNotices } from './notices.ts';
import { tellReviewers } from './refundReviews.ts';
import {
  awaitsRedemption,
  bookingToWire,
  hasEnded,
  ORDER_STATUS,
  orderDetailToWire,
  orderToWire,
  refundStageToWire,
  typeOf,
} from './wire.ts';

// This runs as the module loads, so ledger events reach the watchers from then on, whoever causes
// them.
watchLedger(orderNotices);
watchLedger({ onRefundWaits: tellReviewers });

const ordersOf = (call: Call) => ordersOfMember(requireMember(call).id);

/** Whoever was called present owes for it. */
const hasAttended = ({ id, memberId }: MemberOrder) =>
  enrollmentsOfMember(memberId).some(
    ({ orderId, rollCall }) => orderId === id && rollCall?.answer === 'present',
  );

/** A court that is paid for on arrival is the member's already. */
const isBooked = ({ state, paysAtStore }: Order) => state === 'paid' || (state === 'unpaid' && paysAtStore);

function upcomingBookings(call: Call) {
  const first = call.text('date_start');
  const last = call.text('date_end');
  const withUnpaid = call.flag('include_pending_play');
  return (
    ordersOf(call)
      .filter((order) => isBooked(order) || (withUnpaid && order.state === 'unpaid'))
      .flatMap((order) => (order.period ? [{ order, period: order.period }] : []))
      .filter(({ order, period }) => {
        // Days are compared as text. Both ends are needed: with just one of them the request
        // counts as having no range. A range also shows bookings that have ended, while without
        // one they drop out unless something is still to be handed in.
        const day = dayOf(period.startsAt);
        return first && last ? first <= day && day <= last : !hasEnded(order) || awaitsRedemption(order);
      })
      // Coming orders begin with the next one, a range of days with the latest.
      .toSorted((a, b) => (a.period.startsAt - b.period.startsAt) * (first && last ? -1 : 1))
      .map(({ order, period }) => bookingToWire(order, period))
  );
}

function frequentStores(call: Call) {
  // These are the three kinds counted separately below, so their counts add up to `times`. Two
  // courts and one lesson give 3, 2, 1 and 0.
  const bookings = ordersOf(call).filter(
    ({ state, kind }) => state === 'paid' && ['space', 'schedule', 'group_play'].includes(kind),
  );
  return stores
    .where((store) => !store.closed)
    .map((store) => {
      const there = bookings.filter((order) => order.storeId === store.id);
      const timesOf = (kind: string) => there.filter((order) => order.kind === kind).length;
      return {
        stadium_id: store.id,
        business_id: store.businessId,
        name: store.name,
        cover: store.cover,
        address: store.address,
        times: there.length,
        space_times: timesOf('space'),
        schedule_times: timesOf('schedule'),
        play_times: timesOf('group_play'),
      };
    })
    .filter(({ times }) => times > 0)
    .toSorted((a, b) => b.times - a.times)
    .slice(0, call.int('limit', 4));
}

export const memberOrders: Subject = {
  routes: {
    'GET /v1/platform/order/list'(call) {
      // The two filters are independent and skipped when absent. Sorting comes before paging, and
      // the id settles orders placed at the same moment, so that pages do not overlap.
      const matching = ordersOf(call)
        .filter((order) => !call.has('status') || ORDER_STATUS[order.state] === call.int('status'))
        .filter((order) => !call.has('order_type') || typeOf(order) === call.text('order_type'))
        .toSorted((a, b) => b.createdAt - a.createdAt || b.id - a.id);
      const { rows, page } = platformPage(call, matching);
      return { list: rows.map(orderToWire), page };
    },
    'GET /v1/platform/order/upcoming': (call) => ({ items: upcomingBookings(call) }),
    'GET /v1/platform/order/frequent_stadiums': (call) => ({ items: frequentStores(call) }),
    'GET /v1/platform/order/:id': (call) =>
      orderDetailToWire(orderOfMember(call.int('id'), requireMember(call).id)),

    'POST /v1/platform/order/cancel'(call) {
      const order = orderOfMember(call.int('order_id'), requireMember(call).id);
      // A paid order is refunded rather than cancelled, and the answer carries the stage. This
      // branch returns before the attendance check, which therefore concerns just orders without a
      // payment.
      if (order.state === 'paid') {
        return { refund_stage: refundStageToWire(refundOrder(order, call.text('remark'))) };
      }
      if (hasAttended(order)) refuse('门店已为你签到，订单不能取消，请完成支付');
      cancelOrder(order);
      return {};
    },
    'POST /v1/payment/redeem'(call) {
      const order = orderOfMember(call.int('platform_order_id'), requireMember(call).id);
      // The first test also tells the compiler that `handIn` is there for the next line. Once `at`
      // is set, `awaitsRedemption` is false, so a second confirmation is refused.
      if (!order.handIn || !awaitsRedemption(order)) refuse('该订单无需确认兑换');
      order.handIn.at = now();
    },
  },
};
