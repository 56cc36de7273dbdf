/*
 * Checks the seeded past by the records and figures that it leaves behind. The tests share one set
 * of stores and one clock, and they run in the order in which they stand. The last one moves the
 * clock on by a day and works off the queue, so a test that needs the seeded today has to stand
 * before it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS } from '../core/cast.ts';
import { DAY, moveClock, now, today } from '../core/clock.ts';
import { awaitsReview, isOpen, ordersOfMember, paymentOf, refundsOf } from '../core/ledger.ts';
import { runDueWork } from '../core/queue.ts';
import { stores, storesOf } from '../core/stores.ts';
import { totalOf } from '../core/sums.ts';
import { cardsOfMember } from '../platform/cards/records.ts';
import { balanceOf, valueLeftOf } from '../platform/cards/standing.ts';
import { lessons } from '../platform/course/records.ts';
import { enrolledIn } from '../platform/signup/places.ts';
import { dayOfSession } from '../platform/signup/records.ts';
import '../testing/connect.ts';
import { receipts } from '../work/reports/figures.ts';
import { TRADE } from './clubs.ts';
import { customersOf } from './customers.ts';

test('the past is settled: nothing of it waits, lies ahead or is overdrawn', () => {
  const customers = [...TRADE.keys()].flatMap((id) => customersOf(stores.need(id)).all);
  assert.ok(customers.length > 100);
  for (const { memberId, name } of customers.map(({ file }) => file)) {
    for (const order of ordersOfMember(memberId)) {
      const payment = paymentOf(order);
      // Without a payment, only the first and the last of these can hold an order back.
      const waits =
        order.state === 'unpaid' || (payment && awaitsReview(payment)) || refundsOf(order).some(isOpen);
      // An order with no payment time is dated by its creation instead.
      assert.ok(!waits && (payment?.paidAt ?? order.createdAt) <= now(), `${name}: ${order.title}`);
    }
    for (const card of cardsOfMember(memberId)) {
      assert.ok(balanceOf(card) >= 0 && valueLeftOf(card) >= 0, name);
    }
  }
});

test('at any hour every store has receipts today, and this year has two large customers', () => {
  for (const id of TRADE.keys()) {
    assert.ok(totalOf(receipts({ storeIds: [id], from: today(), to: today() })) > 0, `store ${id}`);
  }

  const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
  const thisYear = receipts({ storeIds, from: `${today().slice(0, 4)}-01-01`, to: today() });
  const spent = [...Map.groupBy(thisYear, ({ order }) => order.memberId).values()].map(totalOf);
  // The sums are in cents, so each of the two has spent more than 100,000 whole units since 1
  // January.
  assert.ok(spent.filter((cents) => cents > 10_000_000).length >= 2);
});

test('a day later its lessons are over, with every student called', () => {
  // Picked before the clock moves, because today() names the next day afterwards.
  const todays = lessons.where((lesson) => dayOfSession(lesson) === today() && lesson.state === 'open');
  moveClock(DAY);
  runDueWork();
  // With an empty list the loop below would pass without checking anything.
  assert.ok(todays.length > 5);
  for (const lesson of todays) {
    assert.equal(lesson.state, 'completed', lesson.name);
    assert.ok(enrolledIn(lesson).every(({ rollCall }) => rollCall));
  }
});
