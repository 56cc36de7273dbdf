/*
 * Has the assistant's screen opened as a manager.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../support/examples.ts';

export const SCREENS: Screens = {
  '/work/assistant': { as: PEOPLE.manager },
};
