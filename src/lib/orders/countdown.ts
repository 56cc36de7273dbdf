import { DAY_MS, epochMs, pad2 } from '@/lib/format/time';
import { useNow } from '@/lib/load/useNow';

/** Unix seconds or milliseconds, or a date-time text. */
type Deadline = number | string | null | undefined;

/** Milliseconds since the epoch; 0 without a usable deadline. */
export function parseDeadline(deadline: Deadline): number {
  if (!deadline) return 0;
  // Not every engine reads a blank between the day and the time.
  const ms = typeof deadline === 'number' ? epochMs(deadline) : Date.parse(deadline.replace(' ', 'T'));
  return Number.isFinite(ms) ? ms : 0;
}

/** "09:59", and from one hour on "1:01:01". A second that has begun counts. */
export function fmtCountdown(ms: number): string {
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  const hours = Math.floor(seconds / 3600);
  const clock = `${pad2(Math.floor(seconds / 60) % 60)}:${pad2(seconds % 60)}`;
  return hours > 0 ? `${hours}:${clock}` : clock;
}

/** Nobody counts the hours of a month. The receipt for a sale at the desk can be paid for a year. */
const FAR_MS = 30 * DAY_MS;

export interface CountdownState {
  /** 0 without a deadline, or while it is far away. */
  deadlineMs: number;
  leftMs: number;
  expired: boolean;
  text: string;
}

export function useCountdown(deadline: Deadline): CountdownState {
  const endMs = parseDeadline(deadline);
  const leftMs = Math.max(0, endMs - useNow(1000, endMs));
  const deadlineMs = leftMs > FAR_MS ? 0 : endMs;
  return { deadlineMs, leftMs, expired: deadlineMs > 0 && leftMs === 0, text: fmtCountdown(leftMs) };
}
