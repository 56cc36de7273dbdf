// How the sums ask the routes, and add up their answers.

import { BUSINESS, PEOPLE } from '../../core/cast.ts';
import { today } from '../../core/clock.ts';
import { connectStaff, type connect } from '../connect.ts';

export type Caller = ReturnType<typeof connectStaff>;
export type Row = { id: number; amount: number; refundKind?: string };

/** Signs in for each call, since these tests move the clock. */
export const owner: ReturnType<typeof connect> = (route, body) => connectStaff(PEOPLE.owner)(route, body);
export const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });

export async function rowsOf(call: Caller, path: string, query = ''): Promise<Row[]> {
  const reply = await call<Row[] | { list: Row[] }>(`GET ${path}?pageSize=100000&${query}`);
  return Array.isArray(reply) ? reply : reply.list;
}

export const idsOf = (rows: Row[]) => rows.map(({ id }) => id).toSorted((a, b) => a - b);

export type Figures = Record<string, number>;
type Daily = { rows: Figures[]; totals: { total: number; values: Figures } };

export const fieldSum = (rows: Figures[], field: string) =>
  rows.reduce((sum, row) => sum + (row[field] ?? 0), 0);

export const daysQuery = (days: number) => `dateStart=${today(1 - days)}&dateEnd=${today()}`;

export const dailyReport = (call: Caller, type: string, query: string) =>
  call<Daily>(`GET /api/finance/daily-report?type=${type}&includeFee=true&${query}`);

type Business = Record<'revenue' | 'refund' | 'net' | 'receiptCount' | 'consumeTotal', number> &
  Record<'byBusinessLine' | 'byOrderType' | 'byDate', Figures[]>;

export const businessReport = (call: Caller, query: string) =>
  call<Business>(`GET /api/reports/business?${query}`);

export const rowsOfReport = async (call: Caller, name: string, query: string) =>
  (await call<{ rows: Figures[] }>(`GET /api/reports/${name}?${query}`)).rows;
