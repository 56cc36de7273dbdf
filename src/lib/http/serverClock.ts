import { chinaDay, MINUTE_MS } from '@/lib/format/time';
import { createSignal } from '@/lib/load/signal';

/** A reply has shown that the time was off by a minute or more. */
export const clockCorrected = createSignal();

/** Today has turned out to be another day: what was asked for by the day is asked for anew. */
export const dayCorrected = createSignal();

let aheadMs = 0;

/** The time by the backend's clock, in milliseconds. Phones' clocks are wrong, and the backend sets the deadlines. */
export const serverNow = () => Date.now() + aheadMs;

export const serverDate = () => new Date(serverNow());

/** Learns from a reply's `Date`, which names the second in which it was sent: between `askedAt` and now. */
export function followServerClock(date: string | null, askedAt: number): void {
  const sentAt = Date.parse(date ?? '');
  if (Number.isNaN(sentAt)) return;
  // A clock that agrees with this reply is left alone, so that countdowns do not jump about.
  const before = aheadMs;
  aheadMs = Math.min(Math.max(aheadMs, sentAt - Date.now()), sentAt + 999 - askedAt);
  if (Math.abs(aheadMs - before) >= MINUTE_MS) clockCorrected.announce();
  if (chinaDay(serverNow()) !== chinaDay(Date.now() + before)) dayCorrected.announce();
}
