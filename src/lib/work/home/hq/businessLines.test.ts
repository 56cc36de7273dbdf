import { parseBusinessReport } from '@/lib/work/reports/types';

import { lineChart, lineFacts, lineName } from './businessLines';

test('lines with anything to show are ranked by revenue, on one scale', () => {
  const { lines, total, isSplit, max } = lineChart(
    parseBusinessReport({
      net: 4000,
      byBusinessLine: [
        { type: 'play', amount: 0, count: 0, refund: 5000, net: -5000 },
        { type: 'edu', amount: 0, count: 0, refund: 0, consume: 0 },
        { type: 'tournament', consume: 700 },
        { type: 'goods', count: 1 },
        { type: 'space', amount: 9000, count: 3, consume: 200 },
      ],
    }),
  );
  expect(lines.map(lineName)).toEqual(['场地', '赛事', '其他', '约球']);
  expect([total.consume, max, isSplit]).toEqual([900, 9000, false]);
  expect(lines.map((line) => lineFacts(line, isSplit)).at(-1)).toEqual(['收款 ¥0.00', '退款 ¥50.00']);
});

test("all lines are split if one of them reports card sales, even 0; the total is the reply's own", () => {
  const byBusinessLine = [
    { type: 'edu', amount: 300, card: 0, retail: 300, consume: 1 },
    { type: 'play', amount: 100 },
  ];
  const { lines, total, isSplit, max } = lineChart(
    parseBusinessReport({ net: 400, consumeTotal: 800, byBusinessLine }),
  );
  expect([total, max]).toEqual([{ net: 400, card: 0, retail: 300, consume: 800 }, 800]);
  expect(lines.map((line) => lineFacts(line, isSplit))).toEqual([
    ['收款 ¥3.00', '会员办卡 ¥0.00', '零售 ¥3.00'],
    ['收款 ¥1.00', '会员办卡 ¥0.00', '零售 ¥0.00'],
  ]);
});
