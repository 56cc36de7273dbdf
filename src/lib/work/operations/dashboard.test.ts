/*
 * Fixes the rules behind the operations home: where a week or month begins and ends, which ranges
 * may be asked for, and how records read as lines. The lines are built from sparse replies through
 * the real parsers, so the tests also cover what missing fields turn into.
 */
import { parseCustomer } from '@/lib/work/leads/types';
import { parseTrial } from '@/lib/work/trials/types';

import { parseChannelCardList, parseConversionList } from './dashboardTypes';
import { cardLine, conversionLine, leadLine, listedText, trialLine } from './drillLines';
import { isUsableRange, wholeRange } from './ranges';

// Weeks run from Monday to Sunday. 2024-03-03 is a Sunday and closes the week begun in February,
// while the week of 2024-12-30 crosses into the next year. February 2024 has 29 days.
test.each([
  ['week', '2024-03-03', '2024-02-26', '2024-03-03'],
  ['week', '2024-12-30', '2024-12-30', '2025-01-05'],
  ['month', '2024-02-10', '2024-02-01', '2024-02-29'],
  ['month', '2024-12-31', '2024-12-01', '2024-12-31'],
] as const)('the %s of %s', (kind, today, from, to) => {
  expect(wholeRange(kind, today)).toEqual({ from, to });
});

test('a range ends at most 366 days after its start', () => {
  // 2024 is a leap year, so 2025-01-01 is exactly 366 days after the start and the next day is one
  // too many. The last two fail because one lies before the start and the other does not exist.
  const ends = ['2024-01-01', '2025-01-01', '2025-01-02', '2023-12-31', '2024-02-30'];
  expect(ends.map((to) => isUsableRange({ from: '2024-01-01', to }))).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
});

test("records read as lines, in China's time and with words for what is missing", () => {
  // China is eight hours ahead, so this is already 00:05 on 8 March there.
  const at = '2025-03-07T16:05:00Z';
  const lines = [
    leadLine(parseCustomer({ phone: '+8613812345678', channel: 5, createdAt: at }), () => '短视频'),
    leadLine(parseCustomer({ name: '王', phone: '123456', createdAt: at }), () => ''),
    trialLine(parseTrial({ lifecycle: 'moved', inviterName: '孙' })),
    ...parseConversionList({ list: [{ amount: 100, paidAt: at, stadiumName: '望京店' }] }).list.map(
      conversionLine,
    ),
    ...parseChannelCardList({
      list: [{ boughtAt: at, cardName: '月卡', isNew: 1, advisorName: '郑' }],
    }).list.map(cardLine),
  ];
  // An outcome without a label stays as sent, 100 cents read as ¥1.00, and a missing amount reads
  // as ¥0.00.
  expect(lines.map(({ title, right, sub }) => [title, right, sub])).toEqual([
    ['未留姓名', '+86****5678', '短视频 · 2025-03-08 登记'],
    ['王', '123456', '未填渠道 · 2025-03-08 登记'],
    ['未留姓名', 'moved', '未约时间 · 未填渠道 · 邀约 孙'],
    ['未留姓名', '¥1.00', '03/08 00:05 · 望京店成单 · 未分配销售'],
    ['未留姓名', '¥0.00', '03/08 00:05 · 月卡 · 新客 · 销售 郑'],
  ]);
  // The hint to the full list appears only when some records are left out.
  expect([listedText(50, 50), listedText(1200, 50)]).toEqual([
    '共 50 条。',
    '共 1,200 条，这里列出前 50 条，完整名单请到网页后台查看。',
  ]);
});
