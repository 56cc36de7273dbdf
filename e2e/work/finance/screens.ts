import { PEOPLE } from '../../../backend/core/cast.ts';
import { PAYMENT, REFUND } from '../../../backend/work/finance/cast.ts';
import type { Screens } from '../../support/examples.ts';

export const SCREENS: Screens = {
  '/work/hq/payments': { as: PEOPLE.finance },
  '/work/store/finance-payments': { as: PEOPLE.academic },
  '/work/store/finance-payment-detail': { as: PEOPLE.finance, params: { id: PAYMENT.transfer } },
  '/work/store/finance-refunds': { as: PEOPLE.manager },
  '/work/store/finance-refund-detail': { as: PEOPLE.finance, params: { id: REFUND.ofCard } },
};
