/*
 * Gives the booking routes a member, and the grid a store to show.
 */
import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/bookings': { as: PEOPLE.regular },
  '/venue/book': { as: PEOPLE.regular, params: { id: STORE.chaoyang } },
};
