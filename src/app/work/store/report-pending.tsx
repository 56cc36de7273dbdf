/*
 * Builds the pending-cards report for the scope that useReportScope supplies. The two date ranges,
 * the card filter and the chosen statuses are local state merged into one query, which
 * useWorkQuery receives. Changing a filter therefore rerenders the screen with a new query, and
 * the reply passes through keyedTable into ReportFrame. The filter controls are children of that
 * frame, while PendingReport itself runs inside RightsScope.
 */
import { useState } from 'react';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { ReportDateRange, ReportFilterBar, useReportScope, type DateRange } from '@/components/work/kit';
import { ReportFrame } from '@/components/work/reports/ReportFrame';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { keyedTable } from '@/lib/work/reports/builders';
import { cardFilterQuery, EMPTY_CARD_FILTER, PENDING_CARD_STATUS_OPTIONS } from '@/lib/work/reports/filters';
import { REPORT_METRICS } from '@/lib/work/reports/metrics';
import { useCardFilters } from '@/lib/work/reports/useFilterOptions';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function ReportPendingScreen() {
  return (
    <RightsScope>
      <PendingReport />
    </RightsScope>
  );
}

function PendingReport() {
  const scope = useReportScope('pending');
  const { dim, stadiumId } = scope;
  const [bought, setBought] = useState<DateRange | null>(null);
  const [expiring, setExpiring] = useState<DateRange | null>(null);
  const [filter, setFilter] = useState(EMPTY_CARD_FILTER);
  const [cardStatuses, setCardStatuses] = useState<string[]>([]);

  // The first chip is split off by position so that the status chip can sit between it and the
  // rest; this relies on the order useCardFilters returns.
  const [categoryChip, ...cardChips] = useCardFilters(filter, setFilter);
  // An empty dim falls back to 'stadium'. With no expiry range chosen, expireStart and expireEnd
  // are undefined, so both bounds are left open together.
  const query = {
    dim: dim || 'stadium',
    stadiumId,
    ...daysQuery(bought),
    expireStart: expiring?.start,
    expireEnd: expiring?.end,
    ...cardFilterQuery(filter),
    cardStatuses,
  };
  const report = useWorkQuery(financeReportsApi.pendingCards, [query], { cached: true });

  const statusChip = {
    key: 'status',
    placeholder: '卡状态',
    multiple: true,
    options: PENDING_CARD_STATUS_OPTIONS,
    values: cardStatuses,
    onChange: setCardStatuses,
  };

  return (
    <ReportFrame
      kind="pending"
      scope={scope}
      report={report}
      table={keyedTable(report.data, REPORT_METRICS.pending)}
    >
      <ReportFilterBar items={[categoryChip, statusChip, ...cardChips]} />
      <ReportDateRange allowEmpty label="购买时间" value={bought} onChange={setBought} />
      <ReportDateRange allowEmpty label="过期时间" value={expiring} onChange={setExpiring} />
    </ReportFrame>
  );
}
