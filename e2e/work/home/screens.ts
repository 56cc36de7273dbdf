/*
 * Lists the staff home's screens by address, each with the person it is opened as.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work': { as: PEOPLE.manager },
  '/work/common-menu': { as: PEOPLE.owner },
  '/work/me': { as: PEOPLE.coach },
  '/work/sales/review': { as: PEOPLE.advisor },
  '/work/notifications': { as: PEOPLE.advisor },
};
