import { dailyLines, dailySummary, sellerOption } from './daily';
import { parseDailyReport } from './types';

const payments = parseDailyReport({
  rows: [
    { key: 'a', name: '微信', sellerName: '朝阳', total: 500, values: { edu_card: '500' } },
    { key: 'b', name: '微信', total: 300, values: { play: 300 } },
    { key: 'c', name: '现金', sellerName: '朝阳', total: 200, values: { common_card: 200 } },
  ],
  totals: { total: 1000, values: { edu_card: 500, play: 300, common_card: 200 } },
});

test.each([
  ['total', [500, 300, 200, 1000]],
  ['edu_card', [500, 0, 0, 500]],
  ['other', [0, 0, 0, 0]],
])('the tab %s cuts every line; only a shared name gets its company', (tab, values) => {
  const lines = dailyLines(payments, tab);
  expect(lines.map(({ label }) => label)).toEqual(['微信（朝阳）', '微信', '现金', '合计']);
  expect(lines.map(({ value }) => value)).toEqual(values);
});

test('the summary takes the refunds off what came in', () => {
  const refunds = parseDailyReport({ totals: { total: 1200 } });
  expect(dailySummary(payments, refunds)).toEqual({
    totalAmount: 1000,
    cardAmount: 700,
    refundAmount: 1200,
    actualAmount: -200,
  });
});

test('a company that was disabled can still be chosen', () => {
  const labelOf = (status?: number) => sellerOption({ id: 1, name: '晨光', shortName: null, status }).label;
  expect([undefined, 1, 2].map(labelOf)).toEqual(['晨光', '晨光', '晨光（停用）']);
});
