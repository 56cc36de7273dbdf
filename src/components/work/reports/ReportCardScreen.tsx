/*
 * Shows the card sales report: filters, dimension and days form one query, whose answer becomes a
 * table that `ReportFrame` draws. The rights of the viewer decide which endpoint answers, or that
 * none is asked. Names of staff and stores are loaded separately and handed to the table builder.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  HeaderAction,
  monthToDateDefault,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  useRange,
  useReportScope,
  useStadiumNames,
  useStaffOptions,
} from '@/components/work/kit';
import { cardReportSource } from '@/lib/work/core/financeRights';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { cardSalesTable } from '@/lib/work/reports/builders';
import { cardFilterQuery, EMPTY_CARD_FILTER } from '@/lib/work/reports/filters';
import { useCardFilters } from '@/lib/work/reports/useFilterOptions';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { ReportFrame } from './ReportFrame';

export function ReportCardScreen() {
  return (
    <RightsScope>
      <CardReport />
    </RightsScope>
  );
}

function CardReport() {
  const scope = useReportScope('card');
  const { portal, dim, stadiumId } = scope;
  const [range, setRange] = useRange(monthToDateDefault, reportRanges);
  const [filter, setFilter] = useState(EMPTY_CARD_FILTER);

  const chips = useCardFilters(filter, setFilter);
  const staff = useStaffOptions(portal !== 'sales');
  const stadium = useStadiumNames();
  // Has three outcomes: `summary` asks for sales by store, another source asks for the detailed
  // sales, and null sends no request at all.
  const source = cardReportSource(scope.access, portal);
  // `dim` is part of the query, so changing the dimension asks again instead of regrouping the
  // rows already loaded.
  const query = { dim, ...daysQuery(range), stadiumId, ...cardFilterQuery(filter) };
  const report = useWorkQuery(
    source === 'summary' ? financeReportsApi.cardSalesByStore : financeReportsApi.cardSales,
    [query],
    { enabled: source !== null, cached: true },
  );

  // The table is built even without data. Outside the sales portal `note` is undefined, which lets
  // the frame use the report's standard note.
  return (
    <ReportFrame
      kind="card"
      scope={scope}
      report={report}
      table={cardSalesTable(report.data, dim, { staff: staff.names, stadium })}
      range={range}
      note={portal === 'sales' ? '只统计业绩归属是你本人的会员卡。' : undefined}
      right={
        portal === 'hq' && (
          <HeaderAction
            icon="trophy-outline"
            label="消费榜"
            onPress={() => router.push('/work/hq/member-spend')}
          />
        )
      }
    >
      <ReportFilterBar items={chips} />
      <ReportDateRange value={range} onChange={setRange} />
    </ReportFrame>
  );
}
