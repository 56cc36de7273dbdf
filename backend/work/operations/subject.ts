/*
 * Merges the dashboard and record route tables with the operation-efficiency report into one set
 * of routes for the server.
 */
import type { Subject } from '../../http/subject.ts';
import { dashboardRoutes } from './dashboardRoutes.ts';
import { operationEfficiency } from './efficiency.ts';
import { recordRoutes } from './recordRoutes.ts';

export const operations: Subject = {
  routes: {
    ...dashboardRoutes,
    ...recordRoutes,
    'GET /api/reports/operation-efficiency': operationEfficiency,
  },
};
