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
    // The first reply may have come while the screen was drawn.
    correct();
    return clockCorrected.listen(correct);
  }, [clock]);

  useEffect(() => {
    if (!running) return;
    let timer: ReturnType<typeof setTimeout>;
    // By the clock's own full seconds, so that two countdowns never show different ones.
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

/** When the screen was opened. Only the first reply may tell the right time, so a correction counts. */
export const useOpenedAt = () => useNow(MINUTE_MS, 0);

export const useToday = () => new Date(useNow());
