import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../cast.ts';
import { HOUR, MINUTE, moveClock, now } from '../clock.ts';
import * as ledger from '../ledger.ts';
import { runDueWork } from '../queue.ts';
import { refuse } from '../refusal.ts';
import { seedCore } from '../seed.ts';

seedCore();

/** An order's detail is the list of what its subject was told. */
const lessons = ledger.defineOrderKind<string[]>('lesson', {
  line: 'edu',
  refundStage: ledger.refundStageByStart,
  beforePay: (order) => order.remark && refuse(order.remark),
  onPaid: (order) => order.detail.push('paid'),
  onConfirmed: (order) => order.detail.push('confirmed'),
  onCancelled: (order, why) => order.detail.push(why),
  onRefunded: (order, refund) => order.detail.push(`refunded ${refund.amount}`),
});

function place(hoursAhead = 48, changes: Partial<ledger.OrderDraft<string[]>> = {}) {
  const startsAt = now() + hoursAhead * HOUR;
  const period = { startsAt, endsAt: startsAt + HOUR };
  const draft = { memberId: PEOPLE.regular.id, storeId: STORE.chaoyang, title: '课', amount: 8000, period };
  return lessons.place({ ...draft, detail: [], ...changes });
}

function pass(ms: number) {
  moveClock(ms);
  runDueWork();
}

const atDesk = (channel: ledger.Channel, businessId: number = BUSINESS.chenguang) =>
  ({ method: 'desk', typeId: ledger.paymentTypeFor(businessId, channel).id }) as const;

const IN_APP: ledger.Tender = { method: 'wechat' };
const BY_CARD: ledger.Tender = { method: 'card', card: { cardId: 1, itemType: 2, worth: 8000, value: 7600 } };
const YES = { approved: true, by: 501 };
const NO = { approved: false, by: 501 };

test('an order is paid once, less its coupon or discount, by one of its attempts', () => {
  const order = place();
  ledger.setDiscount(order, 1000);
  const atOldPrice = ledger.openPayment(order, atDesk('alipay_isv'));
  ledger.setCoupon(order, { id: 1, name: '券', worth: 500 });
  assert.throws(() => ledger.completePayment(atOldPrice), /金额已变化/);

  ledger.openPayment(order, atDesk('alipay_isv'));
  const { cash, fee } = ledger.payOrder(order, IN_APP);
  assert.deepEqual([cash, fee, order.discount], [7500, 45, 0]);
  assert.throws(() => ledger.payOrder(order, BY_CARD), /请勿重复支付/);
  assert.deepEqual(
    ledger.attemptsOf(order).map(({ state }) => state),
    ['closed', 'closed', 'paid'],
  );
  assert.equal(ledger.paymentOf(order)?.channel, 'wechat');
  assert.deepEqual(order.detail, ['paid', 'confirmed']);
});

test('an unpaid order runs out once, at its latest deadline, and can no longer be paid', () => {
  const order = place();
  const held = place();
  ledger.setPayDeadline(held, now() + HOUR, { paysAtStore: true });
  pass(ledger.PAY_WINDOW);
  assert.deepEqual([order.detail, held.detail], [['timed-out'], []]);
  pass(HOUR);
  assert.deepEqual([order.detail, held.detail], [['timed-out'], ['timed-out']]);
  assert.throws(() => ledger.payOrder(order, BY_CARD), /已关闭/);
});

test("money goes to the store's company, or to one of the same business that the channel lets staff name", () => {
  const sellerOf = (storeId: number) => ledger.sellerOfStore(storeId).id;
  const own = sellerOf(STORE.chaoyang);
  const sister = sellerOf(STORE.haidian);
  const foreign = sellerOf(STORE.fengtai);
  const cases: [ledger.Tender, number | RegExp][] = [
    [IN_APP, own],
    [{ ...atDesk('cash'), sellerId: sister }, sister],
    [{ ...atDesk('meituan'), sellerId: sister }, own],
    [{ ...atDesk('cash'), sellerId: foreign }, /收款主体不存在/],
    [atDesk('cash', BUSINESS.feiyu), /收款方式不存在/],
    [{ method: 'free' }, /请选择收款方式/],
  ];
  for (const [tender, expected] of cases) {
    const pay = () => ledger.payOrder(place(), tender).sellerId;
    if (expected instanceof RegExp) assert.throws(pay, expected);
    else assert.equal(pay(), expected);
  }
  const amongMembers = place(48, { line: null });
  assert.deepEqual([ledger.payOrder(amongMembers, IN_APP).sellerId, amongMembers.businessId], [null, 0]);
});

test('an offline payment holds at once, and is then confirmed with corrections or rejected with its order', () => {
  const found = place();
  const missing = place();
  const payment = ledger.payOrder(found, atDesk('cash'));
  assert.deepEqual([found.state, found.detail], ['paid', ['paid']]);
  assert.throws(() => ledger.confirmPayment(payment, YES, atDesk('wechat')), /线下收款方式/);
  ledger.confirmPayment(payment, YES, { cash: 6000, typeId: atDesk('pos').typeId });
  assert.deepEqual([payment.cash, payment.fee, payment.channel], [6000, 30, 'pos']);
  assert.throws(() => ledger.rejectPayment(payment, NO), /已处理/);
  assert.deepEqual(found.detail, ['paid', 'confirmed']);

  const claimed = ledger.payOrder(missing, atDesk('bank'));
  const refund = ledger.refundOrder(missing, '');
  assert.throws(() => ledger.rejectPayment(claimed, NO), /已有退款/);
  ledger.withdrawRefund(refund);
  ledger.rejectPayment(claimed, NO);
  assert.deepEqual([missing.state, ledger.paymentOf(missing)], ['cancelled', undefined]);
  assert.deepEqual(missing.detail, ['paid', 'rejected']);
});

test('a batch is paid as a whole or not at all', () => {
  const batchId = ledger.newBatchId();
  const batch = [
    place(48, { batchId }),
    place(48, { batchId }),
    place(48, { batchId, remark: '不能付' }),
  ] as const;
  assert.throws(() => ledger.payBatch(batch[0], atDesk('cash')), /不能付/);
  ledger.cancelOrder(batch[2]);
  assert.throws(() => ledger.payBatch(batch[0], atDesk('wechat')), /不能合并/);
  ledger.payBatch(batch[0], atDesk('cash'));
  assert.deepEqual(
    batch.map(({ detail }) => detail),
    [['paid'], ['paid'], ['cancelled']],
  );
});

test('how a refund begins depends on the time left and on how the order was paid', () => {
  const cases: [ledger.Order, ledger.Tender, ledger.RefundStage][] = [
    [place(48), BY_CARD, 'done'],
    [place(48), IN_APP, 'processing'],
    [place(48), atDesk('cash'), 'finance'],
    [place(ledger.FREE_CANCEL_HOURS - 1), BY_CARD, 'store'],
    [place(ledger.FREE_CANCEL_HOURS - 1, { amount: 0 }), { method: 'free' }, 'done'],
  ];
  for (const [order, tender, stage] of cases) {
    ledger.payOrder(order, tender);
    assert.equal(ledger.refundOrder(order, '').stage, stage);
    assert.throws(() => ledger.refundOrder(order, ''));
  }
  pass(5 * MINUTE);
  assert.deepEqual(
    cases.map(([order]) => order.state),
    ['refunded', 'refunded', 'paid', 'paid', 'refunded'],
  );

  const begun = place(-1);
  ledger.payOrder(begun, BY_CARD);
  assert.throws(() => ledger.refundOrder(begun, ''), /取消时间/);
});

test('a refund passes the store, finance and the payout in this order', () => {
  const steps = {
    'store yes': (refund) => ledger.reviewAtStore(refund, YES),
    'store no': (refund) => ledger.reviewAtStore(refund, NO),
    'finance yes': (refund) => ledger.reviewInFinance(refund, YES),
    'finance no': (refund) => ledger.reviewInFinance(refund, NO),
    'by hand': (refund) => ledger.reviewInFinance(refund, YES, { via: 'offline', channel: '现金', day: '' }),
    transfer: ledger.transferRefund,
    fail: (refund) => ledger.failRefund(refund, '账户异常'),
    withdraw: ledger.withdrawRefund,
    wait: () => pass(5 * MINUTE),
    'ask anew': (refund) => ledger.refundOrder(ledger.orders.need(refund.orderId), '', 'done'),
  } satisfies Record<string, (refund: ledger.Refund) => unknown>;

  const cases: [(keyof typeof steps)[], ledger.Refund['stage'] | RegExp, ledger.RefundTerms?][] = [
    [['store yes', 'wait'], 'finance'],
    [['store yes', 'finance yes'], 'processing'],
    [['store yes', 'finance yes', 'wait'], 'done'],
    [['store yes', 'by hand'], 'done'],
    [['store yes', 'finance yes'], 'done', { kind: 'none' }],
    [['store yes', 'finance no'], 'refused'],
    [['store yes', 'withdraw'], 'withdrawn'],
    [['store yes', 'finance yes', 'fail', 'wait'], 'failed'],
    [['store yes', 'finance yes', 'fail', 'finance yes', 'wait'], 'done'],
    [['store yes', 'transfer'], 'done', { path: 'bank' }],
    [['store yes', 'by hand'], /网页后台/, { path: 'bank' }],
    [['finance yes'], /门店审核/],
    [['store no', 'finance yes'], /已处理/],
    [['store yes', 'finance yes', 'withdraw'], /已处理/],
    [['store yes', 'finance yes', 'fail', 'withdraw'], 'withdrawn'],
    [['store yes', 'finance yes', 'fail', 'ask anew'], /勿重复申请/],
    [['store yes', 'finance no', 'ask anew', 'finance yes'], /不能退款/],
  ];
  for (const [names, expected, terms] of cases) {
    const order = place();
    ledger.payOrder(order, IN_APP);
    const refund = ledger.refundOrder(order, '', 'store', terms);
    const walk = () => names.forEach((name) => steps[name](refund));
    if (expected instanceof RegExp) {
      assert.throws(walk, expected, names.join());
    } else {
      walk();
      assert.deepEqual(
        [refund.stage, order.state],
        [expected, expected === 'done' ? 'refunded' : 'paid'],
        names.join(),
      );
    }
  }
});

test('a payout between members that fails is tried again by itself', () => {
  const order = place(48, { line: null });
  ledger.payOrder(order, IN_APP);
  ledger.failRefund(ledger.refundOrder(order, ''), '账户异常');
  pass(5 * MINUTE);
  assert.equal(order.state, 'refunded');
});

test('a refused refund leaves the order paid and may be asked for again', () => {
  const order = place(2);
  ledger.payOrder(order, BY_CARD);
  ledger.reviewAtStore(ledger.refundOrder(order, ''), NO);
  const again = ledger.refundOrder(order, '');
  ledger.reviewAtStore(again, YES);
  ledger.reviewInFinance(again, YES);
  assert.deepEqual(order.detail, ['paid', 'confirmed', 'refunded 0']);
});

test('refunds in part never exceed what was paid, and end the order when only a fee is left', () => {
  const order = place();
  ledger.payOrder(order, IN_APP);
  ledger.refundOrder(order, '', 'done', { amount: 3000 });
  assert.equal(order.state, 'paid');
  assert.throws(() => ledger.refundOrder(order, '', 'done', { amount: 5001 }), /超过可退金额/);
  ledger.refundOrder(order, '', 'done', { fee: 1000 });
  assert.deepEqual([order.state, ...order.detail.slice(2)], ['refunded', 'refunded 3000', 'refunded 4000']);
});
