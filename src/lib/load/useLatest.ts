import { useCallback, useInsertionEffect, useRef } from 'react';

/** A function that never changes and always calls the one given at the latest render. */
export function useLatest<A extends unknown[], R>(fn: (...args: A) => R): (...args: A) => R {
  const latest = useRef(fn);
  useInsertionEffect(() => {
    latest.current = fn;
  });
  return useCallback((...args: A) => latest.current(...args), []);
}
