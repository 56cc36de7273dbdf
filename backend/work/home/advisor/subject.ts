/*
 * Binds the advisor's own report, the payments behind its figures and the sales day to their GET
 * routes.
 */
import type { Subject } from '../../../http/subject.ts';
import { advisorDetail, advisorReport } from './results.ts';
import { salesToday } from './today.ts';

export const advisorHome: Subject = {
  routes: {
    'GET /api/reports/advisor': advisorReport,
    'GET /api/reports/advisor-detail': advisorDetail,
    'GET /api/reports/sales-today': salesToday,
  },
};
