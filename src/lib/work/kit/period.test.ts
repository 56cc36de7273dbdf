import { tapRangeDay } from '@/lib/format/daySpan';

import {
  periodDraft,
  periodValue,
  validatePeriod,
  withEndToggled,
  withTappedDays,
  type PeriodRules,
} from './period';

const opened = (start: string, end: string, rules: PeriodRules) =>
  periodDraft({ start, end }, ['09:00', '18:00'], rules.openEnded);

test.each<[string, string, PeriodRules, string | [string, string]]>([
  ['', '', {}, '请先选择日期'],
  ['2024-05-01', '', {}, '请先选择日期'],
  ['', '', { openEnded: true }, '请选择日期，或把这一端设为「不限」'],
  ['2024-05-01', '', { openEnded: true, required: true }, '开始和结束都要选择'],
  ['2024-05-02', '2024-05-01', {}, '结束日期不能早于开始日期'],
  ['2024-05-01 09:15', '2024-05-01T09:15', { time: true }, '结束时间要晚于开始时间'],
  ['2024-05-01 09:15', '2024-05-01 09:15', {}, ['2024-05-01', '2024-05-01']],
  ['2024-05-01', '2024-05-01', { time: true }, ['2024-05-01 09:00', '2024-05-01 18:00']],
  ['', '2024-05-01 20:30', { time: true, openEnded: true }, ['', '2024-05-01 20:30']],
])('confirming "%s" to "%s" under %j gives %j', (start, end, rules, outcome) => {
  const draft = opened(start, end, rules);
  expect(validatePeriod(draft, rules) ?? Object.values(periodValue(draft, rules.time))).toEqual(outcome);
});

test('with one end open, a later second tap moves the other end there', () => {
  const draft = opened('2024-05-01', '', { openEnded: true });
  const moved = withTappedDays(draft, tapRangeDay('2024-05-03', '2024-05-09'));
  expect(periodValue(moved)).toEqual({ start: '2024-05-09', end: '' });
});

test('an end that is open no more is on the day of the other, until another is tapped', () => {
  const rules = { time: true, openEnded: true };
  const closed = withEndToggled(opened('2024-05-01 08:52', '', rules), 'end');
  expect(validatePeriod(closed, rules)).toBeNull();
  expect(periodValue(closed, true)).toEqual({ start: '2024-05-01 08:52', end: '2024-05-01 18:00' });
});
