/*
 * Lets a member pay an order by WeChat or by card, after looking at what is due, the usable cards
 * and the coupon. Requests name the order by `platform_order_id`, which is looked up together with
 * the signed-in member. Coupon changes and card quotes need an unpaid order. A card payment is
 * made within the request, while a WeChat one is completed later through a callback.
 */
import {
  cardsUsableFor,
  checkLimits,
  payByCard,
  paymentCardOnWire,
  quoteOnCard,
  quoteOnWire,
} from '../cards/paying.ts';
import { heldCards } from '../cards/records.ts';
import {
  amountDue,
  completePayment,
  openPayment,
  orderOfMember,
  setCoupon,
  type Order,
  type OrderState,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { unsignedContractsOf } from '../esign/contracts.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { statusToWire } from '../orders/wire.ts';
import { openPrepay } from '../../services/wechat/model.ts';
import { COUPON } from './cast.ts';
import { applyCoupon, coupons, seedCoupons, takesCoupons } from './coupons.ts';

/**
 * This numbering is not that of `ORDER_STATUS`: paid is 3 here and 2 there, and cancelled and
 * refunded share 4.
 */
const PAYMENT_STATE: Record<OrderState, number> = { unpaid: 1, paid: 3, cancelled: 4, refunded: 4 };

const orderOf = (call: Call) => orderOfMember(call.int('platform_order_id'), requireMember(call).id);

function unpaidOrderOf(call: Call) {
  const order = orderOf(call);
  return order.state === 'unpaid' ? order : refuse('订单已支付或已关闭');
}

function beginWechatPayment(order: Order) {
  const attempt = openPayment(order, { method: 'wechat' });
  // The sum is fixed when the attempt opens, and the callback completes that same attempt. If a
  // coupon changes the price in between, completing it is refused, and the member has to open a
  // new one.
  return openPrepay({
    description: order.title,
    cents: attempt.cash,
    onPaid: () => completePayment(attempt),
  });
}

export const payment: Subject = {
  seed: seedCoupons,
  routes: {
    'GET /v1/payment/info'(call) {
      const order = orderOf(call);
      // The first unsigned contract is sent with the number of them all. An id of 0 means that
      // none is waiting.
      const unsigned = unsignedContractsOf(order);
      return {
        payment_amount: amountDue(order),
        payment_state: PAYMENT_STATE[order.state],
        payment_name: order.title,
        order_type: order.kind,
        stadium_id: order.storeId,
        esign_id: unsigned[0]?.id ?? 0,
        esign_pending_count: unsigned.length,
        cards: order.state === 'unpaid' ? cardsUsableFor(order).map(paymentCardOnWire) : [],
        coupon_code_enabled: takesCoupons(order),
        coupon_id: order.coupon?.id,
        coupon_name: order.coupon?.name,
        coupon_worth: order.coupon?.worth,
      };
    },
    'GET /v1/payment/status': (call) => statusToWire(orderOf(call)),
    'POST /v1/payment/coupon/redeem'(call) {
      const order = unpaidOrderOf(call);
      // The coupon would take the discount's place, and only staff could give that back.
      if (order.discount > 0) refuse('门店已为该订单优惠，不能再使用优惠码');
      applyCoupon(order, call.text('code'));
    },
    'POST /v1/payment/coupon/remove': (call) => setCoupon(unpaidOrderOf(call), null),
    'POST /v1/payment/compute'(call) {
      const order = unpaidOrderOf(call);
      const quote = quoteOnCard(order, call.int('card_id'));
      // The quote goes out after the limits are checked, so a refusal there reaches the member in
      // place of a price.
      checkLimits(heldCards.need(call.int('card_id')), [order]);
      return quoteOnWire(quote);
    },
    'POST /v1/payment/pay'(call) {
      const order = orderOf(call);
      const method = call.text('payment_method');
      // This answers before any money has moved, with what `openPrepay` gives. The card branch
      // answers with the order's status after paying.
      if (method === 'wechat_app') return beginWechatPayment(order);
      if (method !== 'card') refuse('不支持该支付方式');
      payByCard(order, call.int('card_id'));
      return statusToWire(order);
    },
  },
  levers: {
    'coupon-codes': {
      about: `The codes to try when paying: ${COUPON.welcome} and ${COUPON.weekend} at 晨光体育, ${COUPON.feiyu} at 飞羽运动; ${COUPON.expired} has run out. Answers their terms.`,
      // The rows come as they are stored, so `worth` and `leastAmount` are in cents.
      pull: () => coupons.all(),
    },
  },
};
