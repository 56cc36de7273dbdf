/*
 * Names for each hiring route one person who may call it, one who may not, and the values to call
 * it with. The requests come from the seeded cast, so each entry depends on the state in which its
 * request was seeded.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { HIRING_REQUEST } from '../cast.ts';

const { owner, hr, manager, finance } = PEOPLE;
const { inReview, unassigned, recruiting, resultInReview } = HIRING_REQUEST;
const post = { stadiumId: STORE.chaoyang, role: 'coach' };
/**
 * Adds a note to the id, so entries can share one form of call whether or not their route reads
 * it.
 */
const of = (id: number) => ({ id, note: '已核对' });

/**
 * Rank alone does not decide: the request in review waits for HR, so the owner is the one refused
 * there. The result in review waits for the manager, and HR may withdraw it but not review it.
 */
export const GUARDS: Guards = {
  'POST /api/hiring-requests': { by: manager, notBy: finance, values: post },
  'PUT /api/hiring-requests/capacity': { by: owner, notBy: hr, values: post },
  'POST /api/hiring-requests/:id/review': {
    by: hr,
    notBy: owner,
    values: { ...of(inReview), action: 'approve' },
  },
  'POST /api/hiring-requests/:id/withdraw': { by: manager, notBy: hr, values: of(inReview) },
  'POST /api/hiring-requests/:id/assign-lead': { by: hr, notBy: manager, values: of(recruiting) },
  'POST /api/hiring-requests/:id/assign': { by: hr, notBy: manager, values: of(recruiting) },
  'POST /api/hiring-requests/:id/accept': { by: hr, notBy: owner, values: of(recruiting) },
  'PATCH /api/hiring-requests/:id': { by: hr, notBy: PEOPLE.twoBusinesses, values: of(unassigned) },
  'POST /api/hiring-requests/:id/result': { by: hr, notBy: manager, values: of(recruiting) },
  'POST /api/hiring-requests/:id/result-review': {
    by: manager,
    notBy: hr,
    values: { ...of(resultInReview), action: 'approve' },
  },
  'POST /api/hiring-requests/:id/result-withdraw': { by: hr, notBy: manager, values: of(resultInReview) },
};
