/*
 * Sets up the favourites and venue screens for one regular member; the reviews screen gets the
 * venue from `MOST_REVIEWED`, whose list is long.
 */
import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import { MOST_REVIEWED } from '../../backend/platform/venue/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/favorites': { as: PEOPLE.regular },
  '/venue-directory': { as: PEOPLE.regular },
  '/venue/[id]': { as: PEOPLE.regular, params: { id: STORE.chaoyang } },
  '/venue/reviews': { as: PEOPLE.regular, params: { id: MOST_REVIEWED.storeId } },
};
