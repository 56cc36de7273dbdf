/*
 * Checks the periods that store profit is asked for, and how parsed rows are ordered and shown.
 */
import {
  byProfit,
  dailyExpensesOf,
  marginText,
  parseStoreProfitReport,
  profitPeriod,
  type ProfitMode,
} from './profit';

// The first case shows that a running quarter stops at the current month, May, and not at June.
// Steps back cross into 2025 where needed.
test.each<[ProfitMode, number, number, string, string, string]>([
  ['quarter', 0, 5, '2026-04', '2026-05', '2026年第2季度'],
  ['quarter', 1, 5, '2026-01', '2026-03', '2026年第1季度'],
  ['quarter', 2, 5, '2025-10', '2025-12', '2025年第4季度'],
  ['month', 0, 12, '2026-12', '2026-12', '2026年12月'],
  ['month', 1, 1, '2025-12', '2025-12', '2025年12月'],
  ['year', 0, 5, '2026-01', '2026-05', '2026年'],
  ['year', 1, 5, '2025-01', '2025-12', '2025年'],
])('by %s, %i back from month %i of 2026', (mode, offset, month, start, end, label) => {
  // Date counts months from 0. Day 28 exists in each month, so no date rolls over.
  expect(profitPeriod(mode, offset, new Date(2026, month - 1, 28))).toEqual({ start, end, label });
});

// 甲 and 丙 tie at -5; 乙 has daily expenses of 1 + 3.
test('stores of equal profit keep their order, and missing figures are nothing', () => {
  const { rows, totals } = parseStoreProfitReport({
    rows: [
      { name: '甲', storeProfit: -5, otherCost: 3 },
      { name: '乙', storeProfit: 9, storeMargin: 7.25, operation: 1, otherCost: 3 },
      { name: '丙', storeProfit: -5 },
    ],
  });
  expect(totals).toBeNull();
  expect(byProfit(rows).map((row) => [row.name, marginText(row), dailyExpensesOf(row)])).toEqual([
    ['乙', '7.3%', 4],
    ['甲', '0.0%', 3],
    ['丙', '0.0%', 0],
  ]);
});
