/*
 * Checks the way from a report's rows to the lines on screen: gaps in time are filled, lines
 * sorted and totalled, and values written as text. The filter queries and the choice of teaching
 * columns are covered too.
 */
import { reportDims } from './dimensions';
import { cardFilterQuery, memberSearchParams } from './filters';
import { formatMetric, orderTypeMetrics, REPORT_METRICS } from './metrics';
import { fillTimeRows, metricLines } from './table';

/**
 * The result may be undefined, which the functions under test accept.
 */
const dimension = (key: string) => reportDims('card', 'hq').find((dim) => dim.key === key);
const metric = (key: string) => REPORT_METRICS.card.find((one) => one.key === key);
/**
 * Both metrics get the same value, so a case can change the metric and keep the table. The default
 * of 1 tells a given row from a filled one, which holds 0.
 */
const row = (key: string, value = 1) => ({ key, name: key, values: { totalAmount: value, newCount: value } });

test.each([
  [123_450, 'money', '1,234.50元'],
  [149.5, 'money', '1.50元'],
  ['many', 'money', '0.00元'],
  [90, 'hours', '1.5小时'],
  [12.6, 'count', '13'],
  [33.336, 'percent', '33.34%'],
  [undefined, 'number', '0'],
] as const)('%s as %s reads %s', (value, kind, text) => {
  expect(formatMetric(value, kind)).toBe(text);
});

// Only the first case sorts: b has 5, and a and c tie. A time dimension keeps its order even for a
// ranked metric, and newCount is not ranked. Totals are empty, yet the total line is there.
test.each([
  ['totalAmount', 'advisor', false, 'b a c 合计'],
  ['totalAmount', 'day', false, 'a b c 合计'],
  ['newCount', 'advisor', true, '共计 a b c'],
])('the lines of %s by %s', (key, dim, totalFirst, names) => {
  const table = { rows: [row('a'), row('b', 5), row('c')], totals: {} };
  const lines = metricLines(table, metric(key), dimension(dim), { totalFirst });
  expect(lines.map(({ name }) => name).join(' ')).toBe(names);
});

// The missing rows decide, even though a total was sent.
test('a table without rows has no total line either', () => {
  expect(metricLines({ rows: [], totals: { totalAmount: 0 } }, metric('totalAmount'))).toEqual([]);
});

// A sent row outside the range is kept: four days from 27 February plus 9 January make 5. 2 April
// is the 92nd day and still filled; one day more and only the sent rows remain. Months stop after
// 36, so the sent 2026-03 is the 37th.
test.each([
  ['day', '2026-02-27', '2026-03-02', ['2026-03-01', '2026-01-09'], 5, '2026-01-09', '2026-03-02'],
  ['day', '2026-01-01', '2026-04-02', [], 92, '2026-01-01', '2026-04-02'],
  ['day', '2026-01-01', '2026-04-03', ['2026-03-01', '2026-01-09'], 2, '2026-01-09', '2026-03-01'],
  ['day', '2026-03-05', '2026-03-01', ['2026-03-02'], 1, '2026-03-02', '2026-03-02'],
  ['month', '2025-12-31', '2026-01-01', [], 2, '2025-12', '2026-01'],
  ['month', '2023-01-15', '2026-04-01', ['2026-03'], 37, '2023-01', '2026-03'],
  ['advisor', '2026-01-01', '2026-01-05', ['9', '3'], 2, '9', '3'],
])('by %s from %s to %s', (dim, start, end, sent, count, first, last) => {
  const rows = sent.map((key) => row(key));
  const filled = fillTimeRows(rows, dimension(dim), { start, end }, ['totalAmount']);
  expect([filled.length, filled[0]?.key, filled.at(-1)?.key]).toEqual([count, first, last]);
  // Filling must neither replace nor repeat a sent row.
  expect(filled.filter(({ values }) => values.totalAmount === 1)).toHaveLength(sent.length);
});

test.each([
  [null, '总课时'],
  [{ total: { lessons: 0 } }, '总课时'],
  [{ total: { count: 3 } }, '总次数'],
])('the teaching report %j counts %s', (reply, label) => {
  expect(orderTypeMetrics('edu', reply).at(-1)?.label).toBe(label);
});

test('filters send only what is chosen', () => {
  expect([' 138 ', '138a', '  '].map(memberSearchParams)).toEqual([
    { memberPhone: '138' },
    { memberName: '138a' },
    {},
  ]);
  // toEqual ignores undefined properties, so the unchosen package may be present as undefined.
  expect(cardFilterQuery({ category: '10', packageId: '', cardTypeId: '7' })).toEqual({
    category: 10,
    cardTypeId: 7,
  });
});
