/*
 * Fetches advisor reports and the itemised rows behind one kind of figure, passing replies through
 * the parsers in `./types` so that callers get parsed rows.
 */
import { workHttp } from '@/lib/http/workClient';
import type { RangeQuery } from '@/lib/work/core/queries';

import { parseAdvisorDetailRow, parseAdvisorReport, type AdvisorDetailKind } from './types';

/** The caller's own row comes first. */
export const advisorReport = (query: RangeQuery) =>
  workHttp.getAll('/api/reports/advisor', parseAdvisorReport, query);

export const advisorDetail = (kind: AdvisorDetailKind, query: RangeQuery) =>
  workHttp.getAll('/api/reports/advisor-detail', parseAdvisorDetailRow, { kind, ...query });
