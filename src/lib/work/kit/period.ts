// A period of a form: two days or two "YYYY-MM-DD HH:mm", of which one may be left open as the empty text.
import type { DaySpan } from '@/lib/format/daySpan';

export type PeriodEnd = 'start' | 'end';

export interface PeriodRules {
  time?: boolean;
  openEnded?: boolean;
  required?: boolean;
}

export interface PeriodDraft {
  days: DaySpan;
  times: Record<PeriodEnd, string>;
  /** An open end keeps its day and time, in case it is closed again. */
  open: PeriodEnd | null;
}

export function periodDraft(
  { start, end }: DaySpan,
  defaultTime: readonly [string, string],
  openEnded = false,
): PeriodDraft {
  const emptyEnd = start ? 'end' : 'start';
  return {
    days: { start: start.slice(0, 10), end: end.slice(0, 10) },
    times: { start: start.slice(11, 16) || defaultTime[0], end: end.slice(11, 16) || defaultTime[1] },
    open: openEnded && !start !== !end ? emptyEnd : null,
  };
}

/** The days that the calendar marks. With one end open, only the other end's day. */
export function markedDays({ days, open }: PeriodDraft): DaySpan {
  if (!open) return days;
  const day = open === 'start' ? days.end : days.start;
  return { start: day, end: day };
}

/** With one end open, the other end gets the day that was just tapped, which the calendar always reports as the end. */
export function withTappedDays(draft: PeriodDraft, tapped: DaySpan): PeriodDraft {
  if (!draft.open) return { ...draft, days: tapped };
  return { ...draft, days: { ...draft.days, [draft.open === 'start' ? 'end' : 'start']: tapped.end } };
}

/** An end without a day takes the other's: most periods end on the day on which they begin. */
export function withEndToggled({ days, times, open }: PeriodDraft, end: PeriodEnd): PeriodDraft {
  const { start, end: last } = days;
  return { days: { start: start || last, end: last || start }, times, open: open === end ? null : end };
}

export function periodValue({ days, times, open }: PeriodDraft, time = false): DaySpan {
  const valueOf = (end: PeriodEnd) => {
    if (open === end) return '';
    return time && days[end] ? `${days[end]} ${times[end]}` : days[end];
  };
  return { start: valueOf('start'), end: valueOf('end') };
}

/** The first fault, or null. */
export function validatePeriod(
  draft: PeriodDraft,
  { time, openEnded, required }: PeriodRules,
): string | null {
  const { start, end } = periodValue(draft, time);
  if ((!start && draft.open !== 'start') || (!end && draft.open !== 'end')) {
    return openEnded ? '请选择日期，或把这一端设为「不限」' : '请先选择日期';
  }
  if (draft.open) return required ? '开始和结束都要选择' : null;
  if (time) return end > start ? null : '结束时间要晚于开始时间';
  return end >= start ? null : '结束日期不能早于开始日期';
}

export function periodConfirmText({ days, open }: PeriodDraft): string {
  const start = open === 'start' ? '不限' : days.start || '开始';
  const end = open === 'end' ? '不限' : days.end || '结束';
  return `确定 ${start} 至 ${end}`;
}

export const periodText = ({ start, end }: DaySpan) =>
  start || end ? `${start || '不限'} 至 ${end || '不限'}` : '';
