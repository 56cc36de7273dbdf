/*
 * Exercises paying, coupons, ownership and the coming bookings through a member's requests, and
 * reaches into the ledger where a test needs a state directly. Tests place fresh orders of a plain
 * 'space' kind, but they share one member. Since a coupon serves each member once, orders left
 * over from one test can matter to the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { HOUR, now } from '../../core/clock.ts';
import {
  defineOrderKind,
  paymentOf,
  payOrder,
  refundOrder,
  setPayDeadline,
  type Order,
} from '../../core/ledger.ts';
import { connect } from '../../testing/connect.ts';
import { confirmTicket } from '../../services/wechat/model.ts';
import { COUPON } from './cast.ts';

const member = connect(PEOPLE.newcomer);

// Stands in for courts, so that no test depends on what is free.
const courts = defineOrderKind<null>('space', { line: 'space' });

/**
 * Amounts are in cents, so the default is 80 yuan. The hour starts in the future, which makes the
 * order a coming booking.
 */
function place(amount = 8000) {
  const period = { startsAt: now() + HOUR, endsAt: now() + 2 * HOUR };
  const draft = { memberId: PEOPLE.newcomer.id, storeId: STORE.chaoyang, title: '场地', detail: null };
  return courts.place({ ...draft, amount, period });
}

const post = (order: Order, route: string, body = {}) =>
  member(`POST /v1/payment/${route}`, { platform_order_id: order.id, ...body });

/**
 * Opening and confirming are kept apart, so that a test can hold several open payments and confirm
 * them in an order of its choice.
 */
async function openWechat(order: Order) {
  const { prepayid } = await post(order, 'pay', { payment_method: 'wechat_app' });
  return () => confirmTicket(String(prepayid));
}

test('of several open WeChat payments only one at the current price moves money', async () => {
  const order = place();
  const atOldPrice = await openWechat(order);
  await post(order, 'coupon/redeem', { code: COUPON.welcome });
  const first = await openWechat(order);
  const second = await openWechat(order);

  // The first attempt was opened at 8000, and the coupon has since taken off 1000. The other two
  // both stand at 7000, so the first confirmed wins and the later one is refused as a repeat.
  assert.throws(atOldPrice, /金额已变化/);
  first();
  assert.throws(second, /请勿重复支付/);
  await assert.rejects(post(order, 'coupon/remove'), /已支付/);
  assert.equal(paymentOf(order)?.cash, 7000);
});

test('a code keeps to its merchant and its least amount, and serves one live order', async () => {
  const small = place();
  const large = place(20_000);
  const another = place(20_000);
  const redeem = (order: Order, code: string = COUPON.weekend) => post(order, 'coupon/redeem', { code });

  // The feiyu code belongs to another merchant. The weekend code is the right merchant's but needs
  // 20000, and `small` has 8000.
  await assert.rejects(redeem(small, COUPON.feiyu), /不适用/);
  await assert.rejects(redeem(small), /满 200 元/);
  await redeem(large);
  await assert.rejects(redeem(another), /待支付的订单上：.*「场地」/);
  // Cancelling `large` gives the code back, so `another` can take it.
  await member('POST /v1/platform/order/cancel', { order_id: large.id });
  await redeem(another);

  payOrder(another, { method: 'wechat' });
  const next = place(20_000);
  await assert.rejects(redeem(next), /已使用过/);
  // A refund in 'processing' frees the code again, although the order had been paid.
  refundOrder(another, '', 'processing');
  await redeem(next);
});

test('nobody else can read, pay or cancel an order', async () => {
  const { id } = place();
  // The body carries the id under both names, since the routes differ in which they read. That
  // lets one loop try them all.
  const body = { order_id: id, platform_order_id: id, payment_method: 'wechat_app', code: COUPON.welcome };
  const stranger = connect(PEOPLE.rival);
  for (const path of [`platform/order/${id}`, 'payment/info', 'payment/status']) {
    await assert.rejects(stranger(`GET /v1/${path}?platform_order_id=${id}`), /订单不存在/);
  }
  for (const path of ['platform/order/cancel', 'payment/pay', 'payment/redeem', 'payment/coupon/redeem']) {
    await assert.rejects(stranger(`POST /v1/${path}`, body), /订单不存在/);
  }
});

test('an unpaid order is among the coming bookings for those who ask for it, or if it is paid on arrival', async () => {
  const order = place();
  const { id } = order;
  async function isListed(query: string) {
    const { items } = await member<{ items: { platform_order_id: number }[] }>(
      `GET /v1/platform/order/upcoming${query}`,
    );
    return items.some((item) => item.platform_order_id === id);
  }
  assert.deepEqual([await isListed(''), await isListed('?include_pending_play=1')], [false, true]);
  // The deadline is kept as it was. Just `paysAtStore` changes, and that is enough for the order
  // to be listed without the query flag.
  setPayDeadline(order, order.payBy, { paysAtStore: true });
  assert.equal(await isListed(''), true);
});
