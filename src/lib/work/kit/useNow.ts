import { useEffect, useState } from 'react';

import { onForeground } from '@/lib/device/appState';
import { MINUTE_MS } from '@/lib/format/time';

/** The time in milliseconds, read again at each interval and whenever the app comes to the foreground. */
export function useNow(intervalMs = MINUTE_MS): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const read = () => setNow(Date.now());
    const timer = setInterval(read, intervalMs);
    const stopListening = onForeground(read);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [intervalMs]);
  return now;
}

export const useToday = () => new Date(useNow());
