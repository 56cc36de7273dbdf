/*
 * Tests a lesson's life with people in it: who sees it, enrolling and paying, cancelling and
 * refunding, transfers, roll call and the confirm time. Requests are sent as different staff and
 * members, while lessons, balances and orders are often set up or read directly in the records.
 * Tests share those records and a clock that moves on, so changes to cards and to `LESSON.open`
 * carry over. Balances are therefore compared with a value read inside the same test.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { DAY, HOUR, MINUTE, moveClock, now, today } from '../../core/clock.ts';
import { confirmPayment, openRefundOf, orders, paymentTypeFor, payOrder } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { staffOf } from '../../core/staff.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { CARD } from '../../platform/cards/cast.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { balanceOf } from '../../platform/cards/standing.ts';
import { COURSE, LESSON, lessonIdOf } from '../../platform/course/cast.ts';
import { openLesson, type LessonDraft } from '../../platform/course/planning.ts';
import { courses, lessons } from '../../platform/course/records.ts';
import { periodOn } from '../../platform/signup/seeding.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { PLAN, STUDENT } from './cast.ts';

/**
 * Also used for lessons and trainees, which share little more than `id`; other fields are unknown
 * until checked.
 */
interface Seat extends Record<string, unknown> {
  id: number;
  memberId: number;
  status: number;
}

const { regular, rival, academic, advisor, coach, finance, manager } = PEOPLE;
const as = (person: Person) => connectStaff(person);
const desk = (route: string, body?: object) => as(academic)(route, body);

const regularsFile = fileOf(regular.id, 1)?.id ?? 0;
/**
 * Reads the card afresh at each call, so calls before and after an action can be compared.
 */
const hoursLeft = () => balanceOf(heldCards.need(CARD.lessons));
/**
 * Joins all notices into one text; a match shows that the notice exists, not that it is the
 * latest.
 */
const newsOf = (person: Person) =>
  noticesOf(person.id, 'system')
    .map(({ content }) => content)
    .join();

/**
 * Leaves out status 3. Otherwise a member who cancelled and enrolled again would be found by the
 * old row first.
 */
const seatsOf = async (id: number) =>
  (await as(academic)<Seat[]>(`GET /api/schedules/${id}/enrollments`)).filter(({ status }) => status !== 3);

/**
 * Fails the test at once when the member has no current seat.
 */
async function seatOf(id: number, memberId: number) {
  const seat = (await seatsOf(id)).find((one) => one.memberId === memberId);
  assert.ok(seat);
  return seat;
}

/**
 * By default the regular member pays by card and accepts a place in the queue.
 */
const enroll = (id: number, more = {}) =>
  desk(`POST /api/schedules/${id}/enroll`, {
    memberId: regularsFile,
    payMethod: 'card',
    cardId: CARD.lessons,
    allowWaitlist: true,
    ...more,
  });

/**
 * Opens a lesson directly, without a request, so a refusal is thrown at once and not as a rejected
 * promise. It has no coach or court unless `more` names them, and so clashes with nothing.
 */
const open = (more: Partial<LessonDraft>) =>
  openLesson({
    course: courses.need(COURSE.beginners),
    storeId: STORE.chaoyang,
    places: 4,
    ...periodOn(20, [10, 11]),
    ...more,
  });

test('a list holds what its filters and its viewer allow', async () => {
  const yesterday = `date=${today(-1)}`;
  const tomorrow = `date=${today(1)}`;
  // Each row names one lesson that must be listed and one that must not, so neither an empty list
  // nor an ignored filter can pass. The last row has only a date: what is missing there is missing
  // because of the viewer.
  const cases: [Person, query: string, has: number, lacks: number][] = [
    [academic, `${yesterday}&status=3`, PLAN.completed, PLAN.running],
    [academic, `${yesterday}&isPrivate=1`, PLAN.running, PLAN.completed],
    [academic, `${tomorrow}&enrollmentFilter=risk`, PLAN.short, LESSON.open],
    [academic, `date=${today(2)}&enrollmentFilter=enrolled`, PLAN.awaited, PLAN.empty],
    [academic, `${tomorrow}&spaceId=${courtIdOf(STORE.chaoyang, 7)},0`, LESSON.lastPlace, LESSON.open],
    [advisor, `${tomorrow}&availableForTrial=1`, LESSON.open, LESSON.full],
    [advisor, `${tomorrow}&stadiumId=1,2`, LESSON.open, lessonIdOf(6, 1)],
    [coach, tomorrow, LESSON.open, LESSON.lastPlace],
  ];
  for (const [person, query, has, lacks] of cases) {
    const ids = (await as(person)<{ id: number }[]>(`GET /api/schedules?${query}`)).map(({ id }) => id);
    // The query is the failure message, to show which row failed.
    assert.deepEqual([ids.includes(has), ids.includes(lacks)], [true, false], query);
  }
  // A lesson the coach may not see is reported as nonexistent, not as forbidden.
  await assert.rejects(as(coach)(`GET /api/schedules/${LESSON.lastPlace}/enrollments`), /不存在/);
});

test('a lesson is not opened over another of its court or its coach, nor copied to only some days', async () => {
  const tomorrow = periodOn(1, [11, 12]);
  assert.throws(() => open({ ...tomorrow, courtIds: [courtIdOf(STORE.chaoyang, 6)] }), /场地冲突：6号场/);
  // Opened at the other store and without a court, so only the coach can be the reason.
  assert.throws(
    () => open({ ...tomorrow, storeId: STORE.haidian, coachIds: [staffOf(coach).id] }),
    /马骁.*成人网球入门班/,
  );

  const copy = (...days: number[]) =>
    desk(`POST /api/schedules/${LESSON.open}/copy`, { dates: days.map((day) => today(day)) });
  // Day 9 is free in both refused calls and comes first. If either had copied it before failing,
  // the next copy to day 9 would be refused as a repeat.
  await assert.rejects(copy(9, 3), /已有相同的计划/);
  await assert.rejects(copy(9, -1000), /过去的日期/);
  await copy(9, 10);
  const [made, ...others] = await as(academic)<Seat[]>(
    `GET /api/schedules?date=${today(9)}&courseId=${COURSE.beginners}`,
  );
  // The copy takes over court and coach but nobody's enrollment, and there is exactly one.
  assert.deepEqual([made?.spaceName, made?.coachName, made?.useCount, others], ['6号场', coach.name, 0, []]);
});

test('a card pays for its seats or for none, and has them back at a cancellation', async () => {
  const before = hoursLeft();
  // One seat costs the whole balance, so the card could pay for one of the two seats. The empty
  // list below shows that it was not used for just one.
  const dear = open({ unitsPerSeat: before });
  await assert.rejects(enroll(dear.id, { seatCount: 2 }), /余额不足/);
  await assert.rejects(enroll(dear.id, { cardId: CARD.rival }), /不能用于/);
  assert.deepEqual(await seatsOf(dear.id), []);

  assert.equal((await enroll(LESSON.open, { seatCount: 2 })).paid, true);
  await assert.rejects(enroll(LESSON.open), /已报名/);
  // Two seats of this lesson cost 3 units together, and the refused second enrollment took
  // nothing.
  assert.equal(hoursLeft(), before - 3);

  const { id } = await seatOf(LESSON.open, regularsFile);
  await desk(`POST /api/schedules/enrollments/${id}/cancel`, { reason: '膝盖不适' });
  const log = await as(academic)<{ staffName: string; remark: string }[]>(
    `GET /api/schedules/${LESSON.open}/logs`,
  );
  // The log runs oldest first, so the cancellation is its last line.
  assert.partialDeepStrictEqual(log.at(-1), { staffName: academic.name, remark: '膝盖不适' });
  // Refusing the second cancellation keeps the units from being returned twice.
  await assert.rejects(desk(`POST /api/schedules/enrollments/${id}/cancel`, {}), /已取消/);
  assert.equal(hoursLeft(), before);
  assert.match(newsOf(regular), /报名已由门店取消/);

  // The seat left over was paid online. It has to go through a refund, and until then it also
  // keeps the whole lesson from being cancelled.
  const [paidOnline] = await seatsOf(LESSON.open);
  await assert.rejects(
    desk(`POST /api/schedules/enrollments/${paidOnline?.id}/cancel`, {}),
    /已付款报名不可直接取消/,
  );
  await assert.rejects(desk(`POST /api/schedules/${LESSON.open}/cancel`, { remark: '下雨' }), /需先逐条取消/);
});

test('a lesson is called off once whoever paid in cash is being refunded, and finance hands the cash back', async () => {
  const { id } = open({ ...periodOn(1, [0, 1]) });
  await enroll(id, { payMethod: 'cash', allowWaitlist: false });
  const { orderId } = await seatOf(id, regularsFile);
  const cash = paymentTypeFor(BUSINESS.chenguang, 'cash').id;
  // Taken at the desk but not yet confirmed by finance, which is what stops the first payback
  // below.
  const payment = payOrder(orders.need(Number(orderId)), { method: 'desk', typeId: cash });
  const callOff = () => desk(`POST /api/schedules/${id}/cancel`, { remark: '教练生病' });
  // A paid seat without an open refund counts as staying.
  await assert.rejects(callOff(), /需先逐条取消/);

  // With the refund open the seat no longer counts as staying, so the lesson can go before the
  // money is returned.
  await desk(`POST /api/payments/${payment.id}/refund-request`, { reason: '教练生病' });
  await callOff();
  assert.match(newsOf(regular), /已取消：教练生病。已支付的费用将退回/);
  const refund = openRefundOf(orders.need(payment.orderId));
  // The request is already at finance, with no store review left to pass.
  assert.equal(refund?.stage, 'finance');
  const payBack = () =>
    as(finance)(`POST /api/finance/refunds/${refund?.id}/approve`, {
      method: 2,
      refundChannel: '现金',
      refundDate: today(),
    });
  // Cash that was never confirmed as received cannot be handed back.
  await assert.rejects(payBack(), /还没有确认到账/);
  confirmPayment(payment, { by: staffOf(finance).id });
  await payBack();
  assert.deepEqual(await seatsOf(id), []);
});

test('the last place goes to the desk or to a member, never to both', async () => {
  const { id } = open({ places: 1 });
  // Both requests are under way before either is answered. Either may win, hence the sorted
  // outcomes.
  const outcomes = await Promise.allSettled([
    enroll(id),
    connect(rival)('POST /v1/platform/schedule/book', { schedule_id: id }),
  ]);
  assert.deepEqual(outcomes.map(({ status }) => status).toSorted(), ['fulfilled', 'rejected']);
  assert.equal((await seatsOf(id)).length, 1);
});

test('a withdrawn transfer puts its unpaid taker back in the queue', async () => {
  const { id } = open({ places: 1, takesWaitlist: true, ...periodOn(21, [10, 11]) });
  // The card takes the only place, so the next booking can only wait.
  await enroll(id);
  await connect(rival)('POST /v1/platform/schedule/book', { schedule_id: id, is_alternate: true });
  const seller = `POST /api/schedules/enrollments/${(await seatOf(id, regularsFile)).id}`;
  const states = async () =>
    (await seatsOf(id)).map((seat) => [seat.status, seat.orderStatus, seat.transferPending]);

  // The one waiting is matched at once but has yet to pay.
  assert.deepEqual((await desk(`${seller}/transfer`, { latestCancelMinutes: 60 })).matched, { paid: false });
  // Rows are seat status, order status and pending transfer. Until the taker pays, both hold a
  // seat (status 1) although there is one place: the seller with a paid order (2), the taker with
  // an unpaid one (1).
  assert.deepEqual(await states(), [
    [1, 2, true],
    [1, 1, false],
  ]);
  await desk(`${seller}/transfer-cancel`, {});
  // The taker waits again with status 2, and the unpaid order is gone.
  assert.deepEqual(await states(), [
    [1, 2, false],
    [2, undefined, false],
  ]);
});

test('a roll call is taken whole or not at all, and names the child who came', async () => {
  await enroll(PLAN.empty);
  const parent = STUDENT.parent.id;
  // The parent's file has several trainees, so a roll call for this seat must say which of them
  // came.
  await enroll(PLAN.empty, { memberId: parent, payMethod: 'cash' });
  const items = (await seatsOf(PLAN.empty)).map(({ id }) => ({ enrollmentId: id, signStatus: 2 }));
  const call = (...sent: object[]) =>
    as(coach)(`POST /api/schedules/${PLAN.empty}/batch-sign`, { items: sent });

  // The first item alone would be valid. The count of 0 below proves that it was not stored when
  // the second one failed.
  await assert.rejects(call(...items), /多个学员/);
  await assert.rejects(call({ ...items[0], traineeId: 1 }), /学员不存在/);
  assert.equal((await desk(`GET /api/schedules/${PLAN.empty}`)).signCount, 0);
  // Takes the second trainee, so that a default to the first would show up in the name.
  const [, child] = await as(coach)<Seat[]>(
    `GET /api/schedules/${PLAN.empty}/enrollments/${items[1]?.enrollmentId}/trainees`,
  );
  await call({ ...items[1], traineeId: child?.id });
  assert.equal((await seatOf(PLAN.empty, parent)).traineeName, '程一航');

  // Whoever did not come after all need not pay.
  const cancel = () => desk(`POST /api/schedules/enrollments/${items[1]?.enrollmentId}/cancel`, {});
  // A seat called present cannot be cancelled. After status 3 it can, since the cash was never
  // paid.
  await assert.rejects(cancel(), /请先撤销点到/);
  await call({ ...items[1], signStatus: 3 });
  await cancel();
  // The lesson lies on a later day and cannot be completed yet.
  await assert.rejects(
    as(coach)(`POST /api/schedules/${PLAN.empty}/status`, { action: 'complete' }),
    /还没到上课日期/,
  );
});

test('heads are counted at the confirm time; after the limit only a manager lets somebody off', async () => {
  const terms = { confirmMinutes: 90, ...periodOn(22, [10, 11]) };
  // The two lessons differ only in the heads they need. With one member in each, the first falls
  // short and the second has enough.
  const short = open({ ...terms, minPlaces: 2 });
  const enough = open({ ...terms, minPlaces: 1 });
  const before = hoursLeft();
  await enroll(short.id);
  await enroll(enough.id);

  // One hour before the start, and so past the confirm time at 90 minutes.
  moveClock(short.startsAt - HOUR - now());
  const seat = `POST /api/schedules/enrollments/${(await seatOf(enough.id, regularsFile)).id}`;
  // Both lessons took a unit; the cancelled one has given its unit back, which leaves `before -
  // 1`.
  assert.deepEqual(
    [short.state, lessons.need(enough.id).state, hoursLeft()],
    ['cancelled', 'confirmed', before - 1],
  );
  assert.match(newsOf(regular), /人数不足/);

  // The desk is too late to cancel, but may file one request. The manager's approval then frees
  // the seat and returns the unit.
  await assert.rejects(desk(`${seat}/cancel`, {}), /时限/);
  const request = await desk(`${seat}/cancel-request`, { reason: '发烧' });
  await assert.rejects(desk(`${seat}/cancel-request`, { reason: '发烧' }), /已提交过/);
  await as(manager)(`POST /api/approvals/${request.id}/review`, { approve: true, remark: '同意' });
  assert.equal(hoursLeft(), before);

  await enroll(enough.id);
  // A manager can also cancel directly after the limit, without a request.
  await as(manager)(
    `POST /api/schedules/enrollments/${(await seatOf(enough.id, regularsFile)).id}/cancel`,
    {},
  );
  assert.equal(hoursLeft(), before);
});

test('whoever was called present owes until a day later, and gets back neither money nor hours', async () => {
  const lesson = open(periodOn(23, [10, 11]));
  const sign = async (signStatus: number) =>
    desk(`POST /api/schedules/enrollments/${(await seatOf(lesson.id, regularsFile)).id}/sign`, {
      signStatus,
    });
  // Ten minutes before the start, the seat is taken in cash and left unpaid.
  moveClock(lesson.startsAt - 10 * MINUTE - now());
  await enroll(lesson.id, { payMethod: 'cash', allowWaitlist: false });
  const order = orders.need(Number((await seatOf(lesson.id, regularsFile)).orderId));
  await sign(2);
  // A day later the order must still be open: being called present keeps the debt alive, and
  // neither the desk nor the member can cancel it.
  moveClock(DAY);
  const { id: seatId } = await seatOf(lesson.id, regularsFile);
  await assert.rejects(desk(`POST /api/schedules/enrollments/${seatId}/cancel`, {}), /请先撤销点到/);
  await assert.rejects(
    connect(regular)('POST /v1/platform/order/cancel', { order_id: order.id }),
    /已为你签到，订单不能取消/,
  );
  assert.equal((await seatOf(lesson.id, regularsFile)).orderStatus, 1);

  const { id } = payOrder(order, { method: 'wechat' });
  // With the sign status back at 1, the refund can be requested.
  await sign(1);
  await desk(`POST /api/payments/${id}/refund-request`, { reason: '临时有事' });
  assert.ok(openRefundOf(order));
  // Called present again while the refund is open. The review has to look at the roll call as it
  // stands then, not as it was at the request.
  await sign(2);
  const approve = () =>
    as(manager)(`POST /api/finance/refunds/${openRefundOf(order)?.id}/store-review`, { approve: true });
  await assert.rejects(approve(), /学员已签到，不能退款/);
  // With status 3 the same refund goes through.
  await sign(3);
  await approve();

  const late = open(periodOn(1, [10, 11]));
  await enroll(late.id);
  moveClock(late.startsAt - HOUR - now());
  const seat = `POST /api/schedules/enrollments/${(await seatOf(late.id, regularsFile)).id}`;
  // The same order of events for a card seat: the request is filed first, the member is then
  // called present, and the approval is refused, so the hours stay spent.
  const request = await desk(`${seat}/cancel-request`, { reason: '发烧' });
  await desk(`${seat}/sign`, { signStatus: 2 });
  await assert.rejects(
    as(manager)(`POST /api/approvals/${request.id}/review`, { approve: true, remark: '同意' }),
    /学员已签到，不能再取消/,
  );
});
