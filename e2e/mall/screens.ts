/*
 * Tells which member and parameters each mall route is shown with. The store id goes to all of
 * them, and the goods page takes the id of its goods as well.
 */
import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import { GOODS } from '../../backend/platform/mall/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/mall': { as: PEOPLE.regular, params: { sid: STORE.chaoyang } },
  '/mall/[id]': { as: PEOPLE.regular, params: { id: GOODS.shirt, sid: STORE.chaoyang } },
  '/mall/address-edit': { as: PEOPLE.regular, params: { sid: STORE.chaoyang } },
  '/mall/cart': { as: PEOPLE.regular, params: { sid: STORE.chaoyang } },
  '/mall/orders': { as: PEOPLE.regular, params: { sid: STORE.chaoyang } },
};
