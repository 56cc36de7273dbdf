import { useState } from 'react';

import { Unconfirmed } from '@/lib/http/refusal';
import { LATE_MS, untilAnswered } from '@/lib/http/untilAnswered';

import { sameData } from './sameData';
import { eachSignal, type Signals } from './signal';

interface OptimisticChange<T> {
  from: T;
  to: T;
  /** Puts a value on the screen. */
  show: (value: T) => unknown;
  /** May answer the value as the server now has it, which then replaces the guess. */
  request: () => Promise<T | void>;
  /** Reads the value anew. A change that was not answered may have been made, and the next press would undo it. */
  read?: () => Promise<T>;
  /** Told once the value may have changed, so that other screens show it too. */
  announces?: Signals;
  /** Told whenever the value that ends up on the screen is not the one that was asked for. */
  onError?: (error: unknown) => void;
  /** Tells the rows of a list apart: each has at most one change under way. */
  id?: string | number;
}

/** Nobody is asked about a heart, so it is looked after for as long as a tunnel lasts. */
const PAUSES_MS = [2000, 4000, 4000, 4000, 8000, 8000];

/** Makes changes that are shown at once, one at a time for each `id`. */
export function createFlip() {
  const pending = new Set<string | number>();

  return async function flip<T>(change: OptimisticChange<T>): Promise<void> {
    const id = change.id ?? '';
    if (pending.has(id)) return;
    pending.add(id);
    // A record that was read anew says more than what was changed.
    const isAsked = (held: T) =>
      sameData(held, typeof held === 'object' ? { ...held, ...change.to } : change.to);
    change.show(change.to);
    try {
      const actual = await change.request();
      if (actual !== undefined) change.show(actual);
    } catch (error) {
      const read = error instanceof Unconfirmed && change.read;
      const lostAt = Date.now();
      const isSettled = (held: T) => isAsked(held) || Date.now() - lostAt >= LATE_MS;
      const held = read
        ? await untilAnswered(read, isSettled, PAUSES_MS).catch(() => change.from)
        : change.from;
      change.show(held);
      if (!isAsked(held)) change.onError?.(error);
    } finally {
      pending.delete(id);
      eachSignal(change.announces).forEach((signal) => signal.announce());
    }
  };
}

/** Shows a change at once, and puts right what did not come to be: like, follow, favourite. */
export function useOptimistic() {
  return useState(createFlip)[0];
}
