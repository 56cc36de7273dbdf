/*
 * Words a booking for display: its title, its day, its length and the labelled lines of its
 * details. A value that is absent travels as '' up to bookingLines, whose last step drops such
 * lines. The current time is handed in, so one moment can serve a whole screen.
 */
import { formatCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { clockMinutes, dayAndWeekday, daysUntil, parseDay } from '@/lib/format/time';

import { type MyBooking } from './myBookingEntries';

/** "5月1日 周三 · 明天" */
export function dayLabel(day: string, now: number): string {
  const date = parseDay(day);
  if (!date) return '时间待定';
  // Past days and those beyond the day after tomorrow fall outside the array, and the label then
  // has no such word.
  const near = ['今天', '明天', '后天'][daysUntil(date, new Date(now))];
  return joined([dayAndWeekday(day), near]);
}

/** "1.5 小时" or "45 分钟"; nothing for an end that is missing or past midnight. */
export function durationText(start: string, end: string): string {
  const minutes = start && end ? clockMinutes(end) - clockMinutes(start) : 0;
  if (minutes <= 0) return '';
  // Rounds to tenths of an hour: 75 minutes / 6 is 12.5, rounded to 13, which gives 1.3.
  return minutes < 60 ? `${minutes} 分钟` : `${Math.round(minutes / 6) / 10} 小时`;
}

function timeText({ start, end }: MyBooking): string {
  if (!start) return '全天';
  const duration = durationText(start, end);
  return `${start}${end && ` - ${end}`}${duration && `（${duration}）`}`;
}

/** A court booking goes by its store. */
export const bookingTitle = ({ kind, stadiumName, place, title }: MyBooking) =>
  (kind === 'space' && (stadiumName || place)) || title;

/**
 * A court booking has its store as the title already, so that line stays empty and is dropped.
 */
export function bookingLines(booking: MyBooking, now: number) {
  const isCourt = booking.kind === 'space';
  const paid = [booking.amount > 0 && formatCents(booking.amount), booking.payWay];
  return [
    { label: '日期', value: dayLabel(booking.date, now) },
    { label: '时间', value: timeText(booking), strong: true },
    { label: '门店', value: isCourt ? '' : booking.stadiumName || booking.place },
    { label: '场地', value: booking.spaceName, strong: isCourt },
    { label: '教练', value: booking.coachName },
    { label: '金额', value: joined(paid) },
    { label: '订单号', value: booking.orderNo },
  ].filter(({ value }) => value !== '');
}
