/*
 * Joins the card routes, usage lists included, with their seeding into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { cardRoutes } from './routes.ts';
import { seedCards } from './seed.ts';
import { usageRoutes } from './usageRoutes.ts';

export const cards: Subject = { routes: { ...cardRoutes, ...usageRoutes }, seed: seedCards };
