import { useRef } from 'react';

import { sameData } from './sameData';

/**
 * For a form over a record that colleagues can change too: picks from its body what differs from `saved`, the body
 * with which the form began. They go over the record as it stands by then, and the whole is sent. `bound` lists fields
 * that only make sense together. What was sent once is sent again: the record no longer is as it was.
 */
export function useChangedFields<Body extends object>(bound: readonly (keyof Body)[][] = []) {
  const sent = useRef(new Set<keyof Body>());
  return (body: Body, saved: Body): Partial<Body> => {
    const keys = Object.keys(body) as (keyof Body)[];
    for (const key of keys.filter((name) => !sameData(body[name], saved[name]))) {
      for (const name of bound.find((fields) => fields.includes(key)) ?? [key]) sent.current.add(name);
    }
    return Object.fromEntries(
      keys.filter((key) => sent.current.has(key)).map((key) => [key, body[key]]),
    ) as Partial<Body>;
  };
}
