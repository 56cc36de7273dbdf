/*
 * Lists the order routes with the member who opens them, and for the detail an order and a refusal
 * text.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import { COURT_ORDER } from '../../backend/platform/booking/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/orders': { as: PEOPLE.regular },
  '/orders/[id]': { as: PEOPLE.regular, params: { id: COURT_ORDER.coming }, refusal: '暂无开票记录' },
};
