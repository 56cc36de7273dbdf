/*
 * Pairs each writing invoice route with a person who may call it, one who may not, and the values
 * it needs.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { sellerOfStore } from '../../core/ledger.ts';
import type { Guards } from '../../testing/guards.ts';
import { INVOICE, UNINVOICED_PAYMENT } from './cast.ts';

const { finance, manager, advisor, coach } = PEOPLE;
/**
 * Still open and waiting for finance, so it can be urged, confirmed or rejected.
 */
const id = INVOICE.byMember;

/**
 * The quota route takes the id of a seller, found through its store, not that of an invoice.
 */
export const GUARDS: Guards = {
  'POST /api/finance/invoices': { by: advisor, notBy: coach, values: { paymentId: UNINVOICED_PAYMENT } },
  'POST /api/finance/invoices/:id/urge': { by: manager, notBy: advisor, values: { id } },
  'POST /api/finance/invoices/:id/confirm': { by: finance, notBy: PEOPLE.owner, values: { id } },
  'POST /api/finance/invoices/:id/reject': { by: finance, notBy: manager, values: { id } },
  'PUT /api/finance/sellers/:id/invoice-quota': {
    by: finance,
    notBy: manager,
    values: { id: sellerOfStore(STORE.chaoyang).id },
  },
};
