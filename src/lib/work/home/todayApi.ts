import { workHttp } from '@/lib/http/workClient';

import { parseFinanceToday, parsePerformanceRanking, parseSalesToday } from './today';

export const getSalesToday = (stadiumId?: number | null) =>
  workHttp.getOne('/api/reports/sales-today', parseSalesToday, { stadiumId });

export const getFinanceToday = () => workHttp.getOne('/api/workbench/finance-today', parseFinanceToday);

export const getMyRanking = (query: { dateStart: string; dateEnd: string }) =>
  workHttp.getOne('/api/staff/me/performance-ranking', parsePerformanceRanking, query);
