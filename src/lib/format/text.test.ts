import { authorInitial, compact, fitted, numberText, PHONE_LENGTH, phoneDigits, searchText } from './text';

test.each([
  ['a  b\n c', 3, 'a b...'],
  ['a  b\n c', 5, 'a b c'],
  ['打🎾吗', 2, '打🎾...'],
  ['打🎾吗', 3, '打🎾吗'],
])('%p in %p whole characters is %p', (text, max, cut) => expect(compact(text, max)).toBe(cut));

test('an initial is one whole character', () => {
  expect(['  球友', '🎾小王', ' ', null].map(authorInitial)).toEqual(['球', '🎾', 'U', 'U']);
});

test.each([
  ['a pasted one loses its signs', '+86 138-0000-0001', '', '13800000001'],
  ['full-width digits count as any', '１３８００００００01', '', '13800000001'],
  ['a pasted one takes the place of another', '0086 139 0000 0002', '13800000001', '13900000002'],
  ['a digit too many inside is not taken', '138900000001', '13800000001', '13800000001'],
  ['a digit too many at the end is not taken', '138000000019', '13800000001', '13800000001'],
  ['a digit can be taken away', '1380000001', '13800000001', '1380000001'],
])('of a phone number, %s', (_, typed, shown, digits) =>
  expect(fitted(phoneDigits(typed), PHONE_LENGTH, shown)).toBe(digits),
);

test.each([
  ['500元', '500'],
  ['¥1,234,567.50', '1234567.50'],
  ['-￥１，０００', '-1000'],
  ['100。5', '100.5'],
  [' 6222 0200 1234 ', '622202001234'],
  ['-.5', '-0.5'],
  ['1,000。', '1000'],
  // No number, or not clear which: refused as they are.
  ['1,5', '1,5'],
  ['5元5', '5元5'],
  ['10万', '10万'],
])('the number typed as %j is %j', (typed, meant) => expect(numberText(typed)).toBe(meant));

test.each([
  ['+86 138-0000-0001', '13800000001'],
  ['\u202d138 0000 0001\u202c', '13800000001'],
  ['王小雨 +86 138 0000 0001', '13800000001'],
  ['138 00', '138 00'],
  ['2026 1228 0123', '2026 1228 0123'],
  ['Mia Chen ', 'Mia Chen '],
])('typing %j searches for %j', (typed, looked) => expect(searchText(typed)).toBe(looked));
