import { useState } from 'react';

/** What a load depends on. Entries compare by identity, so a list or record must be a stable one. */
export type LoadKey = readonly unknown[];

const sameKey = (a: LoadKey, b: LoadKey) => a.length === b.length && a.every((v, i) => Object.is(v, b[i]));

/** One value for each key, replaced in the very drawing in which the key changes. */
export function usePerKey<T>(key: LoadKey, create: (previous?: T) => T): T {
  const [held, setHeld] = useState(() => ({ key, value: create() }));
  if (sameKey(held.key, key)) return held.value;
  const next = { key, value: create(held.value) };
  setHeld(next);
  return next.value;
}
