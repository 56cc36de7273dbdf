/*
 * Checks period names, the order and update texts of progress cards, and the conversion of typed
 * store targets.
 */
import {
  parseTargetDashboard,
  sortedCards,
  TARGET_SORT_OPTIONS,
  targetPeriod,
  updateText,
} from './dashboard';
import { storeTargetBody, validateStoreTarget } from './storeTargetForm';

// Days 31 show that months are shifted as months: 31 January plus one is February, where a plain
// Date would run into March.
test.each([
  ['month', 1, new Date(2024, 11, 31), '2025-01'],
  ['month', 1, new Date(2025, 0, 31), '2025-02'],
  ['quarter', -1, new Date(2025, 0, 15), '2024-Q4'],
  ['year', -2, new Date(2025, 5, 1), '2023'],
] as const)('%s %i from %s', (kind, offset, today, period) => {
  expect(targetPeriod(kind, offset, today)).toBe(period);
});

test('cards sort by their rate, keep their order among equals, and say when they were updated', () => {
  const cards = parseTargetDashboard({
    cards: [
      { key: 'a', rate: 80, updatedAt: '2025-03-01T00:00:07Z', updatedText: '昨天' },
      { key: 'b', rate: 95, updatedText: '昨天' },
      { key: 'c', rate: 80 },
    ],
  });
  // One order for each sort option; a and c share the rate 80 and stay in that order.
  const orders = TARGET_SORT_OPTIONS.map((sort) => sortedCards(cards, sort).map(({ key }) => key));
  expect(orders.map((keys) => keys.join(''))).toEqual(['abc', 'bac', 'acb']);
  // Midnight UTC is 8:00 in China. A readable moment wins over the saved text.
  expect(cards.map(updateText)).toEqual(['2025-03-01 08:00:07', '昨天（老系统保存）', '—']);
  expect(() => parseTargetDashboard({})).toThrow('后台暂未提供目标进度卡片');
});

// Yuan become cents, blanks become 0, and only profit may be negative.
test.each([
  [
    ['', ' 0.07 ', '-500'],
    [0, 7, -50_000],
  ],
  [['-1', 'x', ''], '营收目标不能为负'],
  [['1', '12.345', ''], '确消目标格式不正确'],
  [['', '', '-'], '门店利润目标格式不正确'],
])(
  "a store's targets typed as %j",
  ([revenueTarget = '', consumeTarget = '', profitTarget = ''], outcome) => {
    const draft = { revenueTarget, consumeTarget, profitTarget };
    expect(validateStoreTarget(draft)?.title ?? Object.values(storeTargetBody(draft))).toEqual(outcome);
  },
);
