import type { Person } from '../../backend/core/cast.ts';

export interface Example {
  /** The person whose screen it is: the coach for a coach's screen, not the owner for all. Null is a guest. */
  as: Person | null;
  /** Parameters with which the screen has something to show. */
  params?: Record<string, string | number>;
  /** The words of a refusal that is an ordinary answer to this screen. Any other refusal fails it. */
  refusal?: string;
  /** The words of a hint that sounds like a dead end, but belongs on this person's screen. */
  hint?: string;
}

/**
 * A subject's `screens.ts` exports `SCREENS`: an example for each of its routes, by the route's pattern.
 * Plain Node and jest both read these files, so they import nothing but the backend's casts and clock.
 */
export type Screens = Record<string, Example>;
