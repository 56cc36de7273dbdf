import { useEffect } from 'react';

import { useLatest } from '@/lib/load/useLatest';

const listeners = new Set<() => unknown>();

export function announcePointsSpent(): void {
  for (const listener of listeners) listener();
}

/** For a screen that stays open, beneath or beside a redemption, with the old points or stock on it. */
export function useOnPointsSpent(onSpent: () => unknown): void {
  const listener = useLatest(onSpent);
  useEffect(() => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  }, [listener]);
}
