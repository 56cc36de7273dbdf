/*
 * Joins the sales and store target routes and the dashboard into one subject, each under its own
 * address.
 */
import type { Subject } from '../../http/subject.ts';
import { targetDashboard } from './dashboard.ts';
import { salesTargetRoutes } from './salesRoutes.ts';
import { storeTargetRoutes } from './storeRoutes.ts';

export const targets: Subject = {
  routes: {
    ...salesTargetRoutes,
    ...storeTargetRoutes,
    'GET /api/reports/targets/dashboard': targetDashboard,
  },
};
