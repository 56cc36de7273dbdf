/*
 * Lists the profile screens, including the one for closing an account, each opened as the same
 * member.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/profile': { as: PEOPLE.regular },
  '/profile/edit': { as: PEOPLE.regular },
  '/deactivate': { as: PEOPLE.regular },
};
