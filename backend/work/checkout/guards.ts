/*
 * Names, for routes that take payment for an order or change it, one member of staff who may call
 * the route, one who may not, and the values that the call needs. atDesk builds most entries from
 * an order id, with the manager allowed and hr refused unless someone else is named.
 */
import { PEOPLE } from '../../core/cast.ts';
import { COURT_ORDER } from '../../platform/booking/cast.ts';
import { LESSON_ORDER } from '../../platform/course/cast.ts';
import { PLAY_ORDER } from '../../platform/groupplay/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { PAYMENT } from '../finance/cast.ts';

/**
 * The coach is refused where money is collected, the academic where a discount is given, since
 * that takes a further right.
 */
const { manager, academic, coach, hr } = PEOPLE;

// The orders are paid, so that trying the routes changes nothing.
const atDesk = (orderId: number, notBy = hr) => ({
  by: manager,
  notBy,
  values: { orderId, manualDiscountAmount: 100 },
});
/**
 * The routes for one kind look for orders of that kind only, so each needs an order to match; with
 * another kind the refusal would come from the lookup and not from the rights.
 */
const court = COURT_ORDER.coming;
const lesson = LESSON_ORDER.resellable;
const play = PLAY_ORDER.coming;

/**
 * Card payment is tried on a play and not on a lesson, because a coach may charge a card for a
 * lesson of their own. The barcode route reaches its order through a payment, so it takes a
 * paymentId instead.
 */
export const GUARDS: Guards = {
  'POST /api/orders/:orderId/cancel': atDesk(play, PEOPLE.advisor),
  'POST /api/orders/:orderId/confirm-cash': atDesk(lesson, coach),
  'POST /api/orders/:orderId/pay-card': atDesk(play, coach),
  'POST /api/orders/:orderId/contract-check': atDesk(lesson),
  'POST /api/orders/:orderId/voucher-check': atDesk(lesson, coach),
  'POST /api/orders/:orderId/voucher-checkout/prepare': atDesk(lesson, coach),
  'POST /api/orders/:orderId/voucher-checkout/consume': atDesk(lesson, coach),
  'POST /api/orders/:orderId/voucher-checkout/release': atDesk(lesson, coach),
  'POST /api/payments': atDesk(lesson, coach),
  'POST /api/payments/:paymentId/alipay-barcode': {
    by: manager,
    notBy: coach,
    values: { paymentId: PAYMENT.invoiced },
  },
  'PUT /api/schedules/order-coupon': atDesk(lesson, coach),
  'PUT /api/schedules/order-discount': atDesk(lesson, academic),
  'PUT /api/plays/order-coupon': atDesk(play, coach),
  'PUT /api/plays/order-discount': atDesk(play, academic),
  'PUT /api/spaces/orders/:orderId/coupon': atDesk(court, coach),
  'PUT /api/spaces/orders/:orderId/manual-discount': atDesk(court, academic),
  'POST /api/spaces/orders/:orderId/confirm-cash': atDesk(court, coach),
  'POST /api/spaces/orders/:orderId/pay-card': atDesk(court, coach),
  'POST /api/spaces/orders/:orderId/batch-pay': atDesk(court, coach),
  'POST /api/spaces/orders/:orderId/arrival-pay': atDesk(court, PEOPLE.configured),
};
