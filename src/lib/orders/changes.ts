// On a wide window the list and an order's detail stand side by side: what one changes, both must show.
import { useCallback } from 'react';

import { useLatest } from '@/lib/load/useLatest';
import { useShownEffect } from '@/lib/load/useShownEffect';

const listeners = new Set<() => unknown>();

export function announceOrderChange(): void {
  for (const listener of listeners) listener();
}

export function useOrderChanges(onChange: () => unknown): void {
  const listener = useLatest(onChange);
  useShownEffect(
    useCallback(() => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    }, [listener]),
  );
}
