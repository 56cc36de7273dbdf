/*
 * Joins the growth and review routes with their seed data into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { growthRoutes } from './growthRoutes.ts';
import { reviewRoutes } from './reviewRoutes.ts';
import { seed } from './seed.ts';

export const workCoaching: Subject = { seed, routes: { ...growthRoutes, ...reviewRoutes } };
