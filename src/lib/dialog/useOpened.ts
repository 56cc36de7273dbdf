import { useState } from 'react';

/**
 * `useState` for what a sheet shows. Closing only closes what was open when the component was drawn: a sheet may be
 * left while its change is on its way, and the answer must not close the next sheet.
 */
export function useOpened<T>(closed: T, initial = closed): [T, (next: T) => void] {
  const [held, setHeld] = useState({ value: initial, opening: 0 });

  function set(value: T) {
    setHeld((now) => {
      if (value !== closed) return { value, opening: now.opening + 1 };
      return now.opening === held.opening ? { ...now, value } : now;
    });
  }
  return [held.value, set];
}
