// The ranking of members by their spending: its filters, and its texts. Days are "YYYY-MM-DD".
import type { DaySpan } from '@/lib/format/daySpan';
import { isYuanText, toCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined, numberText } from '@/lib/format/text';
import { localClock } from '@/lib/format/time';
import { readMoment, ymd, type SentMoment } from '@/lib/work/kit/dates';
import { bareCents, symbolFirst } from '@/lib/work/kit/money';

import type { MemberSpendQuery, MemberSpendRow, MemberSpendSummary } from './memberSpendApi';

export const MEMBER_SPEND_PERIODS = [
  { key: 'all', label: '累计' },
  { key: 'year', label: '按年' },
  { key: 'halfYear', label: '近半年' },
  { key: 'oneYear', label: '近一年' },
  { key: 'twoYears', label: '近两年' },
  { key: 'custom', label: '自定义' },
] as const;

export const MEMBER_SPEND_THRESHOLDS = [
  { yuan: 0, label: '不限' },
  { yuan: 100_000, label: '10 万以上' },
  { yuan: 200_000, label: '20 万以上' },
  { yuan: 500_000, label: '50 万以上' },
] as const;

/**
 * The filters as the form holds them. Dates and the threshold are raw text and may be incomplete
 * or invalid; memberSpendError and memberSpendParams check them.
 */
export interface MemberSpendFilters {
  /**
   * thisYear is accepted besides the periods offered for choice; it ignores the year field.
   */
  period: (typeof MEMBER_SPEND_PERIODS)[number]['key'] | 'thisYear';
  /** Empty for the current one. */
  year: string;
  dateStart: string;
  dateEnd: string;
  minYuan: string;
  stadiumId?: string;
  channelIds: number[];
  keyword: string;
}

const FIRST_YEAR = 2019;
/**
 * The highest threshold accepted, itself included.
 */
const MOST_YUAN = 1_000_000_000;
const MONTHS_BACK = { halfYear: 6, oneYear: 12, twoYears: 24 };
/**
 * With the year first and a fixed width, days in this form can be compared as plain strings, which
 * the checks of start against end rely on.
 */
const DAY_FORM = /^(\d{4})-(\d{2})-(\d{2})$/;

export const memberSpendFiltersInitial = (): MemberSpendFilters => ({
  period: 'year',
  year: '',
  dateStart: '',
  dateEnd: '',
  minYuan: '100000',
  channelIds: [],
  keyword: '',
});

/** The same day that many months earlier, or the last day of that month if it is shorter. */
export function monthsBefore(date: string, months: number): string {
  // Text of another form is returned unchanged.
  if (!DAY_FORM.test(date)) return date;
  const [year = 0, month = 0, day = 0] = date.split('-').map(Number);
  // The month is counted from 1 but Date counts from 0, so day 0 here is the last day of the
  // wanted month. For 2024-08-31 less 6 months, new Date(2024, 2, 0) is 2024-02-29, and the 31 is
  // cut to 29. A negative month index rolls back into earlier years.
  const last = new Date(year, month - months, 0);
  return ymd(new Date(last.getFullYear(), last.getMonth(), Math.min(day, last.getDate())));
}

/**
 * Newest first, down to FIRST_YEAR: 2021 gives 2021, 2020 and 2019. The minimum of 1 keeps the
 * list from being empty if the current year is before that.
 */
export function memberSpendYears(today: string): string[] {
  const current = Number(today.slice(0, 4));
  return Array.from({ length: Math.max(1, current - FIRST_YEAR + 1) }, (_, back) => String(current - back));
}

/**
 * Anything but four digits, such as the empty initial value, falls back to the current year. A
 * future year gives null, and the current one ends today, not on 31 December.
 */
function yearRange(chosen: string, today: string): DaySpan | null {
  const current = today.slice(0, 4);
  const year = /^\d{4}$/.test(chosen) ? chosen : current;
  return year > current ? null : { start: `${year}-01-01`, end: year === current ? today : `${year}-12-31` };
}

/** All time has an empty start. */
export function memberSpendRange(filters: MemberSpendFilters, today: string): DaySpan | null {
  const { period, year, dateStart: start, dateEnd: end } = filters;
  switch (period) {
    case 'all':
      return { start: '', end: today };
    case 'year':
      return yearRange(year, today);
    case 'thisYear':
      return yearRange('', today);
    case 'halfYear':
    case 'oneYear':
    case 'twoYears':
      return { start: monthsBefore(today, MONTHS_BACK[period]), end: today };
    default:
      // A custom span needs both days. Their order is not checked here, so callers compare start
      // and end themselves.
      return DAY_FORM.test(start) && DAY_FORM.test(end) ? { start, end } : null;
  }
}

/** Cents of "1,000.5" or "10万"; null for no threshold. */
export function parseSpendThreshold(text: string): number | null | 'invalid' {
  const typed = numberText(text);
  if (!typed) return null;
  // The form with 万 (ten thousand) may have any number of decimals; other text has to pass
  // isYuanText, which is why 1.234 is invalid while 1.2345万 is not.
  const isTenThousands = /^\d+(\.\d+)?万$/.test(typed);
  if (!isTenThousands && !isYuanText(typed)) return 'invalid';
  // parseFloat stops at the 万, so "1.2345万" gives 1.2345 × 10,000 = 12,345 yuan, returned as
  // 1,234,500 cents.
  const yuan = parseFloat(typed) * (isTenThousands ? 10_000 : 1);
  return yuan <= MOST_YUAN ? toCents(yuan) : 'invalid';
}

/**
 * An empty string means that nothing is wrong. The dates are checked before the threshold, so one
 * message is shown at a time.
 */
export function memberSpendError(filters: MemberSpendFilters, today: string): string {
  const range = memberSpendRange(filters, today);
  if (!range) return filters.period === 'year' ? '请选择年份' : '请选择开始和结束日期';
  // The empty start of all time sorts before any day and so passes.
  if (range.start > range.end) return '结束日期不能早于开始日期';
  return parseSpendThreshold(filters.minYuan) === 'invalid' ? '消费门槛请填金额，例如 100000 或 10万' : '';
}

/**
 * Null in exactly the cases where memberSpendError gives a message; a condition added to one has
 * to be added to the other.
 */
export function memberSpendParams(filters: MemberSpendFilters, today: string): MemberSpendQuery | null {
  const range = memberSpendRange(filters, today);
  const threshold = parseSpendThreshold(filters.minYuan);
  if (!range || range.start > range.end || threshold === 'invalid') return null;
  // Empty values become undefined, so that they set no filter. A threshold of 0 is treated like
  // none at all.
  return {
    dateStart: range.start || undefined,
    dateEnd: range.end,
    minAmount: threshold || undefined,
    stadiumId: filters.stadiumId,
    channelIds: filters.channelIds.join(',') || undefined,
    keyword: filters.keyword.trim() || undefined,
  };
}

/**
 * An empty string if there is no moment or it cannot be read.
 */
export function spendTimeText(value: SentMoment): string {
  const moment = value ? readMoment(value) : null;
  return moment ? `${ymd(moment)} ${localClock(moment)}` : '';
}

/**
 * The threshold comes from minAmount, not from the form's filters, and both null and 0 mean that
 * there was none. For 10,000,000 cents the text names members who spent 100,000.00 yuan or more.
 */
export function memberSpendSummaryText(
  { summary, minAmount }: { summary: MemberSpendSummary; minAmount: number | null },
  { start, end }: DaySpan,
): string {
  const span = start ? `${start} 至 ${end}` : `累计至 ${end}`;
  const group = minAmount ? `消费满 ${bareCents(minAmount)} 元的会员` : '有消费的会员';
  return `${span}，${group}共 ${formatNumber(summary.memberCount)} 人，合计 ${symbolFirst(summary.netAmount)}`;
}

/**
 * Refunds are named unless they are 0. Of the last payment, the first ten characters keep the day
 * and drop the time.
 */
export const paymentsText = ({ paidAmount, paymentCount, refundAmount, lastPaidAt }: MemberSpendRow) =>
  joined([
    `实付 ${symbolFirst(paidAmount)}（${formatNumber(paymentCount)} 笔）`,
    refundAmount !== 0 && `退款 ${symbolFirst(refundAmount)}`,
    !!lastPaidAt && `最近 ${spendTimeText(lastPaidAt).slice(0, 10)}`,
  ]);
