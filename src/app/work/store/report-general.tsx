/*
 * Shows the general report for a date range, starting with the month to date. The range and the
 * scope's store form the request, and the result is turned into a table with staff and store names
 * for display in the frame.
 */
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  monthToDateDefault,
  ReportDateRange,
  reportRanges,
  useRange,
  useReportScope,
  useStadiumNames,
  useStaffOptions,
} from '@/components/work/kit';
import { ReportFrame } from '@/components/work/reports/ReportFrame';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { generalTable } from '@/lib/work/reports/builders';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function ReportGeneralScreen() {
  return (
    <RightsScope>
      <GeneralReport />
    </RightsScope>
  );
}

function GeneralReport() {
  const scope = useReportScope('general');
  const [range, setRange] = useRange(monthToDateDefault, reportRanges);

  const staff = useStaffOptions();
  const stadium = useStadiumNames();
  const query = { ...daysQuery(range), stadiumId: scope.stadiumId };
  const report = useWorkQuery(financeReportsApi.generalReport, [query], { cached: true });
  // The dimension is used here and not in the query, so it decides how the loaded data is laid out
  // without being part of the request.
  const table = generalTable(report.data, scope.dim, { staff: staff.names, stadium });

  return (
    <ReportFrame kind="general" scope={scope} report={report} table={table} range={range}>
      <ReportDateRange value={range} onChange={setRange} />
    </ReportFrame>
  );
}
