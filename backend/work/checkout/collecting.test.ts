/*
 * Drives the desk's routes as the manager and checks which payments go through, which are refused
 * and what the order looks like afterwards. The helper book places fresh unpaid court orders
 * through the booking code and returns both the ledger's order objects and the paths of their
 * routes, so a test can call a route and then read the result straight from the ledger. All tests
 * draw their dates from one shared counter, which keeps their bookings apart.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { today } from '../../core/clock.ts';
import { amountDue, attemptsOf, paymentOf, paymentTypeFor, type Channel } from '../../core/ledger.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { courts } from '../../platform/booking/records.ts';
import { COUPON } from '../../platform/payment/cast.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { placeWeeklyOrders } from '../courts/booking.ts';
import { voucherPlatform } from './vouchers.ts';

const desk = connectStaff(PEOPLE.manager);
/**
 * The routes take the id of a payment type, so this looks up the type that the business has for a
 * channel, in a form that can be spread into a request body.
 */
const by = (channel: Channel) => ({ paymentTypeId: paymentTypeFor(BUSINESS.chenguang, channel).id });

/**
 * Moves on by one for each order booked and is never reset, because every booking takes the same
 * court at the same time and would otherwise clash with an earlier one.
 */
let daysAhead = 40;

/**
 * The dates are consecutive days, not weeks apart: with the counter at 40, book(3) asks for
 * today(41), today(42) and today(43). Both paths lead to the first order of the batch.
 */
function book(weeks = 1) {
  const booking = {
    storeId: STORE.chaoyang,
    cells: [{ court: courts.need(courtIdOf(STORE.chaoyang, 1)), time: 600 }],
    file: openMemberFile(PEOPLE.regular.id, STORE.chaoyang),
    staffId: staffOf(PEOPLE.manager).id,
  };
  const batch = placeWeeklyOrders(
    booking,
    Array.from({ length: weeks }, () => today((daysAhead += 1))),
  );
  const [order] = batch;
  assert.ok(order);
  return { order, batch, court: `/api/spaces/orders/${order.id}`, any: `/api/orders/${order.id}` };
}

test('nobody can declare online or voucher money received', async () => {
  const { order, court } = book();
  // The two channels stand for the online and the voucher class. confirm-cash asks for an offline
  // type, so typeOfClass turns both away.
  for (const channel of ['wechat', 'meituan'] as const) {
    await assert.rejects(desk(`POST ${court}/confirm-cash`, by(channel)), /不能这样收款/);
  }
  // The order has a price, so it does not count as free, and the missing type is refused.
  await assert.rejects(desk(`POST ${court}/confirm-cash`, {}), /请选择收款方式/);
  // A bank type passes the class check, so here it is the pattern for screenshots that refuses.
  await assert.rejects(
    desk(`POST ${court}/confirm-cash`, { ...by('bank'), voucherImages: ['javascript:1'] }),
    /截图/,
  );
  // The refusals come before payOrder is reached, so not even a failed attempt is left on the
  // order.
  assert.deepEqual(attemptsOf(order), []);
});

test('cash at the desk makes a code that is still shown unpayable', async () => {
  const { order, court } = book();
  // The code is opened first and the cash taken while it is still waiting. The later charge is
  // refused for the paid order, not for a stale code, because the order is checked before the
  // payment's own state.
  const { paymentId } = await desk('POST /api/payments', { orderId: order.id, ...by('alipay_isv') });
  await desk(`POST ${court}/confirm-cash`, by('cash'));
  const charge = desk(`POST /api/payments/${paymentId}/alipay-barcode`, { authCode: '2812345678901234' });
  await assert.rejects(charge, /订单已支付/);
  assert.equal(paymentOf(order)?.channel, 'cash');
});

test('a voucher pays one order, and while it is under way nothing else pays that one', async () => {
  const first = book();
  const second = book();
  const shown = { code: '88776655', platform: 'dianping', ...by('meituan') };
  const prepare = ({ any }: typeof first) => desk(`POST ${any}/voucher-checkout/prepare`, shown);
  // Preparing the same voucher for two orders succeeds both times. Only consuming decides which
  // order gets it.
  const held = await prepare(first);
  const rival = await prepare(second);

  // With the platform stalling, consume ends without paying the order, and the release that
  // follows does not free it. The flag stays set, which the later tests can bear because none of
  // them uses a voucher.
  voucherPlatform.stalls = true;
  await desk(`POST ${first.any}/voucher-checkout/consume`, { id: held.id });
  await desk(`POST ${first.any}/voucher-checkout/release`, {});
  await assert.rejects(desk(`POST ${first.court}/confirm-cash`, by('cash')), /正在核销/);
  await assert.rejects(desk(`POST ${second.any}/voucher-checkout/consume`, { id: rival.id }), /已被核销/);
  assert.deepEqual([first.order.state, second.order.state], ['unpaid', 'unpaid']);
});

test('a batch is paid whole, each order at its own price, or not at all', async () => {
  const { order, batch, court } = book(3);
  // Only the first of the three orders gets the discount, which is why the expected total below is
  // the sum of the prices starting from -500.
  await desk(`PUT ${court}/manual-discount`, { manualDiscountAmount: 500 });
  await assert.rejects(desk(`POST ${court}/batch-pay`, { method: 'card', cardId: 0 }));
  assert.ok(batch.every(({ state }) => state === 'unpaid'));

  const reply = await desk(`POST ${court}/batch-pay`, { method: 'cash', ...by('pos') });
  assert.deepEqual(reply, { paid: 3, cashAmount: batch.reduce((sum, { amount }) => sum + amount, -500) });
  assert.equal(paymentOf(order)?.cash, amountDue(order));
  await assert.rejects(desk(`POST ${court}/batch-pay`, { method: 'cash', ...by('pos') }), /订单已支付/);
});

test("a coupon replaces a discount, reads the same on the member's phone, and serves one order", async () => {
  const { order, court } = book();
  const other = book();
  await desk(`PUT ${court}/manual-discount`, { manualDiscountAmount: 500 });
  const [coupon] = await desk<{ id: number; value: number }[]>(`GET ${court}/coupons`);
  assert.ok(coupon);
  await desk(`PUT ${court}/coupon`, { couponId: coupon.id });

  // Had the discount of 500 stayed beside the coupon, the member would see 500 less than this.
  const info = await connect(PEOPLE.regular)(`GET /v1/payment/info?platform_order_id=${order.id}`);
  assert.equal(info.payment_amount, order.amount - coupon.value);
  await assert.rejects(desk(`PUT ${other.court}/coupon`, { couponId: coupon.id }), /待支付的订单上/);
});

test("a member's own code does not wipe out the discount that the desk gave", async () => {
  const { order, court } = book();
  await desk(`PUT ${court}/manual-discount`, { manualDiscountAmount: 3000 });
  await assert.rejects(
    connect(PEOPLE.regular)('POST /v1/payment/coupon/redeem', {
      platform_order_id: order.id,
      code: COUPON.welcome,
    }),
    /门店已为该订单优惠/,
  );
  // The refused code leaves the price as the desk set it: 3000 off and nothing more.
  assert.equal(amountDue(order), order.amount - 3000);
});
