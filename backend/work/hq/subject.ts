/*
 * Ties the report and finance paths of head office to their handlers, which come from four
 * modules. Each route is a GET, and the subject brings neither sample data nor levers of its own.
 */
import type { Subject } from '../../http/subject.ts';
import { allTimeTotals, businessReport, largeOrders, reconciliation } from './business.ts';
import { membershipFees } from './membershipFees.ts';
import { memberSpendRanking } from './memberSpend.ts';
import { profitReport } from './profit.ts';

export const headOffice: Subject = {
  routes: {
    'GET /api/reports/business': businessReport,
    'GET /api/reports/high-value': largeOrders,
    'GET /api/reports/member-spend-ranking': memberSpendRanking,
    'GET /api/finance/dashboard': allTimeTotals,
    'GET /api/finance/reconcile': reconciliation,
    'GET /api/finance/membership-fees': membershipFees,
    'GET /api/finance/stadium-report': profitReport,
  },
};
