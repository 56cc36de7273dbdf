import { PEOPLE } from '../../backend/core/cast.ts';
import { today } from '../../backend/core/clock.ts';
import type { Screens } from '../testing/examples.ts';

const TOMORROW = today(1).replaceAll('-', '');

export const SCREENS: Screens = {
  '/caddie': { as: null },
  '/caddie/[id]': { as: null, params: { id: 91_003 } },
  '/caddie/slots': { as: null, params: { caddieId: 91_003 } },
  '/caddie/book': {
    as: PEOPLE.regular,
    params: { caddieId: 91_003, slotIds: `91003${TOMORROW}0,91003${TOMORROW}2` },
  },
  // Orders are kept on the device, and a fresh one has none.
  '/caddie/order/[id]': { as: PEOPLE.regular, params: { id: 1 } },
};
