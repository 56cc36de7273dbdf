/*
 * Names the cast member who opens each of the two operations screens.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/operations': { as: PEOPLE.operations },
  '/work/operation-efficiency': { as: PEOPLE.owner },
};
