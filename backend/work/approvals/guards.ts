/*
 * Pairs the POST routes of approvals and card operations with someone who should get through and
 * someone who should not, and fills each path with a seeded record's id. Routes marked `own` name
 * no such pair.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { APPROVAL, OPERATION } from './cast.ts';

const { manager, advisor, academic, finance, hr } = PEOPLE;

export const GUARDS: Guards = {
  'POST /api/cards/operations/:id/approve': { by: manager, notBy: advisor, values: { id: OPERATION.limit } },
  'POST /api/cards/operations/:id/refuse': {
    by: manager,
    notBy: academic,
    values: { id: OPERATION.leveling },
  },
  'POST /api/approvals': 'own',
  'POST /api/approvals/:id/review': { by: manager, notBy: finance, values: { id: APPROVAL.leave } },
  'POST /api/approvals/:id/withdraw': { by: hr, notBy: manager, values: { id: APPROVAL.seal } },
  'POST /api/hr-approvals/:kind/:id': 'own',
};
