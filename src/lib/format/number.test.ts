import { formatNumber } from './number';

test.each([
  [1234567.891, '1,234,567.89', '1,234,567.9', '1,234,567.89', '1,234,568'],
  [1234.5, '1,234.5', '1,234.5', '1,234.50', '1,235'],
  [1.005, '1.01', '1', '1.01', '1'],
  [2.675, '2.68', '2.7', '2.68', '3'],
  [999.995, '1,000', '1,000', '1,000.00', '1,000'],
  [-2.5, '-2.5', '-2.5', '-2.50', '-3'],
  [-0.004, '0', '0', '0.00', '0'],
  [' 42 ', '42', '42', '42.00', '42'],
  [
    12345678901234.56,
    '12,345,678,901,234.6',
    '12,345,678,901,234.6',
    '12,345,678,901,234.60',
    '12,345,678,901,235',
  ],
])('%p is grouped and rounded half up', (value, ...texts) => {
  const forms = [{}, { maxDigits: 1 }, { digits: 2 }, { digits: 0 }];
  expect(forms.map((options) => formatNumber(value, options))).toEqual(texts);
});

test('a value without a number is empty, but other texts pass through', () => {
  for (const value of [null, undefined, '', '   ', 'NaN', ' -Infinity', NaN, Infinity]) {
    expect(formatNumber(value, { empty: '—' })).toBe('—');
  }
  expect(formatNumber('12元')).toBe('12元');
});
