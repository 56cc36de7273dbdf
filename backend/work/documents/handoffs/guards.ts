/*
 * Lists the POST routes of cost handoffs with a right and a wrong caller. Finance is wrong for the
 * review because that handoff still waits for the manager's confirmation.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { HANDOFF } from './cast.ts';

const { hr, finance, manager } = PEOPLE;

export const GUARDS: Guards = {
  'POST /api/approvals/financial/cost-handoffs': {
    by: hr,
    notBy: manager,
    values: { stadiumId: STORE.chaoyang },
  },
  'POST /api/approvals/financial/cost-handoffs/:id/review': {
    by: manager,
    notBy: finance,
    values: { id: HANDOFF.atRegion, action: 'approve', note: '无误' },
  },
  'POST /api/approvals/financial/cost-handoffs/:id/withdraw': {
    by: hr,
    notBy: finance,
    values: { id: HANDOFF.atFinance, note: '重新核对' },
  },
};
