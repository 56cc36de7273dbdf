/*
 * Makes the requests of the operations pages: the figures and the records behind them, the reports
 * and targets that staff enter, and the correction of a customer's locked channel. Reads hand a
 * path and a parser to workHttp, so the rest of the code works with parsed shapes and not raw
 * replies. Writes add options that say where the result can be seen or that the request may be
 * repeated.
 */
import { workHttp } from '@/lib/http/workClient';
import { parseCustomer } from '@/lib/work/leads/types';
import { parseTrial } from '@/lib/work/trials/types';

import { cascadeIn } from './channelChange';
import {
  parseChannelCardList,
  parseChannelPerformance,
  parseConversionList,
  parseOperationsOverview,
} from './dashboardTypes';
import { SOURCE_NAME, type SourceName } from './fields';
import type { ReportBody } from './reportForm';
import type { TargetBody } from './targetForm';
import {
  parseOperationsOptions,
  parseOperationsReport,
  parseOperationsRevision,
  parseOperationsTarget,
} from './types';

interface Days {
  from?: string;
  to?: string;
}

/**
 * Filters by channelIds, whereas the record lists below use channelId, also with an array. The
 * keys go out as named here, so the two types cannot be swapped.
 */
type ChannelQuery = Days & { channelIds?: number[] };
type RecordsQuery = Days & { page?: number; channelId?: number[] };

/**
 * Spread after the query wherever it is used, so it overrides a page or size found there. A drill
 * list therefore asks for the first 50 records only, and listedText tells staff when there are
 * more.
 */
const DRILL_PAGE = { page: 1, pageSize: 50 };

/**
 * Both filters may be left out; spreading an undefined range adds nothing.
 */
export const operationsOverview = (range?: Days, channelIds?: number[]) =>
  workHttp.getOne('/api/workbench/operations-today', parseOperationsOverview, { ...range, channelIds });

export const channelPerformance = (query: ChannelQuery) =>
  workHttp.getOne('/api/operations/channel-performance', parseChannelPerformance, query);

export const channelPerformanceCards = (query: ChannelQuery) =>
  workHttp.getOne('/api/operations/channel-performance/cards', parseChannelCardList, {
    ...query,
    ...DRILL_PAGE,
  });

export const conversions = (query: ChannelQuery) =>
  workHttp.getOne('/api/operations/conversions', parseConversionList, { ...query, ...DRILL_PAGE });

/**
 * Accepts any object, since the filter can be one that the server supplied with a figure, whose
 * keys are not known here.
 */
export const drillCustomers = (query: object) =>
  workHttp.getList('/api/crm/customers', parseCustomer, { ...query, ...DRILL_PAGE });

export const drillTrials = (query: object) =>
  workHttp.getList('/api/trials', parseTrial, { ...query, ...DRILL_PAGE });

export const operationsOptions = () => workHttp.getOne('/api/operations/options', parseOperationsOptions);

/** The server sends 20 a page. */
export const operationsReports = (query: RecordsQuery) =>
  workHttp.getList('/api/operations/reports', parseOperationsReport, query);

/** Only named, as the targets are: the way there would close the form, with all that was typed. */
export const saveReport = (report: ReportBody, sourceName: SourceName) =>
  workHttp.post('/api/operations/reports', { report, sourceName }, { seenIn: '工作内容' });

/** The server sends 50 a page. */
export const operationsRecords = (query: RecordsQuery & { kind: 'target' }) =>
  workHttp.getList('/api/operations/records', parseOperationsTarget, query);

/**
 * Names the month under which a target is found: a date of 2025-03-07 gives "2025-03 月度目标".
 */
const seenInMonth = ({ date }: TargetBody) => ({ seenIn: `工作内容 · ${date.slice(0, 7)} 月度目标` });

/**
 * Sends the revision along with the target, and is marked repeatable, which addRecord is not.
 */
export const saveRecord = (target: TargetBody, revision: number, sourceName: SourceName) =>
  workHttp.post(
    '/api/operations/records',
    { record: target, revision, sourceName },
    { repeatable: true, ...seenInMonth(target) },
  );

/**
 * Uses the batch path for a single row. The source is fixed as entered by hand, so callers do not
 * pass one.
 */
export const addRecord = (target: TargetBody) =>
  workHttp.post(
    '/api/operations/records/batch',
    { rows: [target], sourceName: SOURCE_NAME.entered },
    seenInMonth(target),
  );

export const operationsHistory = (id: number) =>
  workHttp.getAll(`/api/operations/records/${id}/history`, parseOperationsRevision);

/**
 * The reply is reduced to its cascade, which is null when the server reports none. The reason
 * should have passed customerChannelPlan, which trims it and checks its length.
 */
export const correctCustomerChannel = async (id: number, channel: number, reason: string) =>
  cascadeIn(
    await workHttp.post(
      `/api/crm/customers/${id}/correct-channel`,
      { channel, reason },
      { repeatable: true },
    ),
  );
