/*
 * Maps each approvals address to the person its screen is opened as.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/approvals': { as: PEOPLE.owner },
  '/work/approvals/card-ops': { as: PEOPLE.manager },
  '/work/approvals/refunds': { as: PEOPLE.finance },
};
