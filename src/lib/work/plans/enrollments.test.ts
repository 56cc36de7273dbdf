/*
 * Pins down how lessons and enrollments are told to staff and which requests they lead to. One
 * plan, running from 600 to 660 minutes with four places, serves every case that needs a lesson,
 * and each table overlays a few fields on a paid enrollment before running it through the real
 * parsers and rules. Times are given as minutes before the start, so a case reads as a distance
 * and not as a timestamp. The last group follows a draft through enrollTerms and enrollBody to the
 * exact body that is sent.
 */
import { completedText, earlyQuestion } from './detailRules';
import { enrollBody, enrollTerms, NEW_ENROLLMENT, type EnrollDraft } from './enrollForm';
import { enrollmentDeductionLine, enrollmentDetailView } from './enrollmentDetail';
import { deedsOf, transferDeadlines, transferOutcome } from './enrollmentRules';
import { parseEnrollment, parsePaymentCard, parsePlan, parseTransferResult } from './types';

const plan = parsePlan({
  name: '入门班',
  date: '2025-03-09T00:00:00Z',
  startMin: 600,
  endMin: 660,
  totalCount: 4,
  isAlternate: true,
});

// Written in UTC: the lesson starts at ten by China's clock, whatever the device's zone.
const minutesBefore = (minutes: number) => Date.parse('2025-03-09T02:00:00Z') - minutes * 60_000;

// A negative number lies after the start. At 29 minutes ahead no question is asked yet, while at
// 240 the message quotes the lesson's own hours.
test('only a lesson that is well ahead is not started or completed at one press', () => {
  const asked = (minutes: number) => earlyQuestion(plan, 'complete', minutesBefore(minutes))?.message;
  expect([-90, 0, 29].map(asked)).toEqual([undefined, undefined, undefined]);
  expect(asked(240)).toContain('10:00-11:00 才上课');
});

const paid = { status: 1, signStatus: 1, orderId: 88, orderStatus: 2 };
/**
 * Later keys win in the spread, so a case can also take something away, as `orderId: null` does
 * with the order.
 */
const enrollment = (more: object) => parseEnrollment({ ...paid, ...more });

// The first row has a checked-in member as well, yet only the reminder about the unmarked one
// appears: it goes before feedback. The last row shows that a trial that was checked in calls for
// no feedback.
test.each([
  [[{ signStatus: 2 }, { signStatus: 1, isTrial: true }], '还有 1 人未点到，建议补点。'],
  [[{ signStatus: 2 }, { signStatus: 3 }], '接下来可以为学员写教学反馈。'],
  [[{ signStatus: 2, isTrial: true }, { signStatus: 3 }], ''],
])('after a lesson with %j feedback is asked for only where some is due', (active, words) =>
  expect(completedText(active.map(enrollment))).toBe(words),
);

// Amounts are in cents. Where both are given, cashAmount goes before dueAmount: 22000 due with
// 20000 in cash reads ¥200.00. The card rows differ by cardItemType: 1 counts 课时, 2 takes stored
// value and 3 takes one use.
test.each([
  [{ orderId: null }, ''],
  [{ orderId: null, isTrial: true, trialAmount: 5000 }, '体验 · 体验金额 ¥50.00'],
  [{ orderStatus: 1, dueAmount: 22000 }, '待支付 ¥220.00'],
  [{ orderStatus: 1, dueAmount: 22000, cashAmount: 20000 }, '待支付 ¥200.00'],
  [{ orderStatus: 3, isTrial: true }, '体验 · 订单已取消'],
  [{ cardId: 1, cardItemType: 1, consumeCount: 1.5, paidAmount: 25500 }, '扣 1.5 课时 · 销卡 ¥255.00'],
  [{ cardId: 1, cardItemType: 2, consumeWorth: 19800, paidAmount: 19000 }, '扣储值 ¥198.00 · 销卡 ¥190.00'],
  [{ cardId: 1, cardItemType: 3 }, '扣权益 1 次 · 销卡 ¥0.00'],
  [{}, '单次购买 1 课时 · 实付 ¥0.00'],
])('the charge of %j reads %s', (more, line) => expect(enrollmentDeductionLine(enrollment(more))).toBe(line));

// A title equal to the plan's name is left out, the order ID is added only where the number
// doesn't already show it, and an update within the same minute as the creation gets no row.
test.each([
  [{ orderNo: 'vexr:88' }, ['订单编号 88（Vexra迁入）']],
  [{ orderNo: 'RV1', orderTitle: '入门班' }, ['订单编号 RV1', '订单 ID 88']],
  [
    { orderCreatedAt: '2025-03-01 09:00:05', orderUpdatedAt: '2025-03-01 09:00:50' },
    ['订单编号 88', '创建时间 2025-03-01 09:00'],
  ],
])('the order of %j says nothing twice', (more, rows) => {
  // The order has to stay the last section of the detail view, since it is picked by position.
  const order = enrollmentDetailView(enrollment(more), plan).sections.at(-1);
  expect(order?.rows.map(({ label, value }) => `${label} ${value}`)).toEqual(rows);
});

// Every permission is granted below, so the differences come from the enrollment alone. Collecting
// takes the place of a transfer while the order is unpaid, and it outlasts check-in, when
// cancelling no longer does.
test.each([
  [{}, 'detail cancel transfer'],
  [{ transferPending: true }, 'detail cancel withdraw'],
  [{ orderStatus: 1 }, 'detail cancel collect'],
  [{ isTrial: true }, 'detail cancel'],
  [{ signStatus: 4 }, 'detail'],
  [{ signStatus: 2, orderStatus: 1 }, 'detail collect'],
  [{ status: 4, orderId: null }, ''],
])('an enrollment of %j offers: %s', (more, deeds) =>
  expect(
    deedsOf(enrollment(more), { mayChange: true, mayCollect: true, takesWaitlist: true }).join(' '),
  ).toBe(deeds),
);

// The wish is 60 minutes. With 45 left only 30 and 0 fit, so 30 is in force. An option equal to
// the time left is gone, as the row with 30 shows, and 0 remains even after the start.
test.each([
  [45, [30, 0], 30],
  [90, [30, 60, 0], 60],
  [30, [0], 0],
  [-10, [0], 0],
])('%d minutes before the start a transfer can run until %j', (left, minutes, chosen) => {
  const { offered, inForce } = transferDeadlines(plan, minutesBefore(left), 60);
  expect([offered.map((option) => option.minutes), inForce]).toEqual([minutes, chosen]);
});

// A match that is paid and settled by hand is closed, one that is only paid still counts as
// listed, and a reply without a match names the deadline.
test.each([
  [{ matched: { paid: true, settled: 'manual' } }, '转让已成交', '请线下把钱退给原学员。'],
  [{ matched: { paid: true } }, '已挂出转让', '原报名稍后自动退回并取消。'],
  [{ matched: {} }, '已挂出转让', '等待对方付款'],
  [{ transferDeadline: '2025-03-09 09:00' }, '已挂出转让', '3月9日 09:00 仍无人接手会自动撤回。'],
])('the transfer %j is told as %s', (reply, title, words) =>
  expect(transferOutcome(parseTransferResult(reply))).toEqual([title, expect.stringContaining(words)]),
);

describe('what an enrollment sends', () => {
  // The second card allows a single seat per lesson, which cuts the three seats asked for below
  // down to one.
  const cards = [{ id: 1 }, { id: 2, singleSeatPerSchedule: true }].map(parsePaymentCard);
  const byCard = { payMethod: 'card', cardId: 1 };

  // The number is useCount: 4 equals the plan's totalCount, so the lesson is full and the
  // enrollment becomes a wait. With 45 minutes left the wait carries a cut-off of 30; with exactly
  // 30 left it carries none.
  test.each<[string, number, Partial<EnrollDraft>, typeof cards, object]>([
    ['three seats on the first card', 0, {}, cards, { ...byCard, seatCount: 3 }],
    ['one seat on a single-seat card', 0, { cardId: 2 }, cards, { ...byCard, cardId: 2 }],
    ['an order for a member without cards', 0, {}, [], { payMethod: 'cash' }],
    [
      'a wait, by card whatever was chosen',
      4,
      { payChoice: 'cash', pickedAt: minutesBefore(45) },
      cards,
      { ...byCard, waitlistLatestCancelMinutes: 30 },
    ],
    ['a wait too late for a cut-off', 4, { pickedAt: minutesBefore(30) }, cards, byCard],
  ])('%s', (_, useCount, draft, own, body) => {
    // Three seats are asked for in every row, so a seatCount of 1 in the result shows a limit at
    // work. The expected body starts from one seat and the row's fields override it; the blank
    // last argument must add nothing.
    const terms = enrollTerms({ ...plan, useCount }, { ...NEW_ENROLLMENT, seats: 3, ...draft }, own);
    expect(enrollBody(9, terms, '  ')).toEqual({ memberId: 9, seatCount: 1, allowWaitlist: true, ...body });
  });
});
