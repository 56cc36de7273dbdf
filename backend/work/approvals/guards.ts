import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { OPERATION } from './cast.ts';

const { manager, advisor, academic } = PEOPLE;

export const GUARDS: Guards = {
  'POST /api/cards/operations/:id/approve': { by: manager, notBy: advisor, values: { id: OPERATION.limit } },
  'POST /api/cards/operations/:id/refuse': {
    by: manager,
    notBy: academic,
    values: { id: OPERATION.leveling },
  },
  'POST /api/hr-approvals/:kind/:id': 'own',
};
