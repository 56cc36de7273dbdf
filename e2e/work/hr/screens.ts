/*
 * Pairs HR and referral routes with the account that opens them, and gives the dynamic route a
 * section to show.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/hr/[section]': { as: PEOPLE.hr, params: { section: 'hiring' } },
  '/work/hr/attendance': { as: PEOPLE.hr },
  '/work/hr/employees': { as: PEOPLE.hr },
  '/work/hr/notices': { as: PEOPLE.hr },
  '/work/hr/referral-rewards': { as: PEOPLE.hr },
  '/work/referrals': { as: PEOPLE.coach },
};
