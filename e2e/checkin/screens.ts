/*
 * Maps the check-in route to the member who opens it.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/checkin/member': { as: PEOPLE.regular },
};
