/*
 * Tells the screen examples which person opens each member-card address and with which parameters.
 * `[id]` addresses take theirs from `HELD`; the transfer form gets `type` and `cardId` although
 * its address has no placeholder.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { HELD } from '../../../backend/work/cards/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { advisor, manager } = PEOPLE;

export const SCREENS: Screens = {
  '/work/sales/member-cards': { as: advisor },
  '/work/store/member-cards': { as: manager },
  '/work/sales/member-card/[id]': { as: advisor, params: { id: HELD.lessons } },
  '/work/store/member-card/[id]': { as: manager, params: { id: HELD.stored } },
  '/work/sales/card-op-apply': { as: manager, params: { type: 'transfer', cardId: HELD.stored } },
};
