import { formatCents, yuan, yuanToCents } from './money';

test.each([
  [123456, '¥1,234.56', '1,234.56'],
  [1234.5, '¥12.35', '12.35'],
  [-5, '-¥0.05', '-0.05'],
  [-0.4, '¥0.00', '0.00'],
  ['1999', '¥19.99', '19.99'],
  ['abc', '¥0.00', '0.00'],
  [null, '¥0.00', '0.00'],
])('%p cents are %s', (cents, text, bare) => {
  expect([formatCents(cents), formatCents(cents, { symbol: false })]).toEqual([text, bare]);
});

test('0 is an amount, but no price', () => {
  expect([0, ' '].map((cents) => formatCents(cents, { empty: '' }))).toEqual(['¥0.00', '']);
  expect([9900, 0, -100, null, NaN].map(yuan)).toEqual(['¥99.00', '面议', '面议', '面议', '面议']);
});

test.each([
  [' 12.50 ', {}, 1250],
  ['0.29', {}, 29],
  ['0', {}, 0],
  ['0', { min: 1 }, null],
  ['200.01', { max: 20000 }, null],
  ['21474836.47', {}, 2147483647],
  ['21474836.48', {}, null],
])('the typed amount %p within %j is %p', (text, bounds, cents) => {
  expect(yuanToCents(text, bounds)).toBe(cents);
});

test('a malformed amount is refused', () => {
  const accepted = ['', '12.', '.5', '1,000', '-1', '1.005', '1e3', '12元'].filter(
    (text) => yuanToCents(text) !== null,
  );
  expect(accepted).toEqual([]);
});
