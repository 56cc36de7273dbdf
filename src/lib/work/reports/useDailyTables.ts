import { useState } from 'react';

import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { DailyReportQuery } from './api';
import { lacksLegacyBooks } from './daily';

function useDailyTable(type: 'payment' | 'refund', query: DailyReportQuery) {
  return useWorkQuery(financeReportsApi.dailyReport, [type, query], { cached: true });
}

/** Both tables use the same source: the reconciled books, or the business records for days that the books lack. */
export function useDailyTables({ dateStart, dateEnd, ...filters }: DailyReportQuery) {
  const days = `${dateStart} ${dateEnd}`;
  const [basis, setBasis] = useState({ days, fallback: false });
  const fallback = basis.days === days && basis.fallback;

  const query = { dateStart, dateEnd, reportBasis: fallback ? undefined : ('legacy' as const), ...filters };
  const payments = useDailyTable('payment', query);
  const refunds = useDailyTable('refund', query);

  // Set while rendering, so that the user never sees the refusal.
  if (basis.days !== days) {
    setBasis({ days, fallback: false });
  } else if (!fallback && [payments.error, refunds.error].some(lacksLegacyBooks)) {
    setBasis({ days, fallback: true });
  }

  return { payments, refunds, fallback };
}
