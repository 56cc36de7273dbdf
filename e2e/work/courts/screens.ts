/*
 * Tells which person opens each courts screen, and gives the order detail screen the id of the
 * order it shows.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { DESK_ORDER } from '../../../backend/work/courts/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/sales/spaces': { as: PEOPLE.academic },
  '/work/sales/space-book': { as: PEOPLE.academic },
  '/work/sales/space-lock': { as: PEOPLE.academic },
  '/work/store/space-orders': { as: PEOPLE.academic },
  '/work/store/space-order-detail': { as: PEOPLE.academic, params: { id: DESK_ORDER.paysOnArrival } },
  '/work/store/lights': { as: PEOPLE.academic },
};
