/*
 * Lists the login screen for a guest and the password and settings screens for a member.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/login': { as: null },
  '/password': { as: PEOPLE.regular },
  '/settings': { as: PEOPLE.regular },
};
