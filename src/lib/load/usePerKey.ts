import { useState } from 'react';

/** The values on which a load depends. They are compared by identity: a list or record must stay the same object. */
export type LoadKey = readonly unknown[];

const sameKey = (a: LoadKey, b: LoadKey) => a.length === b.length && a.every((v, i) => Object.is(v, b[i]));

/** Holds the value that `create` made for `key`, and makes a new one in the render in which the key changes. */
export function usePerKey<T>(key: LoadKey, create: (previous?: T) => T): T {
  const [held, setHeld] = useState(() => ({ key, value: create() }));
  if (sameKey(held.key, key)) return held.value;
  const next = { key, value: create(held.value) };
  setHeld(next);
  return next.value;
}
