/*
 * Maps the club routes to who opens them, with an id for the dynamic one.
 */
import { BUSINESS, PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/club': { as: null },
  '/club/[id]': { as: null, params: { id: BUSINESS.chenguang } },
  '/onboarding/bind-club': { as: PEOPLE.regular },
};
