/*
 * Names the staff page and the account that opens it.
 */
import { PEOPLE } from '../../../../backend/core/cast.ts';
import type { Screens } from '../../../support/examples.ts';

export const SCREENS: Screens = {
  '/work/hq/staff': { as: PEOPLE.hr },
};
