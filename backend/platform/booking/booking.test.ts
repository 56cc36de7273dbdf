import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { backdated, momentOf, today } from '../../core/clock.ts';
import { orders, payOrder, refundOrder } from '../../core/ledger.ts';
import { COURSE, lessonIdOf } from '../course/cast.ts';
import { lessons } from '../course/records.ts';
import { STORE_PLAY } from '../groupplay/cast.ts';
import { storePlays } from '../groupplay/storePlays.ts';
import { bookingToWire } from '../orders/wire.ts';
import { signInvite } from '../share/invites.ts';
import { dayOfSession } from '../signup/records.ts';
import { heldOn } from '../signup/seeding.ts';
import { signUp } from '../signup/signups.ts';
import { connect } from '../../testing/connect.ts';
import { courtIdOf } from './cast.ts';
import { cellKey, cellsUnder, freeSlots, holdersOf, resourceIdOf } from './cells.ts';
import { courtOrders, courts, courtTerms } from './records.ts';

const { chaoyang, haidian, wangjing, closed } = STORE;

function request(storeId: number, court: number, hours: number[], date = today(1)) {
  const list = hours.map((hour) => {
    const cell = { court: courts.need(courtIdOf(storeId, court)), time: hour * 60 };
    return { space_id: cell.court.id, resource_id: resourceIdOf(date, cell), time: cell.time };
  });
  return { stadium_id: storeId, date, list };
}

async function book(body: object, person: Person = PEOPLE.newcomer) {
  const reply = await connect(person)<{ order: { platform_order_id: number } }>(
    'POST /v1/platform/space/book',
    body,
  );
  return orders.need(reply.order.platform_order_id);
}

test('of two members who want one cell, one gets all that they asked for and the other nothing', async () => {
  const outcomes = await Promise.allSettled([
    book(request(chaoyang, 1, [10, 11])),
    book(request(chaoyang, 1, [19, 11]), PEOPLE.rival),
  ]);
  assert.deepEqual(
    outcomes.map(({ status }) => status),
    ['fulfilled', 'rejected'],
  );
  const free = freeSlots(chaoyang, today(1)).map(cellKey);
  assert.deepEqual(
    [10, 11, 19].map((hour) => free.includes(`${courtIdOf(chaoyang, 1)}-${hour * 60}`)),
    [false, false, true],
  );
});

test('a booking is refused outside the terms of its store', async () => {
  const good = request(chaoyang, 2, [10]);
  const foreignInvite = signInvite({ type: 'venue', stadiumId: haidian, id: haidian }, 1);
  const cases: [object, RegExp][] = [
    [request(chaoyang, 2, []), /请选择时段/],
    [request(chaoyang, 2, [10, 10]), /重复/],
    [request(chaoyang, 2, [10, 11, 12, 19, 20]), /最多预订 4/],
    [request(wangjing, 1, [10]), /至少预订 2/],
    [request(chaoyang, 2, [10.5]), /不可预订/],
    [request(haidian, 3, [10]), /不可预订/],
    [{ ...good, stadium_id: haidian }, /不可预订/],
    [{ ...good, date: today(2) }, /已变化/],
    [request(chaoyang, 2, [10], today(-1)), /已过/],
    [request(chaoyang, 2, [10], today(7)), /7 天内/],
    [request(closed, 1, [10]), /暂停营业/],
    [{ ...good, invite_token: foreignInvite }, /邀约/],
  ];
  for (const [body, words] of cases) await assert.rejects(book(body), words);
  await assert.rejects(connect()('POST /v1/platform/space/book', good), /请先登录/);
});

test("a refund closes with the store's cancel window, and frees the cell", async () => {
  const day = today(3);
  const order = await book(request(chaoyang, 2, [20], day));
  payOrder(order, { method: 'wechat' });
  assert.throws(() => backdated(momentOf(day, 18.5 * 60), () => refundOrder(order, '')), /取消时间/);
  refundOrder(order, '', 'done');
  await book(request(chaoyang, 2, [20], day), PEOPLE.rival);
});

test('a lesson or play holds every cell that it touches, for as long as its mode and state say', async () => {
  const lesson = lessons.need(lessonIdOf(COURSE.juniors, 2));
  await assert.rejects(book(request(chaoyang, 6, [16], today(2))), /已被预订/);
  await assert.rejects(book(request(chaoyang, 6, [17], today(2))), /已被预订/);
  lessons.update(lesson, { state: 'cancelled' });
  await book(request(chaoyang, 6, [16, 17], today(2)));

  const play = storePlays.add({
    ...storePlays.need(STORE_PLAY.open),
    ...heldOn(5, [10, 11], chaoyang, [1]),
    id: undefined,
    holdsCourts: 'onceEnrolled',
  });
  const holderAt = (hour: number) =>
    holdersOf(chaoyang, today(5)).get(`${play.courtIds[0]}-${hour * 60}`)?.kind;
  assert.equal(holderAt(10), undefined);
  signUp(play, { memberId: PEOPLE.rival.id });
  assert.deepEqual([holderAt(10), holderAt(11)], ['play', undefined]);
});

test('no seeded cell is held twice', () => {
  const booked = courtOrders
    .live()
    .flatMap(({ detail }) => detail.cells.map((cell) => resourceIdOf(detail.day, cell)));
  const taught = [...lessons.all(), ...storePlays.all()]
    .filter(({ state }) => state !== 'cancelled')
    .flatMap((session) => {
      const day = dayOfSession(session);
      return cellsUnder(courtTerms.need(session.storeId), day, session).map((cell) =>
        resourceIdOf(day, cell),
      );
    });
  assert.equal(new Set([...booked, ...taught]).size, booked.length + taught.length);
});

test('a booking is told by one span only if every court is held for all of it', async () => {
  const cases: [hours: Record<number, number[]>, daysAhead: number, end: string, courts: string][] = [
    [{ 1: [10, 11], 2: [10, 11] }, 4, '12:00', '1号场、2号场'],
    [{ 1: [10, 20] }, 5, '', '1号场 10:00-11:00、1号场 20:00-21:00'],
    [{ 1: [10], 2: [11] }, 6, '', '1号场 10:00-11:00、2号场 11:00-12:00'],
  ];
  for (const [hours, daysAhead, end, names] of cases) {
    const day = today(daysAhead);
    const parts = Object.entries(hours).map(([court, own]) => request(haidian, Number(court), own, day));
    const order = await book({ ...parts[0], list: parts.flatMap(({ list }) => list) });
    assert.ok(order.period);
    const { start_time, end_time, space_names } = bookingToWire(order, order.period);
    assert.deepEqual([start_time, end_time, space_names], ['10:00', end, names]);
  }
});
