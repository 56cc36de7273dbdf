import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/': { as: PEOPLE.regular },
  // Without the home tab's handoff, it says that the review is gone.
  '/review': { as: null, params: { id: 1 } },
  '/talent': { as: null },
  '/talent/[id]': { as: PEOPLE.regular, params: { id: 1 } },
};
