/*
 * Runs the payment rules and flows against a fake server that answers by path, so the real request
 * and reading code takes part. The WeChat bridge and the waiting are replaced, which leaves the
 * backend's replies to decide each outcome. `paidFromReading` makes an order turn paid at a chosen
 * reading, and so pins down how often the flows look before they give up.
 */
import { wechatPay } from '@/lib/wechat/bridge';
import { fakeServer, gatewayError, noNetwork, platformReply } from '@/testing/fakeServer';

import { computePayment, getPaymentInfo, PAY_TYPE_CARD } from './api';
import { checkoutAtDeadline } from './checkout';
import { runCardPayment, runWechatPayment } from './pay';
import { defaultPayMethod, payObstacle, type PayAttempt } from './rules';
import { PAYMENT_STATE } from './types';

jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));
// Polls that are a second apart follow each other at once.
jest.mock('@/lib/load/sleep', () => ({ sleep: async () => {} }));
jest.mock('@/lib/wechat/bridge', () => ({ wechatPay: jest.fn() }));

const card = (balance: number, unit = '元') => ({
  cardId: 1,
  cardName: '',
  cardType: 0,
  balance,
  awaited: 0,
  unit,
});
const quote = (actualWorth: number, unit = '元') => ({
  worth: actualWorth,
  couponWorth: 0,
  actualWorth,
  unit,
});

// Each row changes a payment of 800 without a deadline and with WeChat enabled. Exactly 15 seconds
// is still enough for WeChat, and a card needs no such margin. A quote in 元 replaces the amount,
// so 600 covers an 800 order, but 2.5 lessons pass against a quote of 3 because any positive
// balance does.
test.each<[Partial<PayAttempt>, string | undefined]>([
  [{ leftMs: 15_000 }, undefined],
  [{ leftMs: 14_999 }, '支付时间不足'],
  [{ wechatEnabled: false }, '微信支付'],
  [{ leftMs: 1, card: card(800), wechatEnabled: false }, undefined],
  [{ leftMs: 0, card: card(800) }, '订单已超时'],
  [{ card: card(799) }, '余额不足'],
  [{ card: card(600), quote: quote(600) }, undefined],
  [{ card: card(800), quote: quote(801) }, '余额不足'],
  [{ card: card(0.5, '次') }, undefined],
  [{ card: card(0, '次') }, '余额不足'],
  [{ card: card(2.5, '课时'), quote: quote(3, '课时') }, undefined],
])('paying 800 with %j is stopped by %s', (attempt, title) => {
  expect(payObstacle({ leftMs: Infinity, amount: 800, wechatEnabled: true, ...attempt })?.title).toBe(title);
});

/**
 * The balance is text here, so this card is usable only if the reader turns it into a number.
 */
const lessons = { card_id: 2, balance: '3', unit: '课时' };

// The first usable card wins, in the order of the reply: 500 cents are too few for 800, so the
// lessons are next, and WeChat is left when no card will do.
test.each([
  [[{ card_id: 1, balance: 500 }, lessons], 2],
  [[{ card_id: 1, balance: 500 }], 'wechat'],
  [[{ card_id: 1, balance: 800 }, lessons], 1],
])('of the cards %j the method chosen for 800 is %s', async (cards, method) => {
  fakeServer({ '/v1/payment/info': () => platformReply({ payment_amount: 800, cards }) });
  expect(defaultPayMethod(await getPaymentInfo(9))).toBe(method);
});

// 天 is shown as a plain number like 课时, yet its quote comes from the plain field and not the raw
// one.
test.each([
  ['课时', 1.5],
  ['元', 150],
  ['天', 150],
])('a quote of 150 in %s is read as %d', async (unit, worth) => {
  fakeServer({
    '/v1/payment/compute': () => platformReply({ unit, actual_worth: 150, actual_worth_raw: 1.5 }),
  });
  expect((await computePayment(9, PAY_TYPE_CARD, 1)).actualWorth).toBe(worth);
});

/** The status cannot be read at all; the information shows the payment from its n-th reading on. */
function paidFromReading(n: number, pay: () => Response | Promise<Response> = platformReply) {
  // Every check of a payment reads the information once, so `n` is also the number of the check
  // that first finds it paid.
  let readings = 0;
  const log = fakeServer({
    '/v1/payment/pay': () => pay(),
    '/v1/payment/status': () => gatewayError(),
    '/v1/payment/info': () => platformReply({ payment_state: ++readings >= n ? 3 : 1 }),
  });
  // A function, so that the requests are counted after the payment has run.
  return () => log.filter(({ path }) => path === '/v1/payment/pay').length;
}

test('a card payment without a reply counts only once the backend shows it, and is never sent again', async () => {
  // No reply is not a refusal, so the flow polls: two readings say unpaid and the third says paid.
  const sent = paidFromReading(3, noNetwork);
  await expect(runCardPayment(9, 1, 0)).resolves.toBe(true);
  expect(sent()).toBe(1);

  // Never paid: once the polls run out, the error of the payment itself is thrown.
  paidFromReading(Infinity, noNetwork);
  await expect(runCardPayment(9, 1, 0)).rejects.toThrow('没有收到答复');
});

test('the backend decides on a WeChat payment, whatever WeChat said', async () => {
  // Polling stops after six readings, so a payment that shows on the seventh comes too late, and
  // one on the sixth just in time.
  paidFromReading(7);
  jest.mocked(wechatPay).mockResolvedValueOnce();
  await expect(runWechatPayment(9)).resolves.toBe(false);

  paidFromReading(6);
  jest.mocked(wechatPay).mockRejectedValueOnce(new Error('用户取消'));
  await expect(runWechatPayment(9)).resolves.toBe(true);

  // The same server would now read as paid at once, so the rejection shows that a missing WeChat
  // app ends the flow before any polling.
  jest.mocked(wechatPay).mockRejectedValueOnce(new Error('未检测到微信，请先安装微信后再支付'));
  await expect(runWechatPayment(9)).rejects.toThrow('未检测到微信');
});

const unpaid = () => platformReply({ payment_state: PAYMENT_STATE.unpaid });
const payableUntil = (expired_at: string) => () => platformReply({ order_id: 1, expired_at });

// The order route may fail in the paid row because the deadline is read only while the order is
// still payable. For an unpaid order that same failure gives `unconfirmed`, not `closed`.
test.each([
  ['paid at the last moment', () => platformReply({ payment_state: PAYMENT_STATE.paid }), noNetwork, 'paid'],
  ['unpaid', unpaid, payableUntil('2026-01-01T10:00:00+08:00'), 'closed'],
  ['given more time by the store', unpaid, payableUntil('2999-01-01T10:00:00+08:00'), 'payable'],
  ['unpaid, without its new deadline', unpaid, noNetwork, 'unconfirmed'],
  ['out of reach', noNetwork, noNetwork, 'unconfirmed'],
  ['answered without a record', () => platformReply(null), noNetwork, 'unconfirmed'],
])('at its deadline, an order that is %s', async (_, info, order, stage) => {
  fakeServer({ '/v1/payment/info': info, '/v1/platform/order/1': order });
  // Matched in part, since a payable order also brings its new deadline.
  expect(await checkoutAtDeadline(1)).toMatchObject({ stage });
});
