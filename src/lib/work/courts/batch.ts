// Weekly batches of bookings and locks. Forms count weekdays from Monday, 1 to 7.
import { formatNumber } from '@/lib/format/number';
import { parseDay, shiftDay } from '@/lib/format/time';

import type { BatchRange } from './api';
import type { LockBatchResult } from './types';

export type BatchKind = 'book' | 'lock';

export interface SpaceBatch {
  multiple: boolean;
  start: string;
  end: string;
  week: number;
}

export const WEEK_OPTIONS = ['周一', '周二', '周三', '周四', '周五', '周六', '周日'].map((label, index) => ({
  value: index + 1,
  label,
}));

export const MAX_BATCH_BOOK_DAYS = 60;
/**
 * datesOf stops collecting at its second argument, so a longer range is cut off silently;
 * batchError finds the cut by asking for one date more.
 */
const MAX_BATCH_DATES = 367;
const SKIPPED_DAYS_NAMED = 8;

/**
 * getDay gives 0 for Sunday, which `|| 7` turns into 7. A day that cannot be parsed counts as
 * Monday.
 */
export function weekOfDate(day: string): number {
  const date = parseDay(day);
  return date ? date.getDay() || 7 : 1;
}

/** The backend counts from Sunday, 0 to 6. */
export const backendWeekday = (week: number) => (week === 7 ? 0 : week);

const weekLabel = (week: number) => WEEK_OPTIONS.find(({ value }) => value === week)?.label;

export const emptyBatch = (): SpaceBatch => ({ multiple: false, start: '', end: '', week: 0 });

/** It begins with the weekday of the day that was chosen on the grid. */
export const toggleBatch = (on: boolean, day: string): SpaceBatch =>
  on ? { ...emptyBatch(), multiple: true, week: weekOfDate(day) } : emptyBatch();

/**
 * The loop compares days as text, which is right only while start, end and the result of shiftDay
 * share one zero-padded year-month-day form.
 */
function datesOf({ multiple, start, end, week }: SpaceBatch, most: number): string[] {
  if (!multiple || !parseDay(start) || !parseDay(end) || !weekLabel(week)) return [];
  const dates: string[] = [];
  // Moves to the first chosen weekday on or after the start. From Sunday (7) to Monday (1) is (1 -
  // 7 + 7) % 7 = 1 day; without the added 7 the remainder would be negative.
  let day = shiftDay(start, (week - weekOfDate(start) + 7) % 7);
  for (; day <= end && dates.length < most; day = shiftDay(day, 7)) dates.push(day);
  return dates;
}

export const batchDates = (batch: SpaceBatch) => datesOf(batch, MAX_BATCH_DATES);

/**
 * Returns the first problem, or '' when the batch may be sent. The weekday is checked before the
 * count, because an unknown weekday also yields no dates and would put "undefined" in that
 * message.
 */
export function batchError(batch: SpaceBatch, kind: BatchKind): string {
  if (!batch.multiple) return '';
  if (!parseDay(batch.start) || !parseDay(batch.end)) return '请输入固定定场时间';
  if (batch.end < batch.start) return '结束日期不能早于开始日期';
  const label = weekLabel(batch.week);
  if (!label) return '请选择每周几';
  const count = batchDates(batch).length;
  if (count === 0) return `所选日期范围内没有${label}，请调整定场时间或每周几`;
  if (kind === 'book' && count > MAX_BATCH_BOOK_DAYS) {
    return `批量定场一次最多 ${formatNumber(MAX_BATCH_BOOK_DAYS)} 个日期，当前有 ${formatNumber(count)} 个，请缩短日期范围`;
  }
  // The request names only the range, so it would lock more days than the summary counts.
  if (datesOf(batch, MAX_BATCH_DATES + 1).length > count) {
    return `批量锁场一次最多 ${MAX_BATCH_DATES} 个日期，请缩短日期范围`;
  }
  return '';
}

/**
 * Checks nothing: an empty batch gives blank dates and weekday 0, so batchError has to pass first
 * when a batch is meant.
 */
export const batchPayload = ({ start, end, week }: SpaceBatch): BatchRange => ({
  dateStart: start,
  dateEnd: end,
  weekdays: [backendWeekday(week)],
});

export function batchSummary(batch: SpaceBatch): string {
  const count = batchDates(batch).length;
  return count
    ? `${batch.start} 至 ${batch.end} 每${weekLabel(batch.week)}，共 ${formatNumber(count)} 天`
    : '';
}

export function bookError(form: { memberId?: number; slotCount: number; batch: SpaceBatch }): string {
  if (form.slotCount === 0) return '请选择场地';
  return form.memberId ? batchError(form.batch, 'book') : '请选择会员';
}

export function lockError(form: { remark: string; slotCount: number; batch: SpaceBatch }): string {
  if (form.slotCount === 0) return '请选择场地';
  return form.remark.trim() ? batchError(form.batch, 'lock') : '请填写锁定备注';
}

/**
 * Days locked are the dates less the results with an error: 12 dates with 10 errors leave 2. This
 * needs at most one result per date.
 */
export function lockBatchResultText({ dates, locked, results }: LockBatchResult): string {
  const skipped = results.filter(({ error }) => error);
  const head = `已锁定 ${formatNumber(dates.length - skipped.length)} 天，共 ${formatNumber(locked.length)} 个时段`;
  if (skipped.length === 0) return head;
  return [
    head,
    `以下 ${skipped.length} 天有冲突已跳过：`,
    ...skipped.slice(0, SKIPPED_DAYS_NAMED).map(({ date, error }) => `${date}：${error}`),
    ...(skipped.length > SKIPPED_DAYS_NAMED ? ['…'] : []),
  ].join('\n');
}
