/*
 * Joins the seed and both route tables of this folder into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { contractRoutes } from './contractRoutes.ts';
import { seed } from './seed.ts';
import { templateRoutes } from './templateRoutes.ts';

export const workEsign: Subject = { seed, routes: { ...templateRoutes, ...contractRoutes } };
