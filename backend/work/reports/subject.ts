/*
 * Ties each reporting address to the function that answers it and computes nothing itself. The
 * card route wraps the same `cardSales` that card-sales serves bare, and the coach route chooses
 * between two reports by the `workbench` flag.
 */
import type { Subject } from '../../http/subject.ts';
import { coachWorkbench } from '../coaching/workbench.ts';
import { cardSales, pendingCards } from './cards.ts';
import { coachReport } from './coaching.ts';
import { consumptionOf } from './consumption.ts';
import { customerDashboard } from './customers.ts';
import { dailyReport } from './daily.ts';
import { advisorPerformance, generalReport } from './performance.ts';

/**
 * consumptionOf runs three times while this table is built, once for each kind; the functions it
 * returns then answer the requests.
 */
export const reports: Subject = {
  routes: {
    'GET /api/finance/daily-report': dailyReport,
    'GET /api/reports/card': (call) => ({ sales: cardSales(call) }),
    'GET /api/reports/card-sales': cardSales,
    'GET /api/reports/pending-cards': pendingCards,
    'GET /api/reports/edu': consumptionOf('edu'),
    'GET /api/reports/space': consumptionOf('space'),
    'GET /api/reports/play': consumptionOf('play'),
    'GET /api/reports/coach': (call) => (call.flag('workbench') ? coachWorkbench(call) : coachReport(call)),
    'GET /api/reports/advisor-performance': advisorPerformance,
    'GET /api/reports/general': generalReport,
    'GET /api/crm/customers/dashboard': customerDashboard,
  },
};
