/*
 * Pairs the writing routes for candidates with one person under `by` and another under `notBy`,
 * plus the values to send. The routes with an id share one applied candidate.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { CANDIDATE } from '../cast.ts';

const { hr, manager, advisor, twoBusinesses: otherManager } = PEOPLE;
const values = { id: CANDIDATE.applied };

export const GUARDS: Guards = {
  'POST /api/hr/candidates': { by: manager, notBy: otherManager, values: { stadiumId: STORE.chaoyang } },
  'POST /api/hr/candidates/:id/events': { by: manager, notBy: otherManager, values },
  'PATCH /api/hr/candidates/:id/profile': { by: hr, notBy: advisor, values },
  'POST /api/hr/candidates/:id/attachments': { by: hr, notBy: advisor, values },
};
