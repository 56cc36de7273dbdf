import { cardsUsableFor, payByCard, paymentCardOnWire, quoteOnCard } from '../cards/paying.ts';
import { ITEM_TYPE } from '../cards/records.ts';
import {
  amountDue,
  checkPayable,
  orderOfMember,
  payOrder,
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

const PAYMENT_STATE: Record<OrderState, number> = { unpaid: 1, paid: 3, cancelled: 4, refunded: 4 };

const orderOf = (call: Call) => orderOfMember(call.int('platform_order_id'), requireMember(call).id);

function unpaidOrderOf(call: Call): Order {
  const order = orderOf(call);
  return order.state === 'unpaid' ? order : refuse('订单已支付或已关闭');
}

/** The order may be paid, closed or priced anew while WeChat waits for the user; then no money moves. */
function beginWechatPayment(order: Order) {
  checkPayable(order);
  const cents = amountDue(order);
  return openPrepay({
    description: order.title,
    cents,
    onPaid() {
      if (amountDue(order) !== cents) refuse('订单金额已变化，请重新支付');
      payOrder(order, { method: 'wechat' });
    },
  });
}

export const payment: Subject = {
  seed: seedCoupons,
  routes: {
    'GET /v1/payment/info'(call) {
      const order = orderOf(call);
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
    'POST /v1/payment/coupon/redeem': (call) => applyCoupon(unpaidOrderOf(call), call.text('code')),
    'POST /v1/payment/coupon/remove'(call) {
      unpaidOrderOf(call).coupon = null;
    },
    'POST /v1/payment/compute'(call) {
      const { unit, worth, couponWorth, actualWorth } = quoteOnCard(unpaidOrderOf(call), call.int('card_id'));
      return { unit, worth, coupon_worth: couponWorth, actual_worth: actualWorth };
    },
    'POST /v1/payment/pay'(call) {
      const [order, method] = [orderOf(call), call.text('payment_method')];
      if (method === 'wechat_app') return beginWechatPayment(order);
      if (method !== 'card') refuse('不支持该支付方式');
      const { card } = payByCard(order, call.int('card_id'));
      // A coupon takes nothing off uses, lessons or days, so it stays the member's.
      if (card?.itemType !== ITEM_TYPE.value) order.coupon = null;
      return statusToWire(order);
    },
  },
  levers: {
    'coupon-codes': {
      about: `The codes to try when paying: ${COUPON.welcome} and ${COUPON.weekend} at 晨光体育, ${COUPON.feiyu} at 飞羽运动; ${COUPON.expired} has run out. Answers their terms.`,
      pull: () => coupons.all(),
    },
  },
};
