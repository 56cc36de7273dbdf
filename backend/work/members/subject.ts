import type { Subject } from '../../http/subject.ts';
import { phoneRoutes } from './phoneRoutes.ts';
import { memberRoutes } from './routes.ts';
import { seed } from './seed.ts';

export const workMembers: Subject = {
  seed,
  // The phone routes first: "/phone-operations" would pass for an id.
  routes: { ...phoneRoutes, ...memberRoutes },
};
