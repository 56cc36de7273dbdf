/*
 * Opens the payment path as a member, with the id of an unpaid order as its parameter.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import { COURT_ORDER } from '../../backend/platform/booking/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/payment': { as: PEOPLE.regular, params: { orderId: COURT_ORDER.unpaid } },
};
