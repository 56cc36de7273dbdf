/*
 * Tests the weekly sport rank and the heat board of venues through their routes, with moments set
 * by hand. One test follows a court order from booking through payment to refund. The other likes
 * a member, jumps ahead by more than a month and checks that neither the old week nor the old heat
 * still counts.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, momentOf, moveClock, today } from '../../core/clock.ts';
import { payOrder, refundOrder } from '../../core/ledger.ts';
import { connect } from '../../testing/connect.ts';
import { placeCourtOrder } from '../booking/booking.ts';
import { freeSlots } from '../booking/cells.ts';

const { regular, newcomer } = PEOPLE;

interface SportRank {
  period: string;
  me: { score: number; like_count: number };
}

const weekOf = () => connect(newcomer)<SportRank>('GET /v1/platform/sport-rank?period_type=week');

test('a booking scores once it is paid, and no longer when it is refunded', async () => {
  const storeId = STORE.chaoyang;
  const day = today();
  // Booking and payment are dated by the day and not by the hour at which the test happens to run.
  const order = backdated(momentOf(day), () =>
    placeCourtOrder({ memberId: newcomer.id, storeId, day, cells: freeSlots(storeId, day).slice(0, 1) }),
  );
  backdated(momentOf(day), () => payOrder(order, { method: 'wechat' }));
  // One paid court order is one `space` activity, worth 2 points, on one active day.
  assert.partialDeepStrictEqual((await weekOf()).me, { score: 2, space_count: 1, active_days: 1 });
  refundOrder(order, '下雨', 'done');
  assert.equal((await weekOf()).me.score, 0);
});

test('a follow heats a venue for thirty days, and a like belongs to its week', async () => {
  const hottestPool = async () => {
    const board = '/v1/platform/rank/heat?city_code=110000&sport_type_id=6';
    return (await connect()<{ items: { name: string }[] }>(`GET ${board}`)).items.map(({ name }) => name);
  };
  // The name of the week is read before the clock moves, and `like` keeps using it. The same call
  // therefore succeeds now and is refused after the jump, when another week is current.
  const { period } = await weekOf();
  const like = () =>
    connect(regular)(`POST /v1/platform/sport-rank/${newcomer.id}/like`, { period, period_type: 'week' });
  assert.deepEqual(await like(), { liked: true, like_count: 1 });

  moveClock(31 * DAY);
  await assert.rejects(like(), /已经结束/);
  assert.equal((await weekOf()).me.like_count, 0);
  // Nothing is left on the board after the jump, so the pool below owes its place to the new
  // follow alone.
  assert.deepEqual(await hottestPool(), []);
  await connect(regular)('POST /v1/stadium/follow', { stadium_id: 112, action: 'follow' });
  assert.deepEqual(await hottestPool(), ['清河浪花游泳中心']);
});
