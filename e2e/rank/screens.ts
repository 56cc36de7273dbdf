/*
 * Lists the ranking and tournament screens; two open for a guest, the map with a city code, and
 * the others as a member.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/rank': { as: null },
  '/sport-rank': { as: PEOPLE.regular },
  '/stadium-map': { as: null, params: { city: '110000' } },
  '/tournament/board': { as: PEOPLE.regular },
  '/tournament/level': { as: PEOPLE.regular },
};
