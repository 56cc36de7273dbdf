import { PEOPLE } from '../../core/cast.ts';
import type { Subject } from '../../http/subject.ts';
import { settings } from '../../settings.ts';
import { setPassword } from './passwords.ts';
import { authRoutes } from './routes.ts';

export const session: Subject = {
  routes: authRoutes,
  seed() {
    for (const person of Object.values(PEOPLE)) {
      if (person !== PEOPLE.newcomer) setPassword(person.id, settings.seedPassword);
    }
  },
};
