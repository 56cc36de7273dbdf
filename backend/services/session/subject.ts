/*
 * Joins the sign-in routes to their seed, which gives the seeded people a password.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Subject } from '../../http/subject.ts';
import { settings } from '../../settings.ts';
import { seedPasswords } from './passwords.ts';
import { authRoutes } from './routes.ts';

export const session: Subject = {
  routes: authRoutes,
  seed() {
    // The newcomer starts without one, and so signs in by code.
    const memberIds = Object.values(PEOPLE)
      .map(({ id }) => id)
      .filter((id) => id !== PEOPLE.newcomer.id);
    seedPasswords(memberIds, settings.seedPassword);
  },
};
