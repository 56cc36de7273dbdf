/*
 * Pairs each supply route that writes with a person who may call it, one who may not, and ids for
 * its path.
 */
import { PEOPLE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { ITEM, PURCHASE } from '../cast.ts';

const { hr, manager, academic } = PEOPLE;

/**
 * The received purchase must belong to the item in the path.
 */
export const GUARDS: Guards = {
  'PATCH /api/hr/items/:id': { by: hr, notBy: manager, values: { id: ITEM.jacket } },
  'POST /api/hr/items/:id/purchases': { by: hr, notBy: manager, values: { id: ITEM.jacket } },
  'POST /api/hr/items/:id/purchases/:purchaseId/receive': {
    by: manager,
    notBy: academic,
    values: { id: ITEM.balls, purchaseId: PURCHASE.balls },
  },
};
