import { localDayClock } from '@/lib/format/time';

/** Local "YYYY-MM-DD HH:mm". What does not read as a time is shown as it came. */
export function dateTimeText(time: string | number | null | undefined): string {
  if (time == null || time === '') return '—';
  const date = new Date(time);
  return Number.isNaN(date.getTime()) ? String(time) : localDayClock(date);
}
