/*
 * Pairs the assistant's route with the member it is opened as.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/ai': { as: PEOPLE.regular },
};
