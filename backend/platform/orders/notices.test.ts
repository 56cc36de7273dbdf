/*
 * Checks that a member hears of unpaid orders that staff placed for them, and that a batch yields
 * one notice. Four orders are placed, the clock is moved on, and one link is expected.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, moveClock, today } from '../../core/clock.ts';
import { newBatchId, payOrder } from '../../core/ledger.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { staffOf } from '../../core/staff.ts';
import { connect } from '../../testing/connect.ts';
import { placeCourtOrder } from '../booking/booking.ts';
import { freeSlots } from '../booking/cells.ts';

const { newcomer, academic } = PEOPLE;

test('a member is told of what the desk booked and did not collect, once for a batch', async () => {
  const createdBy = staffOf(academic).id;
  const book = (daysAhead: number, terms: object) => {
    const day = today(daysAhead);
    const cells = freeSlots(STORE.chaoyang, day).slice(0, 1);
    return placeCourtOrder({ memberId: newcomer.id, storeId: STORE.chaoyang, day, cells, ...terms });
  };
  // Placed without `createdBy`, so it counts as the member's own and gives no notice.
  book(1, {});
  // Paid before the desk's three minutes are over, so nothing is left to tell.
  payOrder(book(2, { createdBy }), { method: 'wechat' });
  const batch = { createdBy, batchId: newBatchId() };
  const first = book(3, batch);
  book(5, batch);

  // Five minutes exceed the three that `onPlaced` waits.
  moveClock(5 * MINUTE);
  await connect(newcomer)('GET /v1/platform/order/upcoming');
  const told = noticesOf(newcomer.id, 'system').filter(({ title }) => title === '门店为你下了订单');
  assert.deepEqual(
    told.map(({ link }) => link),
    [`/orders/${first.id}`],
  );
});
