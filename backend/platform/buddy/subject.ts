/*
 * Gathers the profile, suggestion and map routes under one subject, with the seed that fills its
 * match profiles.
 */
import type { Subject } from '../../http/subject.ts';
import { buddyMapRoutes } from './buddyMap.ts';
import { matchProfileRoutes } from './matchProfile.ts';
import { seedMatchProfiles } from './seed.ts';
import { suggestionRoutes } from './suggestions.ts';

export const buddy: Subject = {
  seed: seedMatchProfiles,
  routes: { ...matchProfileRoutes, ...suggestionRoutes, ...buddyMapRoutes },
};
