/*
 * Gives each support route a person to open it as, and the ids without which its screen would have
 * nothing to show.
 */
import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import { TICKET } from '../../backend/platform/support/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/support': { as: PEOPLE.regular },
  '/support/[id]': { as: PEOPLE.regular, params: { id: TICKET.resolved } },
  '/support/new': { as: PEOPLE.regular },
  '/complaint': { as: PEOPLE.regular, params: { sid: STORE.chaoyang } },
};
