/*
 * Opens both buddy routes as the same regular member.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/buddy': { as: PEOPLE.regular },
  '/buddy-map': { as: PEOPLE.regular },
};
