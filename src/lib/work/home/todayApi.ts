import { workHttp } from '@/lib/http/workClient';

import { parseFinanceToday, parsePerformanceRanking, parseSalesToday } from './today';

export const salesToday = (stadiumId?: number | null) =>
  workHttp.getOne('/api/reports/sales-today', parseSalesToday, { stadiumId });

export const financeToday = () => workHttp.getOne('/api/workbench/finance-today', parseFinanceToday);

export const myRanking = (query: { dateStart: string; dateEnd: string }) =>
  workHttp.getOne('/api/staff/me/performance-ranking', parsePerformanceRanking, query);
