import { useState } from 'react';

interface OptimisticChange<T> {
  from: T;
  to: T;
  /** Puts a value on the screen. */
  show: (value: T) => void;
  /** May answer the value as the server now has it, which then replaces the guess. */
  request: () => Promise<T | void>;
  onError?: (error: unknown) => void;
  /** Tells the rows of a list apart: each has at most one change under way. */
  id?: string | number;
}

async function flip<T>(pending: Set<string | number>, change: OptimisticChange<T>) {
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
  }
}

/** Shows a change at once and puts it back when the request fails: like, follow, favourite. */
export function useOptimistic() {
  const [pending] = useState(() => new Set<string | number>());
  return <T>(change: OptimisticChange<T>) => flip(pending, change);
}
