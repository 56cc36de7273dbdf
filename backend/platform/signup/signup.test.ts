/*
 * Plays sign-ups through from the first call to payment, lapse, resale or refund. Most steps go
 * through the routes as a given person, and the rest call the signup and ledger functions directly
 * where staff or the store act. Time passes only through `moveClock`, which lets unpaid orders run
 * out and cut-offs go by. The tests work on seeded lessons and adjust a lesson or add new sessions
 * where a case needs exact numbers.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { CARD } from '../cards/cast.ts';
import { payByCard } from '../cards/paying.ts';
import { heldCards } from '../cards/records.ts';
import { balanceOf } from '../cards/standing.ts';
import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { HOUR, MINUTE, moveClock, now } from '../../core/clock.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { staffOf } from '../../core/staff.ts';
import {
  confirmPayment,
  failRefund,
  orders,
  paymentTypeFor,
  payOrder,
  refundOrder,
  refundsOf,
  reviewAtStore,
  reviewInFinance,
} from '../../core/ledger.ts';
import { COURSE, LESSON, LESSON_ORDER, lessonIdOf } from '../course/cast.ts';
import { lessons } from '../course/records.ts';
import { STORE_PLAY } from '../groupplay/cast.ts';
import { storePlays } from '../groupplay/storePlays.ts';
import { connect } from '../../testing/connect.ts';
import { enrolledIn, enrollmentOf, queueOf } from './places.ts';
import { orderOf, type Session } from './records.ts';
import { crowdFills, periodOn } from './seeding.ts';
import { callOff } from './sessions.ts';
import { callRoll, cancelEnrollment, signUp } from './signups.ts';

const { regular, rival, newcomer } = PEOPLE;

async function book(person: Person, lessonId: number, more = {}) {
  const reply = await connect(person)<{ order?: { platform_order_id: number } }>(
    'POST /v1/platform/schedule/book',
    {
      stadium_id: STORE.chaoyang,
      schedule_id: lessonId,
      ...more,
    },
  );
  // A member who was put on the waitlist has no order yet and gets 0.
  return reply.order?.platform_order_id ?? 0;
}

/**
 * `more` comes last, so a test can replace the cut-off of 60 minutes before the start.
 */
const wait = (person: Person, lessonId: number, more = {}) =>
  book(person, lessonId, { is_alternate: true, latest_cancel_time: 60, ...more });

const placesOf = async (lessonId: number) => {
  const lesson = await connect()(`GET /v1/platform/schedule/${lessonId}`);
  return `${lesson.use_count}/${lesson.total_count}`;
};

/**
 * Answers undefined for somebody who still waits as well as for somebody with no current
 * enrollment, since neither has an order to look at.
 */
function stateOf(person: Person, lessonId: number) {
  const enrollment = enrollmentOf(lessons.need(lessonId), person.id);
  return enrollment && orderOf(enrollment)?.state;
}

/**
 * Refunding the order in full releases its enrollment, and `release` serves the queue. The next
 * waiter has therefore been served when this returns.
 */
function somebodyLeaves(lessonId: number) {
  const [order] = enrolledIn(lessons.need(lessonId)).map(orderOf);
  assert.ok(order);
  refundOrder(order, '', 'done');
}

test('the last place is sold once, and is free again when its order runs out', async () => {
  const orderId = await book(rival, LESSON.lastPlace);
  // While the order is unpaid, `signUp` hands back the held enrollment, so the second call gets
  // the same order and takes no second seat.
  assert.equal(await book(rival, LESSON.lastPlace), orderId);
  await assert.rejects(book(newcomer, LESSON.lastPlace), /名额已满/);
  assert.equal(await placesOf(LESSON.lastPlace), '8/8');

  // The unpaid order has lapsed by then, and its cancellation releases the seat.
  moveClock(11 * MINUTE);
  assert.equal(await placesOf(LESSON.lastPlace), '7/8');

  // An order of 0 is paid at once. The repeated booking thus meets a paid enrollment and is
  // refused, where an unpaid one would have been returned.
  await book(newcomer, LESSON.free);
  assert.equal(stateOf(newcomer, LESSON.free), 'paid');
  await assert.rejects(book(newcomer, LESSON.free), /已报名/);
});

test('a waitlist refuses what it could never serve', async () => {
  // In turn: a full lesson that takes no waiters, a cut-off 48 hours before a lesson that starts
  // sooner than that, a card that cannot pay for this member, a lesson looked up at another store,
  // and one that was over four days ago.
  const cases: [lessonId: number, more: object, refusal: RegExp][] = [
    [LESSON.full, {}, /名额已满/],
    [LESSON.waitlist, { latest_cancel_time: 48 * 60 }, /截止时间已过/],
    [LESSON.waitlist, { card_id: CARD.lessons }, /会员卡/],
    [LESSON.waitlist, { stadium_id: STORE.haidian }, /不存在/],
    [lessonIdOf(COURSE.improvers, -4), {}, /已结束/],
  ];
  for (const [lessonId, more, refusal] of cases) await assert.rejects(wait(rival, lessonId, more), refusal);
});

test('freed places go down the queue: a card is charged, anybody else has to pay in time', async () => {
  const hoursLeft = () => balanceOf(heldCards.need(CARD.lessons));
  const before = hoursLeft();
  assert.equal(await wait(rival, LESSON.waitlist), 0);
  await wait(regular, LESSON.waitlist, { card_id: CARD.lessons });
  await assert.rejects(wait(rival, LESSON.waitlist), /已在.*候补队列/);

  // The rival is first in line but named no card, so they get an order to pay. The regular still
  // waits, which is why the card's balance has not moved.
  somebodyLeaves(LESSON.waitlist);
  assert.equal(stateOf(rival, LESSON.waitlist), 'unpaid');
  assert.equal(hoursLeft(), before);
  assert.match(
    noticesOf(rival.id, 'system').find(({ pinned }) => !pinned)?.content ?? '',
    /已为你留出名额.*支付/,
  );

  // One minute past the 15 that a served waiter has to pay. The seat goes on to the regular, whose
  // card is charged 1.5 for it without any further call.
  moveClock(16 * MINUTE);
  assert.equal(await placesOf(LESSON.waitlist), '4/4');
  assert.equal(stateOf(regular, LESSON.waitlist), 'paid');
  assert.equal(hoursLeft(), before - 1.5);
});

test('a place on offer stays with its seller until a buyer has paid', async () => {
  const orderId = LESSON_ORDER.resellable;
  const offer = (person: Person) =>
    connect(person)('POST /v1/platform/alternate_cancel/add', { order_id: orderId });
  const seen = () =>
    connect(regular)<{ status: number; transfer?: { alternate_id: number; matched: boolean } }>(
      `GET /v1/platform/order/${orderId}`,
    );
  // Each offer is a new record, so its id is read afresh from the seller's order. Only the person
  // who withdraws varies.
  const withdraw = async (person: Person) =>
    connect(person)('POST /v1/platform/alternate/cancel', {
      alternate_id: (await seen()).transfer?.alternate_id,
    });

  await assert.rejects(offer(rival), /该预约不存在/);
  await offer(regular);
  await assert.rejects(withdraw(rival), /不存在/);
  await withdraw(regular);
  await assert.rejects(book(rival, LESSON.resale), /名额已满/);

  await offer(regular);
  await assert.rejects(offer(regular), /已在代卖中/);
  await assert.rejects(
    connect(regular)('POST /v1/platform/order/cancel', { order_id: orderId }),
    /先取消代卖/,
  );
  // Until the buyer pays, buyer and seller are both enrolled, yet they share one seat: the count
  // stays at 4/4 and nobody else can buy it.
  await book(rival, LESSON.resale);
  await assert.rejects(withdraw(regular), /已有人接手/);
  await assert.rejects(book(newcomer, LESSON.resale), /名额已满/);
  assert.equal(await placesOf(LESSON.resale), '4/4');

  // The rival's order lapses, but the offer outlives it and is open to another buyer.
  moveClock(11 * MINUTE);
  assert.equal((await seen()).transfer?.matched, false);
  // Payment runs `completeResale`, which releases the seller and refunds their order.
  payOrder(orders.need(await book(newcomer, LESSON.resale)), { method: 'wechat' });
  assert.equal((await seen()).status, 4);
  assert.equal(await placesOf(LESSON.resale), '4/4');
});

test('staff seat a party without an order; its seats go down the queue, past whoever turns theirs down', async () => {
  const lesson = lessons.need(lessonIdOf(COURSE.taster, 3));
  const staffId = staffOf(PEOPLE.academic).id;
  // Exactly two seats are left, so a party of 3 fails and one of 2 fits. The price keeps served
  // waiters at 'unpaid', because a free order would be paid at once.
  lessons.update(lesson, { places: enrolledIn(lesson).length + 2, price: 100, takesWaitlist: true });
  const party = { memberId: PEOPLE.owner.id, staffId, order: null };
  assert.throws(() => signUp(lesson, { ...party, seats: 3 }), /名额已满/);
  const seated = signUp(lesson, { ...party, seats: 2 });

  for (const person of [rival, newcomer, regular]) await wait(person, lesson.id);
  const [first, , third] = queueOf(lesson);
  assert.ok(first && third);
  assert.throws(() => callRoll(first, 'present', staffId), /不能点名/);
  // Both seats come free together, and `serveQueue` calls itself until no seat is left: the first
  // two waiters are served, the third is not.
  cancelEnrollment(seated, { staffId });
  const states = () => [rival, newcomer, regular].map((person) => stateOf(person, lesson.id));
  assert.deepEqual(states(), ['unpaid', 'unpaid', undefined]);

  const turnDown = (person: Person, id: number) =>
    connect(person)('POST /v1/platform/alternate/cancel', { alternate_id: id });
  await assert.rejects(turnDown(newcomer, first.id), /不存在/);
  await turnDown(rival, first.id);
  assert.deepEqual(states(), [undefined, 'unpaid', 'unpaid']);
  // `stateOf` no longer finds the cancelled enrollment, so its order is looked up directly.
  assert.equal(orderOf(first)?.state, 'cancelled');
  // Once called present, the regular can no longer turn the place down, though their order is
  // still unpaid.
  callRoll(third, 'present', staffId);
  await assert.rejects(turnDown(regular, third.id), /已结束/);
});

test("a card pays the lesson's own units for every seat", () => {
  const lesson = lessons.need(lessonIdOf(COURSE.beginners, 3));
  // Two seats at 0.5 units take 1 unit off the card, while the order's amount is still twice the
  // price.
  lessons.update(lesson, { places: 20, unitsPerSeat: 0.5 });
  const order = orderOf(signUp(lesson, { memberId: regular.id, seats: 2 }));
  assert.ok(order);
  assert.deepEqual([order.amount, payByCard(order, CARD.lessons).card?.worth], [2 * lesson.price, 1]);
});

test('nobody is served after their cut-off', async () => {
  const lesson = lessons.need(lessonIdOf(COURSE.improvers, 2));
  crowdFills(lesson, 0);
  await wait(rival, lesson.id, { latest_cancel_time: 12 * 60 });
  await wait(newcomer, lesson.id);

  // Two hours before the start, the rival's cut-off of 12 hours has passed and the newcomer's of
  // one hour has not. The seat skips the rival, who joined first.
  moveClock(lesson.startsAt - 2 * HOUR - now());
  somebodyLeaves(lesson.id);
  assert.deepEqual([stateOf(rival, lesson.id), stateOf(newcomer, lesson.id)], [undefined, 'unpaid']);
});

test('a roll call for everybody takes back no refund; that of a lesson waits until the roll is put right', () => {
  const YES = { approved: true, by: staffOf(PEOPLE.manager).id, speaksForStore: true };
  const NO = { ...YES, approved: false };
  const typeId = paymentTypeFor(BUSINESS.chenguang, 'cash').id;
  const begin = (session: Session) => {
    const order = orderOf(signUp(session, { memberId: rival.id })) ?? assert.fail();
    confirmPayment(payOrder(order, { method: 'desk', typeId }), YES);
    // Looked up when a step runs, because a case may ask for a refund twice and the latest request
    // is the one to review.
    const asked = () => refundsOf(order).at(-1) ?? assert.fail();
    const callAll = (answer: 'present' | null) => enrolledIn(session).forEach((one) => callRoll(one, answer));
    return {
      ask: () => refundOrder(order, '来不了', 'store'),
      'all came': () => callAll('present'),
      'put right': () => callAll(null),
      'store yes': () => reviewAtStore(asked(), YES),
      'store no': () => reviewAtStore(asked(), NO),
      'finance yes': () => reviewInFinance(asked(), YES),
      'payout fails': () => failRefund(asked(), '账户异常'),
      'called off': () => callOff(session, '已取消', { remark: '下雨' }),
    };
  };
  type Step = keyof ReturnType<typeof begin>;

  // Approval is refused when the member was called present at or after the moment the latest
  // refund was asked for. Asking again after the call, taking the answer back or calling the
  // session off each lifts that.
  const cases: [before: Step[], last: Step, isRefused: boolean][] = [
    [['ask', 'all came'], 'store yes', true],
    [['ask', 'store yes', 'all came'], 'finance yes', true],
    [['ask', 'store yes', 'finance yes', 'payout fails', 'all came'], 'finance yes', true],
    [['ask', 'all came', 'store no'], 'finance yes', true],
    [['ask', 'all came', 'store no', 'ask', 'store yes'], 'finance yes', false],
    [['ask', 'all came', 'put right', 'store yes'], 'finance yes', false],
    [['ask', 'store yes', 'all came', 'called off'], 'finance yes', false],
    [['all came', 'ask', 'store yes'], 'finance yes', false],
  ];
  // The undefined `id` overrides the copied one, so every case gets a session of its own.
  const fresh = { id: undefined, ...periodOn(6, [10, 12]) };
  for (const [before, last, isRefused] of cases) {
    for (const session of [
      lessons.add({ ...lessons.need(LESSON.open), ...fresh }),
      storePlays.add({ ...storePlays.need(STORE_PLAY.open), ...fresh }),
    ]) {
      const steps = begin(session);
      for (const step of before) {
        // Steps need different times: a call at the same instant as the request counts as coming
        // after it, which would turn 'all came' followed by 'ask' into a refusal.
        moveClock(MINUTE);
        steps[step]();
      }
      const name = `${session.kind}: ${before.join()}`;
      // Plays run through the same steps but must never be refused, since `checkStayedAway` looks
      // at lessons alone.
      if (isRefused && session.kind === 'schedule') assert.throws(steps[last], /请先更正点到/, name);
      else assert.doesNotThrow(steps[last], name);
    }
  }
});
