/*
 * Joins the seed data and the routes of courses and classes into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { classRoutes } from './classRoutes.ts';
import { courseRoutes } from './courseRoutes.ts';
import { seed } from './seed.ts';

export const workClasses: Subject = { seed, routes: { ...courseRoutes, ...classRoutes } };
