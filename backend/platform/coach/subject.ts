/*
 * Joins the coach routes and their seeding into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedCoaches } from './seed.ts';

export const coach: Subject = { routes, seed: seedCoaches };
