import type { Subject } from '../../http/subject.ts';
import { callRoutes } from './callRoutes.ts';
import { lineRoutes } from './lineRoutes.ts';
import { seed } from './seed.ts';

/**
 * Bundles the calls' seed with the merged routes for lines and calls.
 */
export const workCalls: Subject = { seed, routes: { ...lineRoutes, ...callRoutes } };
