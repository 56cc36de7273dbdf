import { workHttp, workQs } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import type { DateBasis, RangeQuery, StoreQuery } from '@/lib/work/core/queries';
import { parseEfficiencyReport } from '@/lib/work/operations/efficiency';

import { parseCustomerAnalysis } from './customerAnalysis';
import { parseStoreProfitReport } from './profit';
import { parseBusinessReport, parseDailyReport, parseHighValueOrder } from './types';

interface ReportQuery extends RangeQuery {
  /** The dimension of the rows, such as store or advisor. */
  dim?: string;
}

export interface DailyReportQuery extends RangeQuery {
  type?: 'payment' | 'refund';
  dateBasis?: DateBasis;
  reportBasis?: 'legacy';
  sellerId?: number;
  advisorId?: number;
  coachId?: number;
  includeFee?: boolean;
}

interface CardReportQuery extends ReportQuery {
  category?: number;
  cardPackageId?: number;
  cardTypeId?: number;
}

interface PendingCardsQuery extends CardReportQuery {
  expireStart?: string;
  expireEnd?: string;
  cardStatuses?: readonly string[];
}

interface AdvisorReportQuery extends ReportQuery {
  advisorId?: number;
  memberName?: string;
  memberPhone?: string;
}

/** Months, as "YYYY-MM". */
interface ProfitQuery extends StoreQuery {
  startPeriod?: string;
  period?: string;
  reportType?: string;
  rowBy?: string;
}

/** A report that its table builder reads, column by column. */
const table = (path: string, query: object) => workHttp.get(path + workQs(query));

export const dailyReport = (type: 'payment' | 'refund', query: DailyReportQuery) =>
  workHttp.getOne('/api/finance/daily-report', parseDailyReport, {
    type,
    dateBasis: 'legacy',
    ...query,
    includeFee: query.includeFee ?? false,
  });

export const dailyStats = (query: DailyReportQuery) => table('/api/finance/daily-report/stats', query);

export const stadiumProfit = (query: ProfitQuery) =>
  workHttp.getOne('/api/finance/stadium-report', parseStoreProfitReport, {
    reportType: 'store',
    rowBy: 'stadium',
    ...query,
  });

export const cardSales = (query: CardReportQuery) => table('/api/reports/card-sales', query);

export const cardSalesByStore = async (query: CardReportQuery): Promise<unknown> =>
  record(await table('/api/reports/card', query)).sales ?? { rows: [] };

export const pendingCards = (query: PendingCardsQuery) =>
  table('/api/reports/pending-cards', { ...query, cardStatuses: query.cardStatuses?.join(',') });

export const coachReport = (query: RangeQuery & { courseId?: number | string }) =>
  table('/api/reports/coach', query);

export const orderTypeReport = (
  kind: 'edu' | 'space' | 'play',
  query: RangeQuery & { courseIds?: readonly number[] },
) => table(`/api/reports/${kind}`, { ...query, courseIds: query.courseIds?.join(',') });

export const generalReport = (query: RangeQuery) => table('/api/reports/general', query);

export const advisorPerformance = (query: AdvisorReportQuery) =>
  table('/api/reports/advisor-performance', query);

export const customerAnalysis = (query: RangeQuery) =>
  workHttp.getOne('/api/crm/customers/dashboard', parseCustomerAnalysis, query);

export const businessReport = (query: RangeQuery & { dateBasis?: DateBasis; includeConsume?: '0' }) =>
  workHttp.getOne('/api/reports/business', parseBusinessReport, query);

export const operationEfficiency = ({
  stadiumIds,
  ...query
}: ReportQuery & { stadiumIds?: readonly number[] }) =>
  workHttp.getOne('/api/reports/operation-efficiency', parseEfficiencyReport, {
    ...query,
    stadiumIds: stadiumIds?.join(','),
  });

export const highValueOrders = (query: RangeQuery & { limit?: number }) =>
  workHttp.getAll('/api/reports/high-value', parseHighValueOrder, { limit: 10, ...query });
