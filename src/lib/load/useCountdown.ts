import { useEffect, useState } from 'react';

const OVER = { endsAt: 0, left: 0 };

/**
 * The seconds left since `start`. They are read from the clock, since timers stop while the app is in the background.
 */
export function useCountdown(seconds = 60): { left: number; start(): void; stop(): void } {
  const [{ endsAt, left }, setCount] = useState(OVER);
  const running = left > 0;

  useEffect(() => {
    if (!running) return;
    const tick = () => setCount({ endsAt, left: Math.max(0, Math.round((endsAt - Date.now()) / 1000)) });
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [endsAt, running]);

  return {
    left,
    start: () => setCount({ endsAt: Date.now() + seconds * 1000, left: seconds }),
    stop: () => setCount(OVER),
  };
}
