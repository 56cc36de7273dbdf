import { useEffect, useRef } from 'react';

import { useLatest } from '@/lib/load/useLatest';
import { useRefocus } from '@/lib/load/useRefocus';

const listeners = new Set<() => unknown>();

export function announcePointsSpent(): void {
  for (const listener of listeners) listener();
}

/** For a screen that stays open, beneath or beside a redemption, with the old points or stock on it. */
export function useOnPointsSpent(onSpent: () => unknown): void {
  const heard = useRef(false);
  const listener = useLatest(() => {
    heard.current = true;
    onSpent();
  });
  // Both come back when the cash part is left unpaid, and nothing announces that.
  useRefocus(() => heard.current && onSpent());
  useEffect(() => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  }, [listener]);
}
