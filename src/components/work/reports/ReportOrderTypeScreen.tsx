/*
 * Shows what one kind of order has earned, by date range and, where allowed, by course. The outer
 * component only sets up RightsScope, so that the hooks of the inner one run beneath it. Scope,
 * range and course ids make up one query, and its reply feeds both the table and the metrics given
 * to ReportFrame.
 */
import { useState } from 'react';

import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  monthToDateDefault,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  useRange,
  useReportScope,
  useStadiumNames,
} from '@/components/work/kit';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { orderTypeTable } from '@/lib/work/reports/builders';
import { orderTypeMetrics, type OrderTypeKind } from '@/lib/work/reports/metrics';
import { useCourseOptions } from '@/lib/work/reports/useFilterOptions';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { ReportFrame } from './ReportFrame';

/** What lessons, courts or plays have earned. */
export function ReportOrderTypeScreen({ kind }: { kind: OrderTypeKind }) {
  return (
    <RightsScope>
      <OrderTypeReport kind={kind} />
    </RightsScope>
  );
}

function OrderTypeReport({ kind }: { kind: OrderTypeKind }) {
  const scope = useReportScope(kind);
  const { portal, dim, stadiumId } = scope;
  const [range, setRange] = useRange(monthToDateDefault, reportRanges);
  const [courseIds, setCourseIds] = useState<string[]>([]);

  // The flag is passed to the hook instead of guarding the call, because hooks must run on each
  // render.
  const filtersCourses = kind === 'edu' && (portal === 'hq' || portal === 'store');
  const courses = useCourseOptions(filtersCourses);
  const stadiums = useStadiumNames();
  // The chip holds ids as strings and the query takes numbers: ['3', '12'] becomes [3, 12]. No
  // choice gives an empty array.
  const query = { ...daysQuery(range), stadiumId, courseIds: courseIds.map(Number) };
  const report = useWorkQuery(financeReportsApi.orderTypeReport, [kind, query], { cached: true });

  // `courses` is spread last, so a property it shares with those above would win.
  const courseChip = {
    key: 'course',
    placeholder: '全部课程',
    multiple: true,
    values: courseIds,
    onChange: setCourseIds,
    ...courses,
  };

  return (
    <ReportFrame
      kind={kind}
      scope={scope}
      report={report}
      table={orderTypeTable(report.data, dim, stadiums)}
      range={range}
      metrics={orderTypeMetrics(kind, report.data)}
    >
      {filtersCourses && <ReportFilterBar items={[courseChip]} />}
      <ReportDateRange value={range} onChange={setRange} />
    </ReportFrame>
  );
}
