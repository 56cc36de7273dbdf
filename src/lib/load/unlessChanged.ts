/**
 * For a setter, after a request: sets `next` only if the value is still the one that was sent.
 * `setText(unlessChanged(text, ''))` empties a field, unless the user has typed on.
 */
export const unlessChanged =
  <T>(sent: T, next: T) =>
  (now: T): T =>
    Object.is(now, sent) ? next : now;
