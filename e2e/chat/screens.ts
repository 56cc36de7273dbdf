/*
 * Opens the chat routes as one member, with the rival as the other side.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/message': { as: PEOPLE.regular },
  '/chat': {
    as: PEOPLE.regular,
    params: { role: 'member', peerId: PEOPLE.rival.id },
  },
};
