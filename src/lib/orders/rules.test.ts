/*
 * Checks what members are offered and told about an order: actions, notes, deadlines, labels and
 * lines. Most cases start as raw backend fields and pass through the real parsers before they
 * reach a rule, so a change in parsing can fail these tables too. Some expected times hold only
 * where the device's clock runs at UTC+8.
 */
import { renderHook } from '@testing-library/react-native';

import { DAY_MS } from '@/lib/format/time';
import type { Raw } from '@/lib/read/fields';

import { fmtCountdown, parseDeadline, useCountdown } from './countdown';
import { canShareInvoice } from './invoicing';
import { payMethodText, statusLook } from './labels';
import { courtHref, fmtTime, paidForLines, sessionLines } from './lines';
import { parseOrder, parseOrderDetail } from './parse';
import { barOffer, redeemDaysLeft, redeemHint, redeemNotice, rowOffer, type OrderOffer } from './rules';

/**
 * Each case names only what differs from a paid court booking; its fields are spread last and win.
 */
const paidCourt = { status: 2, order_type: 'space' };
const row = (fields: Raw) => parseOrder({ ...paidCourt, ...fields });
const detail = (fields: Raw) => parseOrderDetail({ ...paidCourt, ...fields }, 1);
/**
 * Joins the note and the actions in their order, so a main action that is no longer last fails the
 * test. An offer of nothing reads as an empty text.
 */
const written = ({ note, actions }: OrderOffer<string>) => [note, ...actions].filter(Boolean).join(' ');

// prettier-ignore
test.each<[Raw, string, string]>([
  [{ status: 1, need_redeem: 1 }, 'cancel pay', 'cancel pay'],
  [{}, 'refund', 'refund'],
  [{ invoiceable: true }, 'invoice refund', 'refund'],
  [{ order_type: 'card', invoiceable: true }, 'invoice', ''],
  [{ order_type: 'user_group_play' }, '', ''],
  [{ can_refund: false }, 'refund', ''],
  [{ used: true, can_refund: true }, '', 'refund'],
  [{ need_redeem: 1, invoiceable: true }, 'refund redeem', 'refund redeem'],
  [{ need_redeem: 1, order_type: 'card' }, 'redeem', 'redeem'],
  [{ refund_pending: true, can_transfer: true }, '退款处理中', '退款处理中，几分钟内原路退回'],
  [{ refund_pending: true, refund_review: true }, '退款等商家审核', '退款等商家审核，通过后原路退回'],
  [{ can_transfer: true }, 'refund', 'refund transfer'],
  [{ transfer: { alternate_id: 7 } }, 'refund', '代卖中，等有人接手 withdraw'],
  [{ transfer: { alternate_id: 7, matched: 1 } }, 'refund', '已有人接手，等对方付款'],
  [{ status: 3 }, 'delete', ''],
  [{ status: 4, can_transfer: true }, 'delete', ''],
  [{ status: 5 }, '', ''],
])('%j offers "%s" in the list and "%s" in the detail', (fields, inList, inDetail) => {
  // The two columns differ because a row goes by "used" and "invoiceable", a detail by
  // "can_refund" and the transfer. A used order with can_refund true thus offers nothing in the
  // list but a refund in the detail.
  expect(written(rowOffer(row(fields), false))).toBe(inList);
  expect(written(barOffer(detail(fields)))).toBe(inDetail);
});

// The cases fix the order of the checks in invoiceNote: an invoice's state comes before a pending
// refund, and that before "invoiceable".
test.each<[Raw, string]>([
  [{ invoiceable: true }, ''],
  [{ invoiceable: true, invoice_status: 2 }, '已开票'],
  [{ invoice_status: 1, refund_pending: true }, '开票申请中'],
  [{ invoiceable: true, refund_pending: true }, '退款处理中'],
  [{ card_item_type: 2 }, '会员卡抵扣，无需开票'],
  [{ order_type: 'tennis_coach' }, '暂不支持开票'],
])('among the completed orders %j reads "%s"', (fields, note) => {
  expect(written(rowOffer(row(fields), true))).toBe(note);
});

// Seller 0 is unknown and matches seller 5, but it cannot make up for a different business.
test.each([
  [1, 5, true],
  [1, 0, true],
  [1, 6, false],
  [2, 0, false],
])(
  'business 1, seller 5 shares an invoice with business %d, seller %d: %s',
  (business_id, seller_id, shares) => {
    expect(canShareInvoice(row({ business_id: 1, seller_id: 5 }), row({ business_id, seller_id }))).toBe(
      shares,
    );
  },
);

// Part days round up, so 2.5 reads as 3. Past the deadline, -2 makes the hint drop the number,
// while the notice never goes below 1 day.
test.each([
  [4, '请在 4 天内确认', '请在 4 天内确认。'],
  [2.5, '仅剩 3 天，请尽快确认', '请在 3 天内确认。'],
  [-2, '请尽快确认兑换', '请在 1 天内确认。'],
])('%d days before the redemption deadline', (days, hint, sentence) => {
  const deadline = '2026-05-20T12:00:00+08:00';
  const left = redeemDaysLeft(
    row({ need_redeem: 1, redeem_deadline: deadline }),
    Date.parse(deadline) - days * DAY_MS,
  );
  // A null here would become NaN, which shows up in the hint and fails the comparison.
  expect(redeemHint(left ?? NaN)).toBe(hint);
  expect(redeemNotice(left)).toContain(sentence);
});

test('deadlines come in several forms, and a begun second counts', () => {
  const moment = Date.parse('2026-05-20T04:00:00Z');
  // The same moment in milliseconds, in seconds, with a zone and without one. The last is read on
  // the device's clock, hence the need for UTC+8.
  const forms = [moment, moment / 1000, '2026-05-20T12:00:00+08:00', '2026-05-20 12:00:00'];
  expect(forms.map(parseDeadline)).toEqual(forms.map(() => moment));
  expect(['', 'soon', null].map(parseDeadline)).toEqual([0, 0, 0]);
  // 59,999 ms round up to 60 seconds and read 01:00; 90,061 seconds are 25 hours, 1 minute and 1
  // second, since hours do not roll over into days.
  expect([-5, 1, 59_999, 3_599_000, 90_061_000].map(fmtCountdown).join(' ')).toBe(
    '00:00 00:01 01:00 59:59 25:01:01',
  );
});

// The limit is 30 days: beyond it useCountdown reports a deadlineMs of 0.
test.each([
  [2, true],
  [365, false],
])('a deadline in %i days is told: %s', async (days, told) => {
  const { result } = await renderHook(() => useCountdown(Date.now() + days * DAY_MS));
  expect(result.current.deadlineMs > 0).toBe(told);
});

test("the detail's lines", () => {
  // The first text names its zone and moves 8 hours; the second keeps its written time and loses
  // its seconds. "zz" passes for a zone but gives no valid date, so it comes back unchanged.
  expect(['2026-05-20T04:05:00Z', '2026-05-20 04:05:59', 'zz'].map(fmtTime)).toEqual([
    '2026-05-20 12:05',
    '2026-05-20 04:05',
    'zz',
  ]);
  expect(['saas_native', 'unionpay', '团购券', ''].map(payMethodText)).toEqual([
    '微信支付',
    '其他方式',
    '团购券',
    '',
  ]);
  // A start and an end of 00:00 count as not given, and with no coach either, no line is left.
  expect(
    sessionLines(detail({ detail: { schedule_name: '课', start_time: '00:00', end_time: '00:00' } })),
  ).toEqual([]);

  const spaces = ['A 08:00', 'B 08:00', 'A 09:00'].map((line) => ({
    space_name: line[0],
    start_time: line.slice(2),
  }));
  expect(courtHref(detail({ detail: { spaces } }), 'A').params.focusTimes).toBe('08:00,09:00');
});

test.each<[Raw, string, string]>([
  [{}, '已支付', 'checkmark-circle'],
  [{ refund_pending: true }, '退款中', 'time'],
  [{ status: 4, refund_pending: true }, '已退款', 'close-circle'],
])('the detail of %j says %s beside a %s', (fields, text, icon) => {
  // Status is looked at before the pending refund, so an order already refunded does not read as
  // under way.
  expect(statusLook(detail(fields))).toMatchObject({ text, icon });
});

const cell = (space_name: string, start_time: string, end_time: string) => ({
  space_name,
  start_time,
  end_time,
});
const evening = { start_time: '19:00', end_time: '20:30' };

// Cells are grouped by court in order of first appearance, and the two hours of 1号场 join into
// 08:00-10:00 although they arrive in reverse. Two courts get a line each; a single one shares the
// day's line. The coach's hour drops its time because the item name already contains
// "19:00-20:30".
test.each<[Raw, string[]]>([
  [
    {
      detail: {
        spaces: [
          cell('1号场', '09:00', '10:00'),
          cell('2号场', '08:00', '09:00'),
          cell('1号场', '08:00', '09:00'),
        ],
      },
    },
    ['12月29日 周二', '1号场 08:00-10:00', '2号场 08:00-09:00', '城东店'],
  ],
  [{ detail: { spaces: [cell('1号场', '08:00', '09:00')] } }, ['12月29日 周二 1号场 08:00-09:00', '城东店']],
  [{ detail: { ...evening, play_name: '畅打' } }, ['12月29日 周二 19:00-20:30', '城东店']],
  [
    { order_type: 'schedule', saas_order_id: 3, detail: { ...evening, schedule_name: '入门班' } },
    ['12月29日 周二 19:00-20:30', '城东店'],
  ],
  [{ item_name: '私教 19:00-20:30', detail: evening }, ['12月29日 周二', '城东店']],
  [{ order_type: 'card', date: '' }, ['城东店']],
])('an order %j is paid for as %j', (fields, lines) => {
  // The fields come after the date, so that the card's case can blank it and leave just the store.
  expect(paidForLines(detail({ date: '2026-12-29', stadium_name: '城东店', ...fields }))).toEqual(lines);
});
