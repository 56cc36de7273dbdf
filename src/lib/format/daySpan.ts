// How taps on a calendar become a span of days. Days are "YYYY-MM-DD", whose text order is their order.

/** Both ends are included; an end that is not chosen yet is the empty text. */
export interface DaySpan {
  start: string;
  end: string;
}

export const NO_DAYS: DaySpan = { start: '', end: '' };

export const sameDays = (a: DaySpan, b: DaySpan) => a.start === b.start && a.end === b.end;

/** Single-tap mode: a tap is a whole one-day range, which a later day can widen while `anchor` is set. */
export function tapRangeDay(anchor: string, day: string): DaySpan & { anchor: string } {
  return anchor && day > anchor
    ? { start: anchor, end: day, anchor: '' }
    : { start: day, end: day, anchor: day };
}

export function rangeTapHint(start: string, end: string, anchor: string): string {
  if (!start) return '点一下选一天；要看一段时间，再点一个更晚的日期';
  if (end && end !== start) return `已选 ${start} 至 ${end}；点任意一天重新选`;
  return anchor ? `已选 ${start}；要看一段时间，再点一个更晚的日期` : `已选 ${start}；点别的日期可以改`;
}

/** Two-tap mode: the first tap opens a range, a tap on that day or a later one closes it. */
export function twoTapDay({ start, end }: DaySpan, day: string): DaySpan {
  return start && !end && day >= start ? { start, end: day } : { start: day, end: '' };
}

export function twoTapHint({ start, end }: DaySpan): string {
  if (!start) return '先点开始日期';
  return end ? `${start} 至 ${end}，再点一次可重新选择` : `开始 ${start}，再点结束日期`;
}
