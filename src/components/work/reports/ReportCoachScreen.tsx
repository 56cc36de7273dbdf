/*
 * Shows the coach report for the chosen days, store and course. The answer of the query goes
 * through `coachTable` and is drawn by `ReportFrame`, which also offers the dimensions held in
 * `scope`.
 */
import { useState } from 'react';

import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  monthToDateDefault,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  singleFilter,
  useRange,
  useReportScope,
} from '@/components/work/kit';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { coachTable } from '@/lib/work/reports/builders';
import { chosenId } from '@/lib/work/reports/filters';
import { useCourseOptions } from '@/lib/work/reports/useFilterOptions';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { ReportFrame } from './ReportFrame';

/**
 * The wrapper calls no hooks itself; those of `CoachReport` run beneath `RightsScope`.
 */
export function ReportCoachScreen() {
  return (
    <RightsScope>
      <CoachReport />
    </RightsScope>
  );
}

function CoachReport() {
  const scope = useReportScope('coach');
  const [range, setRange] = useRange(monthToDateDefault, reportRanges);
  const [course, setCourse] = useState('');

  const { options, hint } = useCourseOptions();
  // The dimension is missing here on purpose of the data flow: `coachTable` groups the loaded
  // answer by it, so switching it needs no new request.
  const query = { ...daysQuery(range), stadiumId: scope.stadiumId, courseId: chosenId(course) };
  const report = useWorkQuery(financeReportsApi.coachReport, [query], { cached: true });

  // The range goes to the date picker but not to the frame, so no missing days or months are
  // filled in.
  return (
    <ReportFrame kind="coach" scope={scope} report={report} table={coachTable(report.data, scope.dim)}>
      <ReportFilterBar items={[singleFilter('course', '全部课程', options, course, setCourse, { hint })]} />
      <ReportDateRange value={range} onChange={setRange} />
    </ReportFrame>
  );
}
