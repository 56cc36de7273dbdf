import { useState } from 'react';

import { usePolling } from '@/lib/load/usePolling';

import { readClock, type Clock } from './days';

/** The current time, which moves on while the screen stays open, so that cells and lessons become past. */
export function useClock(): Clock {
  const [clock, setClock] = useState(() => readClock());
  function tick() {
    const next = readClock();
    setClock((held) => (held.today === next.today && held.minutes === next.minutes ? held : next));
  }
  usePolling(tick, 5000, { immediate: true });
  return clock;
}
