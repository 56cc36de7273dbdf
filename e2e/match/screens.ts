/*
 * Has the three lists and the three matching forms under `/ai` shown to the regular member,
 * without parameters.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/ai/venue': { as: PEOPLE.regular },
  '/ai/venue-match': { as: PEOPLE.regular },
  '/ai/coach': { as: PEOPLE.regular },
  '/ai/coach-match': { as: PEOPLE.regular },
  '/ai/course': { as: PEOPLE.regular },
  '/ai/course-match': { as: PEOPLE.regular },
};
