/*
 * Runs the shop through its HTTP routes as two members, and compares points and stock before and
 * after. Paying, refunding and delivering are done by direct calls, since they stand for what
 * happens outside the shop's own routes. The tests share one set of tables, one clock and the
 * seeded data, so they measure differences from a fresh reading instead of fixed totals.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { moveClock } from '../../core/clock.ts';
import { orders, PAY_WINDOW, payOrder, refundOrder } from '../../core/ledger.ts';
import { pointsOf } from '../points/changes.ts';
import { connect } from '../../testing/connect.ts';
import { GOODS, skuId } from './cast.ts';
import { deliver } from './delivering.ts';
import { addresses, cartLines, DELIVERY, redemptions, skus } from './records.ts';
import { stockOf } from './redeeming.ts';

const SHOP = '/v1/platform/other/shop';
const regular = connect(PEOPLE.regular);
const rival = connect(PEOPLE.rival);
const here = { stadium_id: STORE.chaoyang };

const line = (goodsId: number, count = 1) => ({ item_id: skuId(goodsId), count });

/**
 * `changes` is spread last, so a case can override the store or the delivery type, or add an
 * address.
 */
const redeem = (lines: object[], changes: object = {}, member = regular) =>
  member<{ order_id: number; order_type: number }>(`POST ${SHOP}/order/add`, {
    ...here,
    good_list: lines,
    delivery_type: DELIVERY.pickup,
    ...changes,
  });

/**
 * The list comes newest first, so its first row is the latest redemption handed over by that
 * store. Without any, the result is undefined.
 */
async function latestStatus(stadium_id: number = STORE.chaoyang) {
  const reply = await regular<{ list: { order_status: number }[] }>(`POST ${SHOP}/order/list`, {
    stadium_id,
  });
  return reply.list[0]?.order_status;
}

/**
 * Covers the first variant of the goods alone, and the regular member's points at the store that
 * sells them.
 */
const standing = (goodsId: number) => ({
  points: pointsOf(PEOPLE.regular.id, STORE.chaoyang),
  stock: stockOf(skus.need(skuId(goodsId))),
});

test('a refused redemption takes nothing', async () => {
  const before = standing(GOODS.balls);
  const balls = line(GOODS.balls);
  // The amounts are picked to reach one particular check. Forty balls are within the 48 supplied
  // but cost 40 × 300 = 12000 points. Two racket lines of 3 would pass one by one, yet together
  // ask for 6 when the seed has already taken one of the 6 supplied.
  const cases: [object[], object, RegExp][] = [
    [[], {}, /请选择商品/],
    [[line(GOODS.balls, -1)], {}, /数量/],
    [[line(GOODS.balls, 40)], {}, /积分不足/],
    [[balls, line(GOODS.backpack)], {}, /库存不足/],
    [[line(GOODS.racket, 3), line(GOODS.racket, 3)], {}, /库存不足/],
    [[balls], { delivery_type: DELIVERY.none }, /配送方式/],
    [[balls], { delivery_type: DELIVERY.express }, /配送方式/],
    [[balls], { stadium_id: STORE.fengtai }, /不能在此门店/],
  ];
  for (const [lines, changes, refusal] of cases) await assert.rejects(redeem(lines, changes), refusal);
  assert.deepEqual(standing(GOODS.balls), before);
});

test('points and stock come back when a cash order runs out or is refunded', async () => {
  const before = standing(GOODS.racket);
  await redeem([line(GOODS.racket, 2)]);
  // Two rackets at 800 points cost 1600, held back from the moment of ordering, before any cash is
  // paid.
  assert.deepEqual(standing(GOODS.racket), { points: before.points - 1600, stock: before.stock - 2 });
  assert.equal(await latestStatus(), 1);
  // Nobody pays, so the order lapses when the window has passed, and its cancel hook closes the
  // redemption: status 5.
  moveClock(PAY_WINDOW);
  assert.equal(await latestStatus(), 5);
  assert.deepEqual(standing(GOODS.racket), before);

  const order = orders.need((await redeem([line(GOODS.racket)])).order_id);
  // The racket's 299 yuan, in cents.
  assert.equal(payOrder(order, { method: 'wechat' }).cash, 29_900);
  assert.equal(await latestStatus(), 2);
  refundOrder(order, '', 'done');
  assert.deepEqual(standing(GOODS.racket), before);
});

test('a pickup elsewhere is recorded there and paid with the points of the store that sells', async () => {
  const { points, stock } = standing(GOODS.balls);
  await redeem([line(GOODS.balls)], { stadium_id: STORE.wangjing });
  // The store that hands the balls over lists the redemption, while the 300 points leave the
  // member's account at the selling store.
  assert.equal(await latestStatus(STORE.wangjing), 2);
  assert.deepEqual(standing(GOODS.balls), { points: points - 300, stock: stock - 1 });
});

test('a parcel is sent only once its cash is paid, then received; a pickup is handed over at once', async () => {
  // Takes the last row added, whichever store it belongs to.
  const deliverLatest = () => redemptions.all().slice(-1).forEach(deliver);
  const express = { delivery_type: DELIVERY.express, address_id: addresses.all()[0]?.id };
  const { order_id } = await redeem([line(GOODS.racket)], express);
  // The cash is still owed, so the state is `unpaid` even though `progress` already says
  // `packing`.
  assert.throws(deliverLatest, /不能发货/);
  payOrder(orders.need(order_id), { method: 'wechat' });
  for (const status of [3, 4]) {
    deliverLatest();
    assert.equal(await latestStatus(), status);
  }

  await redeem([line(GOODS.balls)]);
  deliverLatest();
  assert.equal(await latestStatus(), 4);
});

test("nobody reaches another member's cart or addresses", async () => {
  await regular(`POST ${SHOP}/cart/add`, { ...here, ...line(GOODS.balls) });
  // The seed fills no cart, so this is the line just added; the first address is the regular
  // member's seeded one.
  const cartId = cartLines.all()[0]?.id;
  const addressId = addresses.all()[0]?.id;
  const query = `stadium_id=${STORE.chaoyang}&cart_id=${cartId}&address_id=${addressId}`;
  const attempts = [
    () => rival(`GET ${SHOP}/cart/delete?${query}`),
    () => rival(`POST ${SHOP}/cart/update`, { ...here, cart_id: cartId, count: 2 }),
    () => rival(`GET ${SHOP}/address/delete?${query}`),
    () => rival(`POST ${SHOP}/address/update`, { ...here, member_address_id: addressId }),
    () => redeem([line(GOODS.voucher)], { delivery_type: DELIVERY.express, address_id: addressId }, rival),
  ];
  // A foreign id gets the same 404 as one that does not exist, so the reply does not reveal that
  // the row is there.
  for (const attempt of attempts) await assert.rejects(attempt, { status: 404 });
  await assert.rejects(connect()(`GET ${SHOP}/cart/delete?${query}`), { status: 401 });
});
