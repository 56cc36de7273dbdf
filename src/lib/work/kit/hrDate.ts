// The date fields of HR and finance forms: "YYYY-MM-DD", with a time "YYYY-MM-DD HH:mm" in Beijing time.
import { isYmd } from './dates';

interface HrDateDraft {
  day: string;
  /** As typed. */
  hour: string;
  minute: string;
}

/** A label that spells out the date format asks for a calendar; null for any other label. */
export function dateFieldOf(label: string): { label: string; time: boolean } | null {
  if (!label.includes('YYYY-MM-DD')) return null;
  return { label: label.replace(/ YYYY-MM-DD( HH:mm)?/, ''), time: label.includes('HH:mm') };
}

export const hrDateDraft = (value: string, today: string): HrDateDraft => ({
  day: isYmd(value.slice(0, 10)) ? value.slice(0, 10) : today,
  hour: value.slice(11, 13) || '09',
  minute: value.slice(14, 16) || '00',
});

const isBelow = (text: string, limit: number) => /^\d{1,2}$/.test(text) && Number(text) < limit;

/** Null while the typed time is no time of day. */
export function hrDateValue({ day, hour, minute }: HrDateDraft, time: boolean): string | null {
  if (!time) return day;
  if (!isBelow(hour, 24) || !isBelow(minute, 60)) return null;
  return `${day} ${hour.padStart(2, '0')}:${minute.padStart(2, '0')}`;
}
