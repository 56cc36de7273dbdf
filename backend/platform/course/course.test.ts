/*
 * Plays members against the platform's routes and checks what they may do with their lesson seats:
 * review them, leave a wait, read a coach's notes, ask for a refund and offer a seat. Most
 * requests go through `post`, which fills in the store, while refund decisions and the clock are
 * driven directly. Seats are found through the seeded orders. No test here puts the records back,
 * so the order of tests that touch the same seat matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { HOUR, moveClock, now } from '../../core/clock.ts';
import { openRefundOf, orders, refundOrder, reviewAtStore, reviewInFinance } from '../../core/ledger.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { staffOf } from '../../core/staff.ts';
import { connect } from '../../testing/connect.ts';
import { FEEDBACK, GROWTH_RECORD } from '../training/cast.ts';
import { LESSON, LESSON_ORDER } from './cast.ts';
import { lessons, lessonSeatsOf, rowIdOf } from './records.ts';

const { regular, rival } = PEOPLE;

const post = <T>(path: string, body: object, person: Person = regular) =>
  connect(person)<T>(`POST /v1/platform/${path}`, { stadium_id: STORE.chaoyang, ...body });

/** By what the store knows the seat of an order. */
const rowIdIn = (orderId: number) =>
  rowIdOf(
    lessonSeatsOf(regular.id, STORE.chaoyang).find((seat) => seat.orderId === orderId) ?? assert.fail(),
  );

/**
 * Finds the row by its lesson, since a wait has no order to look it up by. The page of 50 has to
 * be large enough to hold all of the member's seats in the store.
 */
async function rowOf(lessonId: number) {
  type Row = { order_id: number; schedule_id: number; order_status: number };
  const { order } = await post<{ order: Row[] }>('schedule_order/list', { number: 50 });
  return order.find((row) => row.schedule_id === lessonId);
}

test('a lesson is reviewed once, by its own member, after it has ended', async () => {
  const stars = { collectivity_satisfaction: 5, service_satisfaction: 4, lesson_satisfaction: 5 };
  const review = (orderId: number, person?: Person) =>
    post('review/update', { ...stars, schedule_order_id: rowIdIn(orderId) }, person);

  // The rival goes first, while the seat is still free to be reviewed, so the refusal can only
  // come from whose seat it is.
  await assert.rejects(review(LESSON_ORDER.attended, rival), /订单不存在/);
  await review(LESSON_ORDER.attended);
  // Each case meets a different check in `obstacleTo`: already reviewed, not yet ended, and no
  // longer a settled seat.
  for (const [id, words] of [
    [LESSON_ORDER.attended, /已经评价过/],
    [LESSON_ORDER.comingByCard, /结束后才能评价/],
    [LESSON_ORDER.refunded, /不能评价/],
  ] as const) {
    await assert.rejects(review(id), words);
  }
  // The attended lesson was the only one that could be reviewed, so nothing is left pending.
  assert.deepEqual(await connect(regular)('GET /v1/platform/review/pending?stadium_id=1'), { list: [] });
});

test('only its member can end a wait, which is named by its row, as it has no order', async () => {
  // The `order_id` in this row is the store's number for the seat, which a wait has too.
  const waiting = await rowOf(LESSON.awaited);
  assert.equal(waiting?.order_status, 5);
  await assert.rejects(post('schedule_order/cancel', { order_id: waiting.order_id }, rival), /不存在/);
  await post('schedule_order/cancel', { order_id: waiting.order_id });

  // The row stays in the list after the wait has ended: its status goes from 5, waiting, to 3,
  // cancelled.
  assert.equal((await rowOf(LESSON.awaited))?.order_status, 3);
  const { list } = await post<{ list: { status: number }[] }>('alternate/list', {
    alternate_category: 1,
    alternate_type: 1,
  });
  assert.deepEqual(
    list.map(({ status }) => status),
    [-1],
  );
});

test("nobody else reads a coach's notes", async () => {
  for (const path of [`feedback_detail/${FEEDBACK.latest}`, `growth_record/${GROWTH_RECORD.latest}`]) {
    const route = `GET /v1/platform/${path}?stadium_id=${STORE.chaoyang}`;
    // The owner's own request must succeed first; otherwise the rival's refusal could merely mean
    // that the note does not exist.
    await connect(regular)(route);
    await assert.rejects(connect(rival)(route), /不存在/);
  }
});

test('a refund that the store or finance refuses is told with its reason, and the seat stays', async () => {
  const order = orders.need(LESSON_ORDER.resellable);
  // Both rounds use the same order. The second can open a new refund only because the first
  // refusal left the seat booked.
  for (const [stage, decide, appliedBy] of [
    ['store', reviewAtStore, null],
    ['finance', reviewInFinance, staffOf(PEOPLE.academic).id],
  ] as const) {
    const refund = refundOrder(order, '临时有事', stage, { appliedBy });
    // The status is 6 while a refund is open, and goes back to 2 once it is refused.
    assert.equal((await rowOf(LESSON.resale))?.order_status, 6);
    decide(refund, { approved: false, by: null, remark: `${stage} 不同意` });

    const told = noticesOf(regular.id, 'system').find(({ title }) => title === '退款未通过');
    // The remark names the stage, so the notice from the first round cannot pass for that of the
    // second.
    assert.match(told?.content ?? '', new RegExp(`${stage} 不同意`));
    assert.equal((await rowOf(LESSON.resale))?.order_status, 2);
  }
});

test('three hours before a lesson it is too late to cancel, or to offer the seat until four hours before', async () => {
  const order_id = rowIdIn(LESSON_ORDER.resellable);
  moveClock(lessons.need(LESSON.resale).startsAt - 3 * HOUR - now());
  await assert.rejects(post('schedule_order/cancel', { order_id }), /不能在线取消/);
  // The refusal has to come before any refund is opened.
  assert.ok(!openRefundOf(orders.need(LESSON_ORDER.resellable)));
  // The limit is in minutes before the start. With three hours to go, 240 lies an hour in the
  // past, while 120 is still an hour ahead.
  await assert.rejects(post('alternate_cancel/add', { order_id, latest_cancel_time: 240 }), /截止时间已过/);
  await post('alternate_cancel/add', { order_id, latest_cancel_time: 120 });
});
