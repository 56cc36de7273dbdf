/*
 * Joins the checkout's three tables of routes into one subject, and offers levers that steer the
 * played voucher platform and the reader of screenshots. The levers for stalling and for
 * screenshots write to objects shared with the code that plays those services, so a setting holds
 * until it is next changed. The lever for answers settles a single voucher instead.
 */
import { orders } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import type { Subject } from '../../http/subject.ts';
import { previewShared } from '../../platform/share/pages.ts';
import { kindRoutes } from './kindRoutes.ts';
import { onlineRoutes } from './onlineRoutes.ts';
import { orderRoutes } from './orderRoutes.ts';
import { reading } from './screenshotCheck.ts';
import { settleVoucher, verificationOf, voucherPlatform } from './vouchers.ts';

// Anybody can guess an order's link, so its page tells nothing of it.
previewShared('order', () => ({ title: '订单', description: '用下单的账号登录，即可确认订单并完成支付。' }));

export const checkout: Subject = {
  routes: { ...orderRoutes, ...kindRoutes, ...onlineRoutes },
  levers: {
    'voucher-platform-stalls': {
      about:
        'Group-buy vouchers get no answer when they are used up, until this is pulled without `stalls`. Any code of eight or more signs is a voucher; one that ends in 0 has expired.',
      example: { stalls: true },
      pull(input) {
        voucherPlatform.stalls = input.flag('stalls');
      },
    },
    'voucher-platform-answers': {
      about: 'The platform refuses the stalled voucher of `orderId`, or uses it up if `accepted`.',
      // Only a verification still pending can be settled. An order without one, or with one
      // already decided, is refused.
      pull(input) {
        const held = verificationOf(orders.need(input.int('orderId')));
        settleVoucher(
          held?.state === 'pending' ? held : refuse('该订单没有核销中的团购券'),
          input.flag('accepted'),
        );
      },
    },
    'screenshots-show': {
      about:
        'From now on transfer screenshots show `amount` cents paid to `payee`, or are `blurred`. What is left out agrees with the order.',
      example: { amount: 100 },
      // Sets all three fields, so a pull replaces the one before: after an amount of 100, pulling
      // `blurred` alone clears the amount. `has` keeps an amount of 0 apart from one left out.
      pull(input) {
        reading.amount = input.has('amount') ? input.int('amount') : undefined;
        reading.payee = input.text('payee') || undefined;
        reading.blurred = input.flag('blurred');
      },
    },
  },
};
