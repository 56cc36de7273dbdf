import { useCallback } from 'react';

import { isForeground, onForeground } from '@/lib/device/appState';
import { TIME_LIMIT_MS, withTimeLimit } from '@/lib/http/timeLimit';

import { useLatest } from './useLatest';
import { useShownEffect } from './useShownEffect';

interface PollingOptions {
  enabled?: boolean;
  /** Also asks at once whenever polling starts. */
  immediate?: boolean;
}

/** One tick at a time, none in the background, one at once on coming back. Answers how to stop. */
export function startPolling(tick: () => unknown, intervalMs: number, immediate: boolean): () => void {
  let ticking = false;
  async function poll() {
    if (ticking || !isForeground()) return;
    ticking = true;
    try {
      // One that hangs would hold back all later ones.
      await withTimeLimit(TIME_LIMIT_MS.read, async () => tick());
    } catch {
      // The next tick asks again.
    }
    ticking = false;
  }

  const timer = setInterval(poll, intervalMs);
  const stopListening = onForeground(poll);
  if (immediate) void poll();
  return () => {
    clearInterval(timer);
    stopListening();
  };
}

/** Asks again every `intervalMs` while the screen has the focus and the app is in the foreground. */
export function usePolling(tick: () => unknown, intervalMs: number, options: PollingOptions = {}): void {
  const { enabled = true, immediate = false } = options;
  const latestTick = useLatest(tick);
  useShownEffect(
    useCallback(
      () => (enabled ? startPolling(latestTick, intervalMs, immediate) : undefined),
      [enabled, immediate, intervalMs, latestTick],
    ),
  );
}
