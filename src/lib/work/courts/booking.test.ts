/*
 * Checks the booking desk's pure logic, from a batch of dates to the wording of an order's log,
 * without sending a request. Most tests are tables whose rows hold the input and the expected text
 * or fields. Raw replies first go through the parsers, so the rows need to name only the fields
 * that matter and also cover what the parsers fill in. The fixtures between the tests are shared
 * by the tables below them and are not changed.
 */
import {
  batchDates,
  batchError,
  batchPayload,
  emptyBatch,
  lockBatchResultText,
  toggleBatch,
  type BatchKind,
} from './batch';
import { bookingEnd } from './bookingForm';
import { parseSpaceOrder, parseSpaceOrderLog } from './order';
import { actionTarget, changePlan, offeredActions } from './orderActions';
import { spaceLogLine } from './orderDetail';
import { orderPaidText } from './orderTexts';
import { parseResourceDetail, parseSpaceBooking, parseSpaceSlot } from './types';

const weekly = (start: string, end: string, week = 1) => ({ multiple: true, start, end, week });

// 2025-03-03 is a Monday, so each limit is tested on both sides. The 60th Monday is 2026-04-20 and
// the 61st 2026-04-27; the 367th is 2032-03-08 and the 368th 2032-03-15.
test.each<[string, string, number, BatchKind, string]>([
  ['2025-03-03', '', 1, 'book', '请输入固定定场时间'],
  ['2025-03-03', '2025-03-02', 1, 'book', '结束日期不能早于开始日期'],
  ['2025-03-03', '2025-03-03', 1, 'book', ''],
  ['2025-03-03', '2025-03-03', 2, 'book', '所选日期范围内没有周二，请调整定场时间或每周几'],
  ['2025-03-03', '2026-04-26', 1, 'book', ''],
  ['2025-03-03', '2026-04-27', 1, 'book', '批量定场一次最多 60 个日期，当前有 61 个，请缩短日期范围'],
  ['2025-03-03', '2032-03-14', 1, 'lock', ''],
  ['2025-03-03', '2032-03-15', 1, 'lock', '批量锁场一次最多 367 个日期，请缩短日期范围'],
])('%s to %s on weekday %i, to %s: "%s"', (start, end, week, kind, error) => {
  expect(batchError(weekly(start, end, week), kind)).toBe(error);
});

test('a batch begins with the weekday of the grid; Sunday is the last of the form and the first of the request', () => {
  // 2024-03-17 is a Sunday, so the batch gets weekday 7. The range starts on a Monday, which puts
  // the first date 6 days later, across the leap day.
  const sundays = { ...toggleBatch(true, '2024-03-17'), start: '2024-02-26', end: '2024-03-10' };
  expect([batchDates(sundays), batchPayload(sundays).weekdays]).toEqual([['2024-03-03', '2024-03-10'], [0]]);
});

test('a weekly lock names the first eight days that it skipped', () => {
  // Days d0 to d9 fail and d10 and d11 have an empty error, which counts as locked.
  const results = Array.from({ length: 12 }, (_, day) => ({
    date: `d${day}`,
    error: day < 10 ? '已被预订' : '',
  }));
  const lines = lockBatchResultText({
    dates: results.map(({ date }) => date),
    locked: [1, 2, 3, 4],
    results,
  }).split('\n');
  expect([lines.slice(0, 3), lines.slice(-2)]).toEqual([
    ['已锁定 2 天，共 4 个时段', '以下 10 天有冲突已跳过：', 'd0：已被预订'],
    ['d7：已被预订', '…'],
  ]);
});

const single = emptyBatch();
const batch = weekly('2025-03-03', '2025-03-10');
/**
 * The paid order stands first on purpose: a single booking goes to the first order, 8, while a
 * batch has to look for the unpaid one, 9.
 */
const orders = [
  { id: 8, status: 2 },
  { id: 9, status: 1 },
];

test.each([
  [{ batch: single }, { orders }, true, { payOrderId: 8 }],
  [{ batch: single }, {}, true, { title: '预定成功' }],
  [{ batch: single, arrivalPay: true }, { orders }, true, { title: '占场成功' }],
  [
    { batch, cardId: 1 },
    { paid: true, dates: ['a', 'b'], booked: 4 },
    true,
    { message: '已扣卡，共 2 天 4 个时段' },
  ],
  [{ batch }, { orders }, true, { payOrderId: 9 }],
  [{ batch }, { orders }, false, { toCollect: true }],
])('how booking %# ends', (draft, reply, canCollect, end) => {
  // The row's draft overrides the defaults, and toMatchObject compares only the fields that the
  // row names.
  expect(
    bookingEnd(
      parseSpaceBooking(reply),
      { memberId: 1, arrivalPay: false, remark: '', ...draft },
      canCollect,
    ),
  ).toMatchObject(end);
});

const ALL = { book: true, lock: true, collect: true, cancel: true, refund: true, arrival: true };
const paid = { order: { status: 2 }, payment: { id: 5 }, canRequestRefund: true };

// A pending refund takes away a second refund but leaves the change. The note is filled only in
// the rows where nothing is offered.
test.each([
  [{ order: { status: 1 }, canCancel: true }, ALL, 'pay cancel change', ''],
  [paid, ALL, 'refund change', ''],
  [{ ...paid, pendingRefund: { id: 3, status: 4 } }, ALL, 'change', ''],
  [{ ...paid, payment: null }, { ...ALL, cancel: false }, '', '没有取消 / 退款权限'],
  [{ order: { status: 3 } }, ALL, '', '不可取消或退款'],
])('booking %# offers its actions', (booking, rights, actions, excuse) => {
  const { note, ...offered } = offeredActions(actionTarget(parseSpaceOrder(booking)), rights);
  expect(
    Object.entries(offered)
      .flatMap(([name, isOffered]) => (isOffered ? name : []))
      .join(' '),
  ).toBe(actions);
  // With an empty excuse the `&&` yields '', so the note must then be exactly empty.
  expect(note).toEqual(excuse && expect.stringContaining(excuse));
});

// A slot is chosen by its id, or by court and start minute when it has none, as in '9-600'. The
// original pair costs 200 cents: 1 and 3 make 250, so 0.50 is due, while 3 and '9-600' make 200
// again and can be saved. Slot 4 does not count towards the two.
test.each([
  [[3], false, '', '1/2，含补录 1'],
  [[3, 4], false, '', '1/2，含补录 1'],
  [[1, 2], false, '无价格差额', '2/2'],
  [[1, 3], false, '需补差价 ¥0.50', '2/2，含补录 1'],
  [[1, '9-600'], false, '需退差价 ¥0.50', '2/2'],
  [[3, '9-600'], true, '无价格差额', '2/2，含补录 1'],
])('moving slots 1 and 2 to %j can be saved: %s', (chosen, canSave, verdict, countText) => {
  const own = [1, 2].map((id) => ({ id, status: 2, price: 100 }));
  const others = [
    { id: 3, spaceId: 9, status: 6, price: 150 },
    { spaceId: 9, startMin: 600, status: 1, price: 50 },
    { id: 4, status: 4 },
  ];
  const plan = changePlan(
    parseResourceDetail({ relatedResources: own }),
    [...own, ...others].map(parseSpaceSlot),
    chosen,
  );
  expect(plan).toMatchObject({ canSave, countText });
  expect([plan.priceText, plan.courts.map(({ candidates }) => candidates.length)]).toEqual([
    verdict && expect.stringContaining(verdict),
    [2, 2],
  ]);
});

// Amounts are in cents. In the last row an actual payment of 0 wins over paidAmount, so zero must
// not be taken for a missing value.
test.each([
  [{ status: 1 }, { status: 1, amount: 500 }, '¥0.00'],
  [{ status: 3 }, null, '待核对'],
  [{ status: 4 }, { status: 3, amount: 500 }, '¥5.00'],
  [{ status: 2, actualPaidAmount: 0, paidAmount: 9, amountStatus: 'needs_review' }, null, '¥0.00 · 待核对'],
])('%j with the payment %j has paid %s', (order, payment, text) => {
  expect(orderPaidText(parseSpaceOrder({ order }).order, payment)).toBe(text);
});

// A missing amount before a discount reads as 0.00, while a `before` that is not text becomes a
// dash. An unknown action keeps its code as the title and drops its remark.
test.each([
  ['space.discount', { after: 500, cashAmount: 0 }, '人工优惠', '0.00元 → 5.00元 · 应收 0.00元'],
  [
    'space.change',
    { before: 3, after: ' 2号场 ', remark: '漏水' },
    '更换场地 / 时段',
    '— → 2号场 · 备注：漏水',
  ],
  ['space.other', { remark: '漏水' }, 'space.other', ''],
])('%s is logged', (action, detail, title, note) => {
  expect(spaceLogLine(parseSpaceOrderLog({ action, detail }))).toEqual({ title, note });
});
