/*
 * Joins the routes for plays and their seed into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedPlays } from './seed.ts';

export const workPlays: Subject = { routes, seed: seedPlays };
