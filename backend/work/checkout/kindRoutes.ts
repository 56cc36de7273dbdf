// The routes that orders of courts, lessons and plays each have for themselves.

import { dayOf } from '../../core/clock.ts';
import {
  amountDue,
  checkPayable,
  sellerOfStore,
  setPayDeadline,
  unpaidOfBatch,
  type Order,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { hasRight } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { cardsUsableFor, worthOfAll } from '../../platform/cards/paying.ts';
import { heldCards } from '../../platform/cards/records.ts';
import type { Lesson } from '../../platform/course/records.ts';
import type { StorePlay } from '../../platform/groupplay/storePlays.ts';
import type { Enrollment } from '../../platform/signup/records.ts';
import { arrivalDeadline } from '../courts/booking.ts';
import { paymentCardToWire } from '../courts/orderWire.ts';
import { mayCollect, mayDiscount, mayRead, requireOrder, type Desk, type Permit } from './access.ts';
import {
  changeCoupon,
  changeDiscount,
  chargeCard,
  collectBatch,
  logAtDesk,
  registerReceipt,
  usableTypesOf,
} from './collecting.ts';
import { couponsToWire, payView, quoteToWire, sessionToWire, typeToWire, unionChannelsOf } from './wire.ts';

/**
 * Ties a route to one kind of order: the id of a lesson sent to a court route is not found, even
 * if the caller has rights to both. Routes that name no permit require the right to collect.
 */
const deskFor =
  (kind: string) =>
  (call: Call, permit: Permit = mayCollect) =>
    requireOrder(call, call.int('orderId'), permit, kind);

/**
 * The kinds are the ledger's own words, which differ from those in the paths: a court order is
 * 'space' and a play is 'group_play'.
 */
const court = deskFor('space');
const lesson = deskFor('schedule');
const play = deskFor('group_play');

/** Staff without the right to give a discount may still remove one. */
const discountPermit = (call: Call) => (call.int('manualDiscountAmount') === 0 ? mayCollect : mayDiscount);

/**
 * Letting a customer pay on arrival takes two rights, to collect for the order and to cancel court
 * orders. Either one alone is not enough.
 */
const mayHold: Permit = (acting, order) =>
  mayCollect(acting, order) && hasRight(acting, 'space_orders.space_cancel', 'space:cancel');

/**
 * Works out what one card is worth for all the wanted orders together, so a single order is quoted
 * as a list of one and has the same form as a batch.
 */
function quoteOf(wanted: Order[], cardId: number) {
  const worth = worthOfAll(wanted, cardId);
  return quoteToWire(heldCards.need(cardId), worth);
}

function lessonView(desk: Desk) {
  // The cast rests on the desk coming from lesson(), which finds only orders of kind 'schedule'.
  // Passing a desk of another kind would compile and then read the wrong detail.
  const { id, session } = desk.order.detail as Enrollment<Lesson>;
  return {
    ...payView(desk),
    enrollmentId: id,
    schedule: { ...sessionToWire(session), courseId: session.course.id },
  };
}

function playView(desk: Desk) {
  // Relies in the same way on the desk coming from play().
  const { session } = desk.order.detail as Enrollment<StorePlay>;
  return { ...payView(desk), play: { ...sessionToWire(session), playTypeId: session.typeId } };
}

/**
 * Viewing an order's payment page needs only mayRead, while coupons and payments keep the stricter
 * default. For discounts the permit depends on the amount sent: 0 asks for the right to collect,
 * 500 also for the right to discount.
 */
export const kindRoutes: Routes = {
  'GET /api/schedules/order-pay': (call) => lessonView(lesson(call, mayRead)),
  'GET /api/schedules/order-coupons': (call) => couponsToWire(lesson(call).order),
  'PUT /api/schedules/order-coupon': (call) => changeCoupon(lesson(call), call),
  'PUT /api/schedules/order-discount': (call) => changeDiscount(lesson(call, discountPermit(call)), call),

  'GET /api/plays/order-pay': (call) => playView(play(call, mayRead)),
  'GET /api/plays/order-coupons': (call) => couponsToWire(play(call).order),
  'PUT /api/plays/order-coupon': (call) => changeCoupon(play(call), call),
  'PUT /api/plays/order-discount': (call) => changeDiscount(play(call, discountPermit(call)), call),

  'GET /api/spaces/orders/:orderId/coupons': (call) => couponsToWire(court(call).order),
  'PUT /api/spaces/orders/:orderId/coupon': (call) => changeCoupon(court(call), call),
  'PUT /api/spaces/orders/:orderId/manual-discount': (call) =>
    changeDiscount(court(call, discountPermit(call)), call),

  'GET /api/spaces/orders/:orderId/payment-options'(call) {
    // Types are listed for the whole business, but shown for the order's store, which also decides
    // the seller's name.
    const { businessId, storeId } = court(call).order;
    return {
      paymentTypes: usableTypesOf(businessId).map((type) => typeToWire(type, storeId)),
      seller: { name: sellerOfStore(storeId).name },
    };
  },
  'GET /api/spaces/orders/:orderId/union-payment-options': (call) => unionChannelsOf(court(call).order),
  'GET /api/spaces/orders/:orderId/cards': (call) => cardsUsableFor(court(call).order).map(paymentCardToWire),
  'GET /api/spaces/orders/:orderId/card-quote'(call) {
    const { order } = court(call);
    // Stops a quote for an order that can no longer be paid.
    checkPayable(order);
    return quoteOf([order], call.int('cardId'));
  },

  'POST /api/spaces/orders/:orderId/confirm-cash': (call) => registerReceipt(court(call), call),
  'POST /api/spaces/orders/:orderId/pay-card': (call) => chargeCard(court(call), call),

  'POST /api/spaces/orders/:orderId/arrival-pay'(call) {
    const desk = court(call, mayHold);
    const { order } = desk;
    // Refuses a second request while the first still holds, so the deadline is not set again and
    // no second log entry is written.
    if (order.state === 'unpaid' && order.paysAtStore) refuse('该订单已经是到店支付');
    // Replaces the usual deadline for payment with one reckoned from the order itself, and marks
    // the order in the same step.
    setPayDeadline(order, arrivalDeadline(order), { paysAtStore: true });
    logAtDesk(desk, 'arrival_pay');
  },

  'GET /api/spaces/orders/:orderId/batch'(call) {
    // Holds only the orders still unpaid, so the count and total leave out what has been settled.
    // In each row cashAmount is what is due now and amount the price before reductions: a price of
    // 10000 with 500 off gives 9500 and 10000. The card quote is null unless a cardId is sent.
    const batch = unpaidOfBatch(court(call).order);
    return {
      count: batch.length,
      cashAmount: sumOf(batch, (order) => amountDue(order)),
      orders: batch.map((order) => ({
        id: order.id,
        businessDate: order.period && dayOf(order.period.startsAt),
        orderNo: order.no,
        cashAmount: amountDue(order),
        amount: order.amount,
      })),
      card: call.has('cardId') ? quoteOf(batch, call.int('cardId')) : null,
    };
  },
  'POST /api/spaces/orders/:orderId/batch-pay': (call) => collectBatch(court(call), call),
};
