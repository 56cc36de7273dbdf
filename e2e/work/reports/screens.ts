import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { academic, advisor, finance, manager, operations } = PEOPLE;

export const SCREENS: Screens = {
  '/work/hq/daily': { as: finance },
  '/work/sales/sales-stats': { as: advisor },
  '/work/store/finance-daily': { as: manager },
  '/work/store/report-advisor': { as: operations },
  '/work/store/report-card': { as: manager },
  '/work/store/report-coach': { as: academic },
  '/work/store/report-edu': { as: academic },
  '/work/store/report-general': { as: operations },
  '/work/store/report-pending': { as: operations },
  '/work/store/report-play': { as: operations },
  '/work/store/report-space': { as: manager },
  '/work/store/reports': { as: manager, params: { kind: 'customers' } },
};
