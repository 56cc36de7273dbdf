import type { Subject } from '../../http/subject.ts';
import { levers } from './levers.ts';
import { orderRoutes } from './orderRoutes.ts';
import { reviewRoutes } from './reviews.ts';
import { routes } from './routes.ts';
import { seedCourses } from './seed.ts';

// The store settings stand before the lessons, whose ":id" would match their address too.
export const course: Subject = {
  routes: { ...orderRoutes, ...reviewRoutes, ...routes },
  levers,
  seed: seedCourses,
};
