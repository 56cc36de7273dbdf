import { useCallback } from 'react';

import { isForeground, onForeground } from '@/lib/device/appState';
import { TIME_LIMIT_MS, withTimeLimit } from '@/lib/http/timeLimit';

import { useLatest } from './useLatest';
import { useShownEffect } from './useShownEffect';

interface PollingOptions {
  enabled?: boolean;
  /** Also calls `tick` at once whenever polling starts. */
  immediate?: boolean;
}

/**
 * Calls `tick` every `intervalMs`, one at a time. It pauses in the background and calls it at once on the return.
 * Answers a function that stops it.
 */
export function startPolling(tick: () => unknown, intervalMs: number, immediate: boolean): () => void {
  let ticking = false;
  async function poll() {
    if (ticking || !isForeground()) return;
    ticking = true;
    try {
      // Without a limit, a tick that hangs would stop the polling.
      await withTimeLimit(TIME_LIMIT_MS.read, async () => tick());
    } catch {
      // The next tick tries again.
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

/** Calls `tick` every `intervalMs` while the screen is shown and the app is in the foreground. */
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
