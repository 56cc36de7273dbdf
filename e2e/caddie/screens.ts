import { PEOPLE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/caddie': { as: null },
  '/caddie/[id]': { as: null, params: { id: 91_003 } },
  '/caddie/slots': { as: null, params: { caddieId: 91_003 } },
  '/caddie/book': { as: PEOPLE.regular, params: { caddieId: 91_003, slotIds: '9100300010,9100300012' } },
  // Orders are kept on the device, and a fresh one has none.
  '/caddie/order/[id]': { as: PEOPLE.regular, params: { id: 1 } },
};
