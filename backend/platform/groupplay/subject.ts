/*
 * Joins the routes of store plays and member plays into one subject, together with their seed.
 */
import type { Subject } from '../../http/subject.ts';
import { memberPlayRoutes } from './memberPlayRoutes.ts';
import { seedGroupPlays } from './seed.ts';
import { storePlayRoutes } from './storePlays.ts';

export const groupplay: Subject = {
  routes: { ...storePlayRoutes, ...memberPlayRoutes },
  seed: seedGroupPlays,
};
