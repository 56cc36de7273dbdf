// What a card has paid for: each record's texts, and the filters over a card's records.
import { formatNumber } from '@/lib/format/number';
import { joined, yesOrNo } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import { dateOnly, humanDate, humanDateTime } from '@/lib/work/kit/dates';
import { bareCents, formatCents } from '@/lib/work/kit/money';
import type { LabeledOption } from '@/lib/work/kit/options';
import type { TintRole } from '@/lib/work/kit/statusTint';

import { ITEM_TYPE } from './labels';
import type { CardConsumeLog } from './types';
import { worthWithUnit } from './worth';

/**
 * Turns the deductions of a card into texts for a list and its details, and narrows them by
 * course, status and day. The small text functions build on one another: the type label serves the
 * title, the meta line and the detail rows, and the worth text serves both the list and the
 * details. Filtering rests on usageDate, which gives each record one day. Nothing here keeps
 * state, and the current time is passed in by the caller.
 */
const CANCELLED = 3;

/**
 * Also the source of the filter options. A code without an entry reads as 未知 and cannot be picked
 * as a filter.
 */
const USAGE_STATUS: Record<number, { text: string; kind: TintRole }> = {
  1: { text: '待支付', kind: 'pending' },
  2: { text: '成功', kind: 'done' },
  3: { text: '已取消', kind: 'canceled' },
  4: { text: '已退款', kind: 'canceled' },
  6: { text: '部分退款', kind: 'pending' },
};

/**
 * Object.entries gives the codes as strings; without Number they would never equal a log's numeric
 * status.
 */
export const USAGE_STATUS_OPTIONS: LabeledOption<number>[] = Object.entries(USAGE_STATUS).map(
  ([code, { text }]) => ({ value: Number(code), label: text }),
);

export const USAGE_DEFAULT_STATUSES: readonly number[] = [1, 2];

const USAGE_TYPE_LABEL: Record<string, string> = {
  schedule: '约课',
  space: '订场',
  play: '约球',
  store: '商城',
  goods: '商城',
};

const USAGE_SIGN_TEXT: Record<number, string> = { 1: '未点到', 2: '已签到', 3: '未到', 4: '请假' };

export const NO_USAGE = '这张卡还没有使用记录';

export const usageCanceled = (log: CardConsumeLog) => log.status === CANCELLED;

export const usageStatus = (log: CardConsumeLog) =>
  USAGE_STATUS[log.status] ?? { text: '未知', kind: 'neutral' };

export const usageTypeLabel = (log: CardConsumeLog) => USAGE_TYPE_LABEL[log.orderType] ?? '扣卡';

/**
 * Uses `||` so that an empty name or title, not just a missing one, passes on to the next.
 */
export const usageTitle = (log: CardConsumeLog) => log.booking?.name || log.title || usageTypeLabel(log);

export const usageMetaText = (log: CardConsumeLog) =>
  joined([usageTypeLabel(log), log.stadiumName, log.booking?.coachName]);

/**
 * For an amount card the first figure that is not 0 is used, with orderConsumeWorth ahead because
 * it is in cents while worth may be in yuan. With 2500 and 25, the text is made from 2500.
 */
export function usageWorthText({ itemType, category, orderConsumeWorth, worth, amount }: CardConsumeLog) {
  if (itemType === ITEM_TYPE.days) return '有效期内使用';
  if (itemType === ITEM_TYPE.amount) return `${bareCents(orderConsumeWorth || worth || amount)} 元`;
  return worthWithUnit(worth, itemType, category);
}

/**
 * A card of days gets no minus sign, since its text is a phrase and not a quantity.
 */
export const usageTakenText = (log: CardConsumeLog) =>
  `${log.itemType === ITEM_TYPE.days ? '' : '-'}${usageWorthText(log)}`;

export function usageWhenText({ booking, reserveDate, createdAt }: CardConsumeLog, now: Date): string {
  // The year is added only when it differs from that of `now`: in 2025, a day in 2024 starts with
  // 2024年.
  const dayText = (day: string) =>
    `${day.startsWith(String(now.getFullYear())) ? '' : `${day.slice(0, 4)}年`}${humanDate(day, now)}`;
  if (booking) return `${dayText(booking.date)} ${timeSpanText(booking.startMin, booking.endMin)}`;
  return reserveDate ? dayText(reserveDate) : humanDateTime(createdAt, true);
}

/**
 * A false, undefined or empty value means that the row is left out, which lets a condition stand
 * in the value's place.
 */
type Row = [label: string, value: string | false | undefined];

function bookingRows(log: CardConsumeLog): Row[] {
  const { booking } = log;
  if (!booking) return [['预约日期', log.reserveDate]];
  // Attendance says nothing once the order or the enrolment was cancelled, so either one hides
  // that row.
  const wasCalledOff = usageCanceled(log) || booking.enrollmentStatus === CANCELLED;
  return [
    ['教学计划', booking.name],
    ['上课日期', booking.date],
    ['上课时间', timeSpanText(booking.startMin, booking.endMin)],
    ['教练', booking.coachName || '未记录'],
    ['上课场地', booking.spaceName],
    ['到课情况', !wasCalledOff && USAGE_SIGN_TEXT[booking.signStatus]],
    ['是否为私教', yesOrNo(booking.isPrivate)],
    ['是否为体验', booking.isTrial !== undefined && yesOrNo(booking.isTrial)],
  ];
}

/**
 * The order of the array is the order shown. The title is skipped when it repeats the lesson's
 * name, and an orderAmount of 0 still gets its row because only null is excluded.
 */
export function usageDetailRows(log: CardConsumeLog): { label: string; value: string }[] {
  const rows: Row[] = [
    ['订单编号', log.orderNo || '历史记录'],
    ['订单状态', usageStatus(log).text],
    ['消费类型', usageTypeLabel(log)],
    ['消费门店', log.stadiumName],
    ...bookingRows(log),
    ['订单内容', log.title !== log.booking?.name && log.title],
    ['卡内消耗', usageWorthText(log)],
    ['折合金额', log.migrationReadOnly ? '未记录' : formatCents(log.amount)],
    ['订单原价', log.orderAmount !== null && formatCents(log.orderAmount)],
    ['会员卡', log.cardName],
    ['会员', joined([log.memberName, log.memberPhone])],
    ['销售顾问', log.advisorName],
    ['支付备注', log.paymentRemark],
    ['预订时间', humanDateTime(log.createdAt, true)],
    ['记录来源', log.migrationReadOnly && '历史扣卡记录'],
  ];
  return rows.flatMap(([label, value]) => (value ? { label, value } : []));
}

/**
 * The lesson's day comes first, then the reserved day, then the day of creation. Cutting to ten
 * characters drops a time of day, which would upset the comparison in filterUsageLogs.
 */
export const usageDate = ({ booking, reserveDate, createdAt }: CardConsumeLog) =>
  (booking?.date || reserveDate).slice(0, 10) || dateOnly(createdAt);

/**
 * One option per course, in the order of the logs, named as in the first log that has it. Records
 * without a course id are passed over, and a blank name becomes 课程 with the id.
 */
export function usageCourseOptions(logs: readonly CardConsumeLog[]): LabeledOption<number>[] {
  const names = new Map<number, string>();
  for (const { booking } of logs) {
    if (booking?.courseId && !names.has(booking.courseId)) {
      names.set(booking.courseId, booking.courseName.trim());
    }
  }
  return [...names].map(([value, name]) => ({ value, label: name || `课程 ${value}` }));
}

/**
 * Offers just the statuses that occur in these logs, so no option leads to an empty list by
 * itself.
 */
export const usageStatusOptions = (logs: readonly CardConsumeLog[]) =>
  USAGE_STATUS_OPTIONS.filter(({ value }) => logs.some(({ status }) => status === value));

export interface UsageFilters {
  /**
   * Null for every course, records without a lesson included.
   */
  courseId: number | null;
  /** None is every status. */
  statuses: number[];
  /**
   * Empty for no limit by day; dateEnd is then ignored.
   */
  dateStart: string;
  /** Empty for the one day of `dateStart`. */
  dateEnd: string;
}

export const usageFiltersInitial = (): UsageFilters => ({
  courseId: null,
  statuses: [...USAGE_DEFAULT_STATUSES],
  dateStart: '',
  dateEnd: '',
});

/**
 * Days are compared as text, which works while both sides are written as year, month and day with
 * leading zeros. Both ends are included: a start of 2024-05-03 with no end keeps that day alone.
 */
export const filterUsageLogs = (
  logs: readonly CardConsumeLog[],
  { courseId, statuses, dateStart, dateEnd }: UsageFilters,
) =>
  logs.filter(
    (log) =>
      (courseId === null || log.booking?.courseId === courseId) &&
      (statuses.length === 0 || statuses.includes(log.status)) &&
      (!dateStart || (dateStart <= usageDate(log) && usageDate(log) <= (dateEnd || dateStart))),
  );

/**
 * `total` counts the records before filtering. The hint to show all statuses appears only when
 * status is the sole filter, as with a course or day set, lifting the status might still leave
 * nothing.
 */
export function usageEmptyText(total: number, { courseId, statuses, dateStart }: UsageFilters): string {
  if (total === 0) return NO_USAGE;
  return statuses.length > 0 && courseId === null && !dateStart
    ? `按当前状态没有记录；这张卡共有 ${formatNumber(total)} 条使用记录，点「全部状态」查看`
    : '没有符合筛选条件的使用记录';
}
