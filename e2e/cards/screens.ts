/*
 * Gives the card routes a member who holds cards. A single card also needs the store it is looked
 * up in.
 */
import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import { CARD } from '../../backend/platform/cards/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/cards': { as: PEOPLE.regular },
  '/cards/[id]': { as: PEOPLE.regular, params: { id: CARD.courtValue, sid: STORE.chaoyang } },
  '/cards/extensions': { as: PEOPLE.regular },
  '/member/privilege': { as: PEOPLE.regular },
};
