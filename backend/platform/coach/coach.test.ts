/*
 * Checks how booked hours become lessons and how a late refund runs its course. The first test
 * books through the API and reads the orders back; the second calls the booking and the ledger
 * directly and moves the clock, since the outcome depends on the time left before the lesson.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { HOUR, MINUTE, momentOf, moveClock, now, today } from '../../core/clock.ts';
import { payOrder, refundOrder } from '../../core/ledger.ts';
import { runDueWork } from '../../core/queue.ts';
import { connect } from '../../testing/connect.ts';
import { coaches } from './records.ts';
import { bookCoach } from './slots.ts';

interface Detail {
  date: string;
  actual_amount: number;
  detail: { start_time: string; end_time: string };
}

test('hours with a gap between them become separate lessons, each with its own order and time', async () => {
  const call = connect(PEOPLE.rival);
  // A slot's id is its starting moment counted in whole hours, so it can be worked out here
  // without asking for the slots.
  const slot = (daysAhead: number, hour: number) => momentOf(today(daysAhead), hour * 60) / HOUR;
  // Out of order on purpose for the check: 9 and 10 o'clock on the same day must still join, while
  // 15 o'clock and the other day stay apart.
  const slotIds = [slot(6, 9), slot(5, 15), slot(5, 10), slot(5, 9)];
  await call('POST /v1/platform/tennis_coach/book', { coach_id: 1, slot_ids: slotIds });

  const { list } = await call<{ list: { platform_order_id: number }[] }>(
    'GET /v1/platform/order/list?status=1&order_type=schedule',
  );
  const booked = await Promise.all(
    list.map((order) => call<Detail>(`GET /v1/platform/order/${order.platform_order_id}`)),
  );
  // Four hours make three orders. The joined one runs from 9 to 11 and costs 2 * 38,000 = 76,000.
  assert.deepEqual(
    booked.map(({ date, actual_amount, detail }) => [
      date,
      detail.start_time,
      detail.end_time,
      actual_amount,
    ]),
    [
      [today(6), '09:00', '10:00', 38_000],
      [today(5), '15:00', '16:00', 38_000],
      [today(5), '09:00', '11:00', 76_000],
    ],
  );
});

test('the coach is asked about an hour that is given up late, and agrees', () => {
  const [order] = bookCoach(coaches.need(1), PEOPLE.rival.id, [momentOf(today(1), 9 * 60) / HOUR]);
  // Also tells the type checker that the order and its period exist, as the lines below use both.
  assert.ok(order?.period);
  moveClock(MINUTE);
  payOrder(order, { method: 'wechat' });
  // Moves on to one minute before the lesson starts, so the refund is asked for late and has to
  // wait at stage 'store'.
  moveClock(order.period.startsAt - now() - MINUTE);
  const refund = refundOrder(order, '');
  assert.equal(refund.stage, 'store');
  moveClock(5 * MINUTE);
  // Moving the clock is not enough; the work that has fallen due must be run before the refund can
  // reach 'done'.
  runDueWork();
  assert.equal(refund.stage, 'done');
});
