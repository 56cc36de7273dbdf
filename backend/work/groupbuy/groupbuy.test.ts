/*
 * Plays group buying through from opening a team to its end: filling the last place, closing
 * early, limited staff rights, and lapse or failure. Most steps call the teaming functions
 * directly or post as the manager, then read the statuses of the team's orders. The last test
 * moves the clock six days on and nothing sets it back, so a test added after it would start from
 * that later time.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, moveClock } from '../../core/clock.ts';
import { orders, paymentTypesOf, payOrder } from '../../core/ledger.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { roleTemplates, staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';
import { OFFER, TEAM } from './cast.ts';
import { groupOrders, offers, ordersOfTeam, statusOf } from './records.ts';
import { joinTeam, openTeam } from './teaming.ts';

const { regular, rival, newcomer, configured } = PEOPLE;

const post = (id: number, action: string, body = {}) =>
  connectStaff(PEOPLE.manager)(`POST /api/market/group-buy-orders/${id}/${action}`, body);

const statusesOf = (teamId: number) => ordersOfTeam(teamId).map(statusOf);

/**
 * Opened and paid for by the same member, so each test gets a fresh team with one paid place.
 */
function paidTeam(offerId: number) {
  const { team, first } = openTeam(offers.need(offerId), regular.id);
  payOrder(first, { method: 'wechat' });
  return team;
}

test('the last place goes to one member, whose payment completes the team', () => {
  const team = paidTeam(OFFER.balls);
  assert.throws(() => joinTeam(team, regular.id), /已经在这个团里/);
  const joined = [rival, newcomer].map(({ id }) => joinTeam(team, id));
  // The offer is full at three, and a fourth is turned away while two orders are still unpaid:
  // joining holds the place, not paying.
  assert.throws(() => joinTeam(team, PEOPLE.coach.id), /名额已满/);
  for (const { first } of joined) payOrder(first, { method: 'wechat' });
  assert.deepEqual(statusesOf(team.id), [3, 3, 3]);
});

test('a team that is closed early drops its unpaid orders, and a balance is ordered once', async () => {
  const team = paidTeam(OFFER.camp);
  // One paid order is short of the two that staff need to close the camp.
  await assert.rejects(post(team.id, 'finish'), /人数不足/);
  payOrder(joinTeam(team, rival.id).first, { method: 'wechat' });
  // Left unpaid on purpose: closing the team must cancel this order and keep the two paid ones.
  const late = joinTeam(team, newcomer.id);
  await post(team.id, 'finish');
  assert.deepEqual([statusesOf(team.id), late.first.state], [[6, 6, 5], 'cancelled']);

  const { orderId } = await post(team.id, 'balance');
  // A repeated request returns the same order, so the balance cannot be charged twice.
  assert.deepEqual(await post(team.id, 'balance'), { orderId });
  // The price of 1280 yuan less the deposit of 200 leaves 1080, which is 108,000 in cents.
  assert.equal(payOrder(orders.need(Number(orderId)), { method: 'wechat' }).cash, 108_000);
  await assert.rejects(post(team.id, 'balance'), /没有待支付的尾款/);
});

test('staff who may only sign members up can show a code, but record no cash', async () => {
  const { businessId, templateId } = staffOf(configured);
  // Cuts the role down to two rights before the requests are made.
  roleTemplates.need(templateId ?? 0).permissionKeys = ['groupbuy.view', 'groupbuy.create'];
  const desk = connectStaff(configured);
  const { payment } = await desk<{ payment: { orderId: number } }>(
    `POST /api/market/group-buys/${OFFER.camp}/join`,
    {
      leaderOrderId: paidTeam(OFFER.camp).id,
      memberId: openMemberFile(rival.id, STORE.chaoyang).id,
    },
  );
  // The same payment with another type, so the two calls below differ in channel alone.
  const by = (channel: string) => ({
    ...payment,
    paymentTypeId: paymentTypesOf(businessId).find((type) => type.channel === channel)?.id,
  });
  await assert.rejects(desk(`POST /api/orders/${payment.orderId}/confirm-cash`, by('cash')), /没有操作权限/);
  assert.equal((await desk('POST /api/payments', by('wechat'))).amount, 20_000);
});

test('unpaid orders lapse; a team that is called off or runs out of time gives the money back', async () => {
  const remark = '凑不齐';
  await assert.rejects(post(TEAM.withUnpaid, 'cancel', { remark }), /有未支付订单/);
  // Before this step the unpaid order blocks the cancelling; a day later it has lapsed, and the
  // same call goes through below.
  moveClock(DAY);
  // The scope confines this to the second member's order and leaves the team standing.
  assert.deepEqual(await post(TEAM.withUnpaid + 1, 'cancel', { remark, scope: 'order' }), {
    refundPending: true,
    refunded: false,
  });
  await post(TEAM.withUnpaid, 'cancel', { remark });
  // The leader's order ends differently from the other two, of which one was called off singly and
  // one lapsed unpaid.
  assert.deepEqual(statusesOf(TEAM.withUnpaid), [4, 5, 5]);

  moveClock(5 * DAY);
  await assert.rejects(post(TEAM.alone, 'finish'), /已经结束/);
  // One team ran out of time and the other was called off, yet both must end with a refund and a
  // notice that links to the order.
  for (const id of [TEAM.alone, TEAM.withUnpaid]) {
    const { first } = groupOrders.need(id);
    assert.equal(first.state, 'refunded');
    assert.ok(
      noticesOf(first.memberId, 'system').some(
        ({ title, link }) => title === '拼团失败' && link === `/orders/${first.id}`,
      ),
    );
  }
});
