/**
 * For a setter: `next` takes the place of what a request has carried off, unless the user has changed it meanwhile.
 * `setText(unlessChanged(text, ''))` empties a field, but not of the next sentence.
 */
export const unlessChanged =
  <T>(sent: T, next: T) =>
  (now: T): T =>
    Object.is(now, sent) ? next : now;
