/*
 * Names, for the two item routes that write, someone who is let in, someone who isn't, and the
 * values needed.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { ITEM } from '../cast.ts';

const { hr, manager, academic } = PEOPLE;

export const GUARDS: Guards = {
  'POST /api/hr/items': { by: manager, notBy: academic, values: { stadiumId: STORE.chaoyang } },
  'POST /api/hr/items/:id/movements': { by: hr, notBy: manager, values: { id: ITEM.jacket } },
};
