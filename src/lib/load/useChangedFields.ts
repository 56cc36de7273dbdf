import { useRef } from 'react';

import { sameData } from './sameData';

/**
 * For a form over a record that colleagues can change too. Picks the fields of its body that differ from `saved`, the
 * body with which the form was opened. The caller puts them over the record as it is by then, and sends the whole.
 * `bound` lists fields that only make sense together. A field that was sent once is always picked from then on.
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
