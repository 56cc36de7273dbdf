/*
 * Lists, by address, who opens a screen and with which parameters.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/article': { as: null, params: { type: 'privacy' } },
  '/dev': { as: PEOPLE.regular },
};
