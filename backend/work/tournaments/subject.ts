/*
 * Joins the tournament routes and their seed into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedCups } from './seed.ts';

export const workTournaments: Subject = { routes, seed: seedCups };
