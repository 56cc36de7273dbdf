/*
 * Pairs the finance addresses with the person who opens them, and gives the detail screens a
 * record to show. The general receipt needs both its id and its number, which are derived from the
 * same receipt so that they cannot disagree.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { PAYMENT, REFUND } from '../../../backend/work/finance/cast.ts';
import { RECEIPT, receiptNoOf } from '../../../backend/work/finance/general/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/hq/payments': { as: PEOPLE.finance },
  '/work/store/finance-payments': { as: PEOPLE.academic },
  '/work/store/finance-payment-detail': { as: PEOPLE.finance, params: { id: PAYMENT.transfer } },
  '/work/store/finance-general': { as: PEOPLE.manager },
  '/work/store/finance-general-new': { as: PEOPLE.manager },
  '/work/store/finance-general-detail': {
    as: PEOPLE.manager,
    params: { id: RECEIPT.paid, no: receiptNoOf(RECEIPT.paid) },
  },
  '/work/store/finance-refunds': { as: PEOPLE.manager },
  '/work/store/finance-refund-detail': { as: PEOPLE.finance, params: { id: REFUND.ofCard } },
};
