import { act, renderHook } from '@testing-library/react-native';

import { rangeTapHint, tapRangeDay, twoTapDay } from '@/lib/format/daySpan';

import { dayStrip, hm, humanDate, humanDateTime, isYmd, namedDay } from './dates';
import {
  customRange,
  dayAhead,
  dayRange,
  legacyShortcuts,
  monthToDateDefault,
  monthToDateRange,
  quickRanges,
  reportRanges,
  shortcutOf,
  standardRanges,
  todayDefault,
} from './ranges';
import { useRange } from './useRange';

const noon = (day: string) => new Date(`${day}T12:00:00`);

test.each([
  ['a Sunday ends its week', quickRanges, '2024-06-02', 'thisWeek', '2024-05-27', '2024-06-02'],
  ['a quick week stops today', quickRanges, '2024-06-03', 'thisWeek', '2024-06-03', '2024-06-03'],
  ['a report week runs on', legacyShortcuts, '2024-06-03', 'thisWeek', '2024-06-03', '2024-06-09'],
  ['last week', legacyShortcuts, '2024-06-02', 'lastWeek', '2024-05-20', '2024-05-26'],
  ['December before January', quickRanges, '2025-01-01', 'lastMonth', '2024-12-01', '2024-12-31'],
  ['last year', quickRanges, '2025-01-01', 'lastYear', '2024-01-01', '2024-12-31'],
  ['seven days over the year', quickRanges, '2024-12-30', 'week7', '2024-12-30', '2025-01-05'],
  ['a whole quarter', standardRanges, '2024-12-05', 'thisQuarter', '2024-10-01', '2024-12-31'],
  ['a shorter month before', standardRanges, '2024-03-31', 'recentMonth', '2024-02-29', '2024-03-31'],
  ['a month back from January', standardRanges, '2025-01-15', 'recentMonth', '2024-12-15', '2025-01-15'],
])('named ranges: %s', (_, family, today, key, start, end) => {
  expect(family(noon(today)).find((range) => range.key === key)).toMatchObject({ start, end });
});

test.each([
  ['this month', monthToDateRange, quickRanges, '2025-01-01', '2025-01-01'],
  ["a report's today", todayDefault, reportRanges, '2025-01-01', '2025-01-01'],
  ['picked days', () => customRange('2024-12-01', '2024-12-31'), quickRanges, '2024-12-01', '2024-12-31'],
])('a screen left open over midnight shows %s', async (_, initial, family, start, end) => {
  jest.useFakeTimers({ now: new Date('2024-12-31T23:59:30') });
  const { result } = await renderHook(() => useRange(initial, family));
  expect(result.current[0].end).toBe('2024-12-31');
  await act(async () => jest.advanceTimersByTime(60_000));
  expect(result.current[0]).toMatchObject({ start, end });
  jest.useRealTimers();
});

test('a latest day drops the ranges that begin after it and cuts the others', () => {
  const ranges = standardRanges(noon('2024-06-03'), '2024-06-02');
  expect(ranges.map((range) => range.label).join(' ')).toBe('近一个月 昨天 上周 本月 上月 本季度 今年 去年');
  expect(ranges.every((range) => range.end <= '2024-06-02')).toBe(true);
});

test.each([
  ['2024-06-01', '今日'],
  ['2024-06-12', undefined],
  ['2024-06-30', '本月'],
])('the month to %s is tagged %s', (today, label) => {
  expect(shortcutOf(monthToDateDefault(noon(today)), noon(today))?.label).toBe(label);
});

test.each([
  ['a day ahead', dayRange('2024-06-05'), '2024-06-05'],
  ['today, until midnight', dayRange('2024-06-03'), undefined],
  ['a day that is over', dayRange('2024-06-02'), undefined],
  ['several days', customRange('2024-06-05', '2024-06-06'), undefined],
  ['all days', null, undefined],
])('a form opened beside %s', (_, range, day) => {
  expect(dayAhead(range, noon('2024-06-03'))).toBe(day);
  // An address that is opened again days later names a day that is over.
  expect(namedDay(day, '2024-06-10')).toBe('2024-06-10');
});

test('only days that exist are days', () => {
  const texts = ['2024-02-29', '2026-02-29', '2026-02-30', '2026-2-03', '2026-02-03 ', '', undefined];
  expect(texts.filter(isYmd)).toEqual(['2024-02-29']);
});

test.each([
  ['2024-05-03T18:05:00Z', '2024年5月4日 02:05', '02:05'],
  [`${new Date().getFullYear()}-05-03 18:05`, '5月3日 18:05', '18:05'],
  ['2024-05-03', '2024年5月3日 00:00', '00:00'],
  [Date.UTC(2024, 4, 3, 1), '2024年5月3日 09:00', '09:00'],
  ['09:30:00', '09:30:00', '09:30'],
  ['2026-02-30T10:00', '2026-02-30T10:00', '2026-02-30T10:00'],
  ['第 3 节', '第 3 节', '第 3 节'],
  [null, '', ''],
])('the moment %s reads %s', (value, moment, clock) => {
  expect([humanDateTime(value), hm(value)]).toEqual([moment, clock]);
});

test('days next to today are named, counted from today and by their written day', () => {
  const now = noon('2024-05-31');
  expect(humanDate('2024-06-01T23:00:00Z', now)).toBe('6月1日 明天');
  expect(humanDate('2024-06-07', now)).toBe('6月7日 周五');
  expect(dayStrip(noon('2024-05-30'), now, 4).map((cell) => cell.label)).toEqual([
    '昨天',
    '今天',
    '明天',
    '6/2',
  ]);
});

test('single taps widen a day once, then start again', () => {
  let anchor = '';
  const hints = ['05', '03', '08', '09'].map((day) => {
    const next = tapRangeDay(anchor, day);
    anchor = next.anchor;
    return rangeTapHint(next.start, next.end, next.anchor);
  });
  expect(hints).toEqual([
    '已选 05；要看一段时间，再点一个更晚的日期',
    '已选 03；要看一段时间，再点一个更晚的日期',
    '已选 03 至 08；点任意一天重新选',
    '已选 09；要看一段时间，再点一个更晚的日期',
  ]);
});

test.each([
  ['05', '', '05', { start: '05', end: '05' }],
  ['05', '', '04', { start: '04', end: '' }],
  ['05', '07', '09', { start: '09', end: '' }],
])('two taps: from %s to %s, a tap on %s', (start, end, day, next) => {
  expect(twoTapDay({ start, end }, day)).toEqual(next);
});
