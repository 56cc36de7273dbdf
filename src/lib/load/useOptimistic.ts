import { useState } from 'react';

import { eachSignal, type Signals } from './signal';

interface OptimisticChange<T> {
  from: T;
  to: T;
  /** Puts a value on the screen. */
  show: (value: T) => unknown;
  /** May answer the value as the server now has it, which then replaces the guess. */
  request: () => Promise<T | void>;
  /** Told once the value may have changed, so that other screens show it too. */
  announces?: Signals;
  /** Told whenever the value goes back to what it was. */
  onError?: (error: unknown) => void;
  /** Tells the rows of a list apart: each has at most one change under way. */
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
