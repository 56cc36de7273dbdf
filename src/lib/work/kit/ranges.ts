// Three families of named ranges whose labels look alike and whose ends differ: the quick ranges stop
// each current period today, the standard ranges and the report shortcuts run it to its end.
import { sameDays, type DaySpan } from '@/lib/format/daySpan';

import { isYmd, ymd } from './dates';

export interface DateRange extends DaySpan {
  key: string;
  label: string;
}

/** Ranges that are known by their keys, as of one day. */
export type RangeFamily = (now: Date, maxDate?: string) => DateRange[];

export type QuickRangeKey =
  | 'today'
  | 'tomorrow'
  | 'yesterday'
  | 'week7'
  | 'thisWeek'
  | 'lastWeek'
  | 'month'
  | 'lastMonth'
  | 'thisQuarter'
  | 'thisYear'
  | 'lastYear';

export const REPORT_RANGE_KEYS: readonly QuickRangeKey[] = [
  'today',
  'yesterday',
  'thisWeek',
  'lastWeek',
  'month',
  'lastMonth',
  'thisYear',
  'lastYear',
];

/** The whole periods around a day. Weeks begin on Monday. */
function periods(now: Date) {
  const year = now.getFullYear();
  const month = now.getMonth();
  const date = now.getDate();
  // Date carries overflow into the next unit; day 0 is the last day of the month before.
  const on = (monthIndex: number, day: number) => ymd(new Date(year, monthIndex, day));
  const days = (from: number, count = 1) => ({
    start: on(month, date + from),
    end: on(month, date + from + count - 1),
  });
  const months = (first: number, count = 1) => ({ start: on(first, 1), end: on(first + count, 0) });
  const monday = -((now.getDay() + 6) % 7);
  const lastMonthLength = new Date(year, month, 0).getDate();
  const range = (key: string, label: string, span: DaySpan): DateRange => ({ key, label, ...span });

  return {
    today: range('today', '今天', days(0)),
    tomorrow: range('tomorrow', '明天', days(1)),
    yesterday: range('yesterday', '昨天', days(-1)),
    next7: range('next7', '未来七天', days(0, 7)),
    recentMonth: range('recentMonth', '近一个月', {
      start: on(month - 1, Math.min(date, lastMonthLength)),
      end: ymd(now),
    }),
    thisWeek: range('thisWeek', '本周', days(monday, 7)),
    lastWeek: range('lastWeek', '上周', days(monday - 7, 7)),
    thisMonth: range('thisMonth', '本月', months(month)),
    lastMonth: range('lastMonth', '上月', months(month - 1)),
    thisQuarter: range('thisQuarter', '本季度', months(month - (month % 3), 3)),
    thisYear: range('thisYear', '今年', months(0, 12)),
    lastYear: range('lastYear', '去年', months(-12, 12)),
  };
}

const cutAt = (range: DateRange, last: string) => (range.end > last ? { ...range, end: last } : range);

export const todayRange = (now: Date): DateRange => periods(now).today;

export const monthToDateRange = (now: Date): DateRange => ({
  ...cutAt(periods(now).thisMonth, ymd(now)),
  key: 'month',
});

export const comingWeekRange = (now: Date): DateRange => ({ ...periods(now).next7, key: 'week7' });

export function quickRanges(now: Date): DateRange[] {
  const whole = periods(now);
  const today = ymd(now);
  return [
    whole.today,
    whole.tomorrow,
    whole.yesterday,
    comingWeekRange(now),
    cutAt(whole.thisWeek, today),
    whole.lastWeek,
    monthToDateRange(now),
    whole.lastMonth,
    cutAt(whole.thisQuarter, today),
    cutAt(whole.thisYear, today),
    whole.lastYear,
  ];
}

export function standardRanges(today: Date, maxDate?: string): DateRange[] {
  const whole = periods(today);
  const ranges = [
    whole.recentMonth,
    whole.today,
    whole.tomorrow,
    whole.yesterday,
    whole.thisWeek,
    whole.lastWeek,
    whole.thisMonth,
    whole.lastMonth,
    whole.thisQuarter,
    whole.thisYear,
    whole.lastYear,
  ];
  if (!maxDate) return [...ranges, whole.next7];
  return ranges.filter((range) => range.start <= maxDate).map((range) => cutAt(range, maxDate));
}

export const todayDefault = (now: Date): DateRange => ({ ...todayRange(now), label: '今日' });

export const monthToDateDefault = (now: Date): DateRange => ({
  ...monthToDateRange(now),
  key: 'monthToDate',
  label: '本月至今',
});

/** The shortcuts of the report screens. */
export function legacyShortcuts(now: Date): DateRange[] {
  const { yesterday, thisWeek, lastWeek, thisMonth, lastMonth, thisYear, lastYear } = periods(now);
  return [
    todayDefault(now),
    { ...yesterday, label: '昨日' },
    thisWeek,
    lastWeek,
    thisMonth,
    lastMonth,
    thisYear,
    lastYear,
  ];
}

/** Every range that a report offers, apart from picked days. */
export const reportRanges = (now: Date) => [monthToDateDefault(now), ...legacyShortcuts(now)];

/** What a range chosen on an earlier day stands for now. */
export const rangeOn = (now: Date, range: DateRange, family: RangeFamily = quickRanges) =>
  family(now).find(({ key }) => key === range.key) ?? range;

export const customRange = (start: string, end: string): DateRange => ({
  key: 'custom',
  label: '自定义',
  start,
  end,
});

export const dayRange = (day: string, label = day): DateRange => ({
  key: `day:${day}`,
  label,
  start: day,
  end: day,
});

/** The day that a list shows, for a form that it opens. Forms begin with today themselves, and move on at midnight. */
export const dayAhead = (range: DaySpan | null, today: Date) =>
  range && range.start === range.end && range.start > ymd(today) ? range.start : undefined;

export const validDateRange = (start: string, end: string) => isYmd(start) && isYmd(end) && start <= end;

/** The report shortcut that covers the same days, whatever the range calls itself. */
export function shortcutOf(range: DaySpan | null | undefined, now: Date): DateRange | null {
  return (range && legacyShortcuts(now).find((shortcut) => sameDays(shortcut, range))) ?? null;
}

export function rangeText(range: DaySpan | null | undefined, emptyText = '不限'): string {
  if (!range) return emptyText;
  return range.start === range.end ? range.start : `${range.start} ~ ${range.end}`;
}

export function rangeConfirmText(start: string, end: string): string {
  if (!start) return '';
  return !end || end === start ? `查看 ${start}` : `查看 ${start} 至 ${end}`;
}
