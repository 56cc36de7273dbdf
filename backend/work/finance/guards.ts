/*
 * Pairs finance routes with a person who may call them, one who may not, and values that fill the
 * path and body.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { PAYMENT, REFUND } from './cast.ts';

const { finance, manager, academic } = PEOPLE;
/**
 * The usual pairing; the store review has its own, with the manager calling and finance turned
 * away.
 */
const inFinance = (values: Record<string, unknown>) => ({ by: finance, notBy: academic, values });

export const GUARDS: Guards = {
  'POST /api/finance/payments/:id/review': inFinance({ id: PAYMENT.transfer }),
  'POST /api/finance/payments/:id/reject-review': inFinance({ id: PAYMENT.neverCame, reason: '没有到账' }),
  'POST /api/finance/refunds/:id/store-review': {
    by: manager,
    notBy: finance,
    values: { id: REFUND.atStore, approve: true },
  },
  'POST /api/finance/refunds/:id/approve': inFinance({ id: REFUND.ofCard, method: 1 }),
  'POST /api/finance/refunds/:id/reject': inFinance({ id: REFUND.toBank, auditRemark: '账户有误' }),
};
