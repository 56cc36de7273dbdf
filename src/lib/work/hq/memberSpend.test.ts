/*
 * The filters of the spending ranking are checked here as pure functions: date arithmetic, the
 * threshold as typed, the query that results, and the message shown when there is none. Each set
 * of filters goes through both memberSpendParams and memberSpendError, because the two must agree:
 * a query goes with an empty message, and null with a text.
 */
import {
  memberSpendError,
  memberSpendFiltersInitial,
  memberSpendParams,
  memberSpendSummaryText,
  memberSpendYears,
  monthsBefore,
  parseSpendThreshold,
  type MemberSpendFilters,
} from './memberSpend';

/**
 * Passed in as the current day, so that the results do not depend on the clock.
 */
const TODAY = '2025-06-15';

/**
 * The initial threshold of 100000 is emptied, or else minAmount would turn up in every expected
 * query.
 */
const filtersWith = (change: Partial<MemberSpendFilters>) => ({
  ...memberSpendFiltersInitial(),
  minYuan: '',
  ...change,
});

// These cover a leap February, a shorter month, a step across two years, and a text of another
// form, which comes back as it is.
test.each([
  ['2024-08-31', 6, '2024-02-29'],
  ['2025-03-31', 1, '2025-02-28'],
  ['2025-01-15', 24, '2023-01-15'],
  ['20250115', 1, '20250115'],
])('%s less %i months is %s', (date, months, expected) => {
  expect(monthsBefore(date, months)).toBe(expected);
});

// Full-width commas and spaces within the number are accepted. The limit of 1,000,000,000 yuan
// itself still passes, and one yuan more does not.
test.each([
  ['10万', 10_000_000],
  ['1.2345万', 1_234_500],
  ['1，000.5', 100_050],
  [' 100 000 ', 10_000_000],
  ['1,000,000,000', 100_000_000_000],
  ['0', 0],
  [' ', null],
  ['1.234', 'invalid'],
  ['-1', 'invalid'],
  ['1000000001', 'invalid'],
])('the threshold "%s" is %s', (text, cents) => {
  expect(parseSpendThreshold(text)).toBe(cents);
});

// toEqual ignores keys that are undefined, so a filter left out here is one that must not be sent.
test.each<[Partial<MemberSpendFilters>, object]>([
  [{ minYuan: '100000' }, { dateStart: '2025-01-01', dateEnd: TODAY, minAmount: 10_000_000 }],
  [{ year: '2023' }, { dateStart: '2023-01-01', dateEnd: '2023-12-31' }],
  [
    { period: 'thisYear', year: '2023' },
    { dateStart: '2025-01-01', dateEnd: TODAY },
  ],
  [{ period: 'halfYear' }, { dateStart: '2024-12-15', dateEnd: TODAY }],
  [{ period: 'all', minYuan: '0', keyword: ' ' }, { dateEnd: TODAY }],
  [
    { period: 'all', stadiumId: '1,2', channelIds: [3, 4], keyword: ' 林 ' },
    { dateEnd: TODAY, stadiumId: '1,2', channelIds: '3,4', keyword: '林' },
  ],
])('%j asks for %j', (change, query) => {
  expect(memberSpendParams(filtersWith(change), TODAY)).toEqual(query);
  expect(memberSpendError(filtersWith(change), TODAY)).toBe('');
});

// The first row has two mistakes, a future year and a bad threshold; the message about the dates
// comes first.
test.each<[Partial<MemberSpendFilters>, string]>([
  [{ year: '2026', minYuan: '多' }, '请选择年份'],
  [{ period: 'custom', dateStart: '2025-01-01' }, '请选择开始和结束日期'],
  [{ period: 'custom', dateStart: '2025-02-01', dateEnd: '2025-01-01' }, '结束日期不能早于开始日期'],
  [{ minYuan: '多' }, '消费门槛请填金额，例如 100000 或 10万'],
])('%j asks for nothing: %s', (change, error) => {
  expect(memberSpendParams(filtersWith(change), TODAY)).toBeNull();
  expect(memberSpendError(filtersWith(change), TODAY)).toBe(error);
});

test('the years run down to 2019, and the summary names span and threshold', () => {
  // A current year before 2019 still yields one choice, the year itself.
  expect(['2021-01-01', '2018-01-01'].map(memberSpendYears)).toEqual([['2021', '2020', '2019'], ['2018']]);

  const summary = { memberCount: 1200, paidAmount: 0, refundAmount: 0, netAmount: 123_456 };
  expect(memberSpendSummaryText({ summary, minAmount: 0 }, { start: '', end: TODAY })).toBe(
    '累计至 2025-06-15，有消费的会员共 1,200 人，合计 ¥1,234.56',
  );
  expect(
    memberSpendSummaryText({ summary, minAmount: 10_000_000 }, { start: '2025-01-01', end: TODAY }),
  ).toContain('2025-01-01 至 2025-06-15，消费满 100,000.00 元的会员共');
});
