/*
 * Tells which person opens each finance document screen, and starts the new document form as a
 * reimbursement.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/finance/document-new': { as: PEOPLE.manager, params: { kind: 'reimbursement' } },
  '/work/finance/documents': { as: PEOPLE.manager },
  '/work/finance/cost-handoffs': { as: PEOPLE.hr },
  '/work/finance/leases': { as: PEOPLE.finance },
};
