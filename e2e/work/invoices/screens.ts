/*
 * Pairs two invoice routes with the person who opens them; the detail route also takes a card and
 * an issued invoice.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { INVOICE, INVOICED_CARD } from '../../../backend/work/invoices/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/finance/invoices': { as: PEOPLE.finance },
  '/work/sales/invoice-detail': {
    as: PEOPLE.advisor,
    params: { cardId: INVOICED_CARD, invoiceId: INVOICE.issued },
  },
};
