/*
 * Shows the salesperson performance report for a date range, optionally narrowed to one
 * salesperson or to a member search. The report scope supplies the grouping dimension and the
 * store, and together with the filters these form the query. The response then becomes a table,
 * which the frame displays with the filters inside it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  monthToDateDefault,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  SearchField,
  singleFilter,
  useRange,
  useReportScope,
  useStaffOptions,
} from '@/components/work/kit';
import { ReportFrame } from '@/components/work/reports/ReportFrame';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { advisorTable } from '@/lib/work/reports/builders';
import { chosenId, memberSearchParams } from '@/lib/work/reports/filters';
import { REPORT_METRICS } from '@/lib/work/reports/metrics';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function ReportAdvisorScreen() {
  return (
    <RightsScope>
      <AdvisorReport />
    </RightsScope>
  );
}

function AdvisorReport() {
  const scope = useReportScope('advisor');
  const { portal, dim, stadiumId } = scope;
  const [range, setRange] = useRange(monthToDateDefault, reportRanges);
  const [advisor, setAdvisor] = useState('');
  // Holds the text being typed; search takes it over only on submit, so the report isn't requested
  // for each keystroke.
  const [typed, setTyped] = useState('');
  const [search, setSearch] = useState('');

  const staff = useStaffOptions();
  const query = {
    dim,
    ...daysQuery(range),
    stadiumId,
    advisorId: chosenId(advisor),
    ...memberSearchParams(search),
  };
  const report = useWorkQuery(financeReportsApi.advisorPerformance, [query], { cached: true });

  // Rows are limited to the staff list only in the store portal, when grouped by advisor and once
  // that list is ready. Before then keep is undefined, not a set built from names still loading.
  const listsOwnStaff = portal === 'store' && dim === 'advisor' && staff.ready;
  // Ids are turned into strings because a Set compares without conversion: 12 would not match
  // '12'.
  const keep = listsOwnStaff ? new Set([...staff.names.keys()].map(String)) : undefined;
  const table = advisorTable(report.data, REPORT_METRICS.advisor, keep);
  const chip = singleFilter('advisor', '全部销售', staff.advisors, advisor, setAdvisor, { hint: staff.hint });

  return (
    <ReportFrame kind="advisor" scope={scope} report={report} table={table} range={range}>
      <SearchField
        placeholder="按会员查：姓名或手机号"
        value={typed}
        onChangeText={setTyped}
        onSearch={() => setSearch(typed)}
        right={
          <View style={styles.chip}>
            <ReportFilterBar items={[chip]} />
          </View>
        }
      />
      <ReportDateRange value={range} onChange={setRange} />
    </ReportFrame>
  );
}

const styles = StyleSheet.create({
  chip: { maxWidth: '40%' },
});
