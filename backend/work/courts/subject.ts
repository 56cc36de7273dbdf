/*
 * Joins the seed, routes and light levers of the courts desk into one subject; a route key defined
 * twice would take the later spread.
 */
import type { Subject } from '../../http/subject.ts';
import { bookingRoutes } from './bookingRoutes.ts';
import { gridRoutes } from './gridRoutes.ts';
import { lightLevers, lightRoutes } from './lights.ts';
import { orderRoutes } from './orderRoutes.ts';
import { seedCourtDesk } from './seed.ts';

export const workCourts: Subject = {
  seed: seedCourtDesk,
  routes: { ...gridRoutes, ...bookingRoutes, ...orderRoutes, ...lightRoutes },
  levers: lightLevers,
};
