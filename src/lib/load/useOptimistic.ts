import { useState } from 'react';

import { eachSignal, type Signals } from './signal';

interface OptimisticChange<T> {
  from: T;
  to: T;
  /** Puts a value on the screen. */
  show: (value: T) => unknown;
  /** May answer the value that the backend now has, which is then shown. */
  request: () => Promise<T | void>;
  /** Signals for the screens that show the same value. */
  announces?: Signals;
  /** Called after the old value has been put back. */
  onError?: (error: unknown) => void;
  /** The row of a list. Each row has at most one change under way. */
  id?: string | number;
}

/** Makes changes that are shown at once, one at a time for each `id`. */
export function createFlip() {
  const pending = new Set<string | number>();

  return async function flip<T>(change: OptimisticChange<T>): Promise<void> {
    const id = change.id ?? '';
    if (pending.has(id)) return;
    pending.add(id);
    change.show(change.to);
    try {
      const actual = await change.request();
      if (actual !== undefined) change.show(actual);
    } catch (error) {
      change.show(change.from);
      change.onError?.(error);
    } finally {
      pending.delete(id);
      eachSignal(change.announces).forEach((signal) => signal.announce());
    }
  };
}

/** Shows a change at once, and puts it back if it is not made: like, follow, favourite. */
export function useOptimistic() {
  return useState(createFlip)[0];
}
