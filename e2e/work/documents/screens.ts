import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../support/examples.ts';

export const SCREENS: Screens = {
  '/work/finance/document-new': { as: PEOPLE.manager, params: { kind: 'reimbursement' } },
};
