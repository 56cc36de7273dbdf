/*
 * Pairs the group-buy addresses with the person who opens them, with a team or an order from the
 * backend's cast for the two detail screens.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { TEAM } from '../../../backend/work/groupbuy/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { advisor, manager } = PEOPLE;

export const SCREENS: Screens = {
  '/work/store/group-buy': { as: manager },
  '/work/store/group-buy-orders': { as: advisor },
  '/work/store/group-buy-detail': { as: manager, params: { id: TEAM.withUnpaid } },
  '/work/store/group-buy-order': { as: manager, params: { id: TEAM.owing } },
};
