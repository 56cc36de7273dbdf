import type { Subject } from '../../http/subject.ts';
import { matchProfileRoutes } from './matchProfile.ts';
import { seedMatchProfiles } from './seed.ts';

export const buddy: Subject = { seed: seedMatchProfiles, routes: matchProfileRoutes };
