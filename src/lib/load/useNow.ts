import { useEffect, useState } from 'react';

import { onForeground } from '@/lib/device/appState';
import { HOUR_MS, MINUTE_MS } from '@/lib/format/time';
import { clockCorrected, serverNow } from '@/lib/http/serverClock';

/**
 * The time in milliseconds, which moves on with each full interval until `endMs`, also if the app was in the background
 * meanwhile.
 */
export function useNow(intervalMs = MINUTE_MS, endMs = Infinity, clock = serverNow): number {
  const [now, setNow] = useState(clock);
  const running = now < endMs;

  useEffect(() => {
    const correct = () => setNow((held) => (Math.abs(clock() - held) < MINUTE_MS ? held : clock()));
    // The clock may have been corrected since this was drawn.
    correct();
    return clockCorrected.listen(correct);
  }, [clock]);

  useEffect(() => {
    if (!running) return;
    let timer: ReturnType<typeof setTimeout>;
    // Ticks fall on full intervals of the clock, so that two countdowns always agree. A long interval is looked at each
    // minute, since timers stand still while a computer sleeps.
    const lookMs = Math.min(intervalMs, MINUTE_MS);
    const waitForTick = () => {
      timer = setTimeout(tick, lookMs - (clock() % lookMs));
    };
    const intervalOf = (ms: number) => Math.floor(ms / intervalMs);
    function tick() {
      clearTimeout(timer);
      setNow((held) => (intervalOf(held) === intervalOf(clock()) ? held : clock()));
      waitForTick();
    }
    waitForTick();
    const stopListening = onForeground(tick);
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [running, intervalMs, clock]);

  return now;
}

/** The time at which the screen was opened. It changes if the first reply shows that the phone's clock is wrong. */
export const useOpenedAt = () => useNow(MINUTE_MS, 0);

/**
 * The time by which a list names days. It moves on with each half hour, at which lessons and plays begin, and not each
 * minute: all rows are drawn again.
 */
export const useToday = () => new Date(useNow(HOUR_MS / 2));
