import type { Person } from '../core/cast.ts';
import type { Place } from './connect.ts';

interface Example {
  /** Someone of 晨光体育 who may make the change, and where they work. */
  by: Person;
  place?: Place;
  /** A colleague without the right. */
  notBy: Person;
  /** For the path and the body. They name seeded records or stores of 晨光体育. */
  values: Record<string, unknown>;
  /** It names nothing of 晨光体育, so another business may do the same for itself. */
  anyBusiness?: true;
}

/**
 * Who may call a subject's staff routes that change something: anyone ('open'), any staff member for what is
 * their own ('own'), or as an example says. A subject exports them as `GUARDS` from its `guards.ts`.
 */
export type Guards = Record<string, 'open' | 'own' | Example>;
