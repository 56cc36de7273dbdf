import {
  attemptsOf,
  completePayment,
  failRefund,
  openRefundOf,
  orders,
  payOrder,
  reviewAtStore,
  reviewInFinance,
  transferRefund,
} from '../core/ledger.ts';
import { refuse } from '../core/refusal.ts';
import type { Input } from '../http/Input.ts';
import type { Levers } from '../http/subject.ts';

const orderOf = (input: Input) => orders.need(input.int('orderId'));
const refundOf = (input: Input) => openRefundOf(orderOf(input)) ?? refuse('该订单没有进行中的退款');
const verdictOf = (input: Input) => ({ approved: input.flag('approved'), by: null });

export const ledgerLevers: Levers = {
  'customer-pays': {
    about: 'The order `orderId` is paid outside the app: by the code last shown for it, else by WeChat.',
    example: { orderId: 5001 },
    pull(input) {
      const order = orderOf(input);
      const shown = attemptsOf(order).findLast(({ state }) => state === 'waiting');
      return shown ? completePayment(shown) : payOrder(order, { method: 'wechat' });
    },
  },
  'store-reviews-refund': {
    about: 'The store turns the refund of `orderId` back, or passes it on to finance if `approved`.',
    example: { orderId: 5001, approved: true },
    pull: (input) => reviewAtStore(refundOf(input), verdictOf(input)),
  },
  'finance-reviews-refund': {
    about: 'Finance refuses the refund of `orderId`, or sends the money back the way it came if `approved`.',
    example: { orderId: 5001, approved: true },
    pull: (input) => reviewInFinance(refundOf(input), verdictOf(input)),
  },
  'finance-transfers-refund': {
    about: 'Finance pays the refund of `orderId` by bank transfer, and records that in the web console.',
    example: { orderId: 5001 },
    pull: (input) => transferRefund(refundOf(input)),
  },
  'refund-payout-fails': {
    about: 'The channel cannot pay out the refund of `orderId` that is under way.',
    example: { orderId: 5001 },
    pull: (input) => failRefund(refundOf(input), '商户账户余额不足'),
  },
};
