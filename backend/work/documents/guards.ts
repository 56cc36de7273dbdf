/*
 * Lists the POST routes of financial documents, most with a person who may call them, one who may
 * not, and the values that the call needs. The routes that share a rule share one constant.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { DOCUMENT } from './cast.ts';

const { owner, finance, manager, advisor, coach } = PEOPLE;

/**
 * The owner is the wrong caller here although theirs is the higher role, because a step belongs to
 * the person it waits for.
 */
const managersTurn = { by: manager, notBy: owner, values: { id: DOCUMENT.atManager } };
const financeOnly = { by: finance, notBy: manager, values: { id: DOCUMENT.toPay } };

export const GUARDS: Guards = {
  'POST /api/approvals/financial': 'own',
  'POST /api/approvals/financial/plan': 'own',
  'POST /api/approvals/financial/:id/review': managersTurn,
  'POST /api/approvals/financial/:id/return': managersTurn,
  'POST /api/approvals/financial/:id/transfer': managersTurn,
  'POST /api/approvals/financial/:id/add-signers': managersTurn,
  'POST /api/approvals/financial/:id/supplement': {
    by: advisor,
    notBy: manager,
    values: { id: DOCUMENT.returned },
  },
  'POST /api/approvals/financial/:id/withdraw': {
    by: advisor,
    notBy: manager,
    values: { id: DOCUMENT.paid, note: '填错了' },
  },
  'POST /api/approvals/financial/:id/cost': financeOnly,
  'POST /api/approvals/financial/:id/payout': financeOnly,
  'POST /api/approvals/financial/:id/remarks': {
    by: advisor,
    notBy: coach,
    values: { id: DOCUMENT.atManager },
  },
};
