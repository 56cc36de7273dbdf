import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from './cast.ts';
import { HOUR, MINUTE, moveClock, now } from './clock.ts';
import * as ledger from './ledger.ts';
import { runDueWork } from './queue.ts';
import { seedCore } from './seed.ts';

seedCore();

const lessons = ledger.defineOrderKind<string[]>('lesson', {
  refundStage: ledger.refundStageByStart,
  onPaid: (order) => order.detail.push('paid'),
  onCancelled: (order, why) => order.detail.push(why),
  onRefunded: (order) => order.detail.push('refunded'),
});

function place(hoursAhead = 48) {
  const startsAt = now() + hoursAhead * HOUR;
  const period = { startsAt, endsAt: startsAt + HOUR };
  return lessons.place({
    memberId: PEOPLE.regular.id,
    storeId: STORE.chaoyang,
    title: '课',
    amount: 8000,
    period,
    detail: [],
  });
}

const BY_CARD: ledger.Tender = { method: 'card', card: { cardId: 1, itemType: 2, worth: 8000 } };

test('an order is paid once, less its coupon', () => {
  const order = place();
  order.coupon = { id: 1, name: '券', worth: 500 };
  assert.equal(ledger.payOrder(order, { method: 'wechat' }).cash, 7500);
  assert.throws(() => ledger.payOrder(order, BY_CARD), /请勿重复支付/);
  assert.deepEqual(order.detail, ['paid']);
});

test('an unpaid order runs out once and can no longer be paid', () => {
  const order = place();
  moveClock(ledger.PAY_WINDOW);
  runDueWork();
  runDueWork();
  assert.deepEqual(order.detail, ['timed-out']);
  assert.throws(() => ledger.payOrder(order, BY_CARD), /已关闭/);
});

test('how a refund begins depends on the time left and on how the order was paid', () => {
  const cases: [number, ledger.Tender, string][] = [
    [48, BY_CARD, 'done'],
    [48, { method: 'wechat' }, 'processing'],
    [23, BY_CARD, 'review'],
  ];
  for (const [hoursAhead, tender, stage] of cases) {
    const order = place(hoursAhead);
    ledger.payOrder(order, tender);
    assert.equal(ledger.refundOrder(order, '').stage, stage);
    assert.throws(() => ledger.refundOrder(order, ''));
    moveClock(5 * MINUTE);
    runDueWork();
    assert.equal(order.state, stage === 'review' ? 'paid' : 'refunded');
  }
  const begun = place(-1);
  ledger.payOrder(begun, BY_CARD);
  assert.throws(() => ledger.refundOrder(begun, ''), /取消时间/);
});

test('a refused refund leaves the order paid and may be asked for again', () => {
  const order = place(2);
  ledger.payOrder(order, BY_CARD);
  ledger.reviewRefund(ledger.refundOrder(order, ''), false);
  assert.equal(order.state, 'paid');
  ledger.reviewRefund(ledger.refundOrder(order, ''), true);
  assert.deepEqual(order.detail, ['paid', 'refunded']);
});
