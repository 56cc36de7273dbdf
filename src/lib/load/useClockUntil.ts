import { useEffect, useState } from 'react';

/** The time in milliseconds, read again at each interval until it has reached `endMs`. */
export function useClockUntil(endMs: number, intervalMs: number): number {
  const [now, setNow] = useState(Date.now);
  const running = now < endMs;
  useEffect(() => {
    if (!running) return;
    const timer = setInterval(() => setNow(Date.now()), intervalMs);
    return () => clearInterval(timer);
  }, [running, intervalMs]);
  return now;
}
