import { useEffect, useState } from 'react';

import { onForeground } from '@/lib/device/appState';
import { MINUTE_MS } from '@/lib/format/time';
import { clockCorrected, serverNow } from '@/lib/http/serverClock';

/** The time in milliseconds, read again at each full interval until `endMs`, and on coming back to the app. */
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
    // Ticks fall on full intervals of the clock, so that two countdowns always agree.
    const waitForTick = () => {
      timer = setTimeout(tick, intervalMs - (clock() % intervalMs));
    };
    function tick() {
      clearTimeout(timer);
      setNow(clock());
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

export const useToday = () => new Date(useNow());
