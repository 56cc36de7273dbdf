import { chinaDay, MINUTE_MS } from '@/lib/format/time';
import { createSignal } from '@/lib/load/signal';

/** Announced when a reply has shown that the phone's clock is wrong by a minute or more. */
export const clockCorrected = createSignal();

/** Announced when today turns out to be another day, so that lists of a day are loaded anew. */
export const dayCorrected = createSignal();

let aheadMs = 0;

/** The time by the backend's clock, in milliseconds. Phones' clocks are wrong, and the backend sets the deadlines. */
export const serverNow = () => Date.now() + aheadMs;

export const serverDate = () => new Date(serverNow());

/** Sets the clock by the `Date` of a reply, the second in which it was sent. That was between `askedAt` and now. */
export function followServerClock(date: string | null, askedAt: number): void {
  const sentAt = Date.parse(date ?? '');
  if (Number.isNaN(sentAt)) return;
  // The clock changes only as far as this reply proves it wrong, so that countdowns do not jump.
  const before = aheadMs;
  aheadMs = Math.min(Math.max(aheadMs, sentAt - Date.now()), sentAt + 999 - askedAt);
  if (Math.abs(aheadMs - before) >= MINUTE_MS) clockCorrected.announce();
  if (chinaDay(serverNow()) !== chinaDay(Date.now() + before)) dayCorrected.announce();
}
