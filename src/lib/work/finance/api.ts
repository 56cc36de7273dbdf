/*
 * Asks the finance routes through workHttp and hands each reply to a parser, so callers get read
 * fields and not raw replies. Membership fees use getOne because one parser reads the page's
 * summary, store totals and rows together.
 */
import { workHttp } from '@/lib/http/workClient';
import type { PageQuery, RangeQuery, StoreQuery } from '@/lib/work/core/queries';

import { parseFinanceDashboard, parseMembershipFees, parseReconciliation } from './figures';
import { parseStaffOption } from './types';

export const staffOptions = () => workHttp.getAll('/api/finance/staff-options', parseStaffOption);

export const financeDashboard = (query?: StoreQuery) =>
  workHttp.getOne('/api/finance/dashboard', parseFinanceDashboard, query);

export const membershipFees = (query: RangeQuery & PageQuery) =>
  workHttp.getOne('/api/finance/membership-fees', parseMembershipFees, query);

export const reconcile = () => workHttp.getOne('/api/finance/reconcile', parseReconciliation);
