/*
 * Tests that payments, transfers and authorisation codes are each settled once, by confirmation,
 * expiry or exchange.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';

import { DAY, moveClock } from '../../core/clock.ts';
import { runDueWork } from '../../core/queue.ts';
import { confirmTicket, exchangeAuthCode, issueAuthCode, openPrepay, openTransfer } from './model.ts';

test('a payment is made once', () => {
  const onPaid = mock.fn();
  const { prepayid } = openPrepay({ description: '场地预订', cents: 8000, onPaid });
  confirmTicket(prepayid);
  assert.throws(() => confirmTicket(prepayid), /已完成或已过期/);
  assert.equal(onPaid.mock.callCount(), 1);
});

test('a transfer that nobody confirms goes back after a day', () => {
  const onReceived = mock.fn();
  const onExpired = mock.fn();
  const transfer = openTransfer({ cents: 100, onReceived, onExpired });
  // The expiry was queued for one day on; `runDueWork` carries it out, deleting the ticket and
  // calling `onExpired`.
  moveClock(DAY);
  runDueWork();
  // The ticket is gone, so this throws before `onReceived` could be called.
  assert.throws(() => confirmTicket(transfer.package_info));
  assert.deepEqual([onReceived.mock.callCount(), onExpired.mock.callCount()], [0, 1]);
});

test('an authorisation code serves once', () => {
  const code = issueAuthCode('o-lin');
  assert.equal(exchangeAuthCode(code), 'o-lin');
  // The first exchange deleted the code.
  assert.throws(() => exchangeAuthCode(code), /已失效/);
});
