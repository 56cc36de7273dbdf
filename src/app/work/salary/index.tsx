/*
 * Lists the payslips returned by salaryApi.mine and opens the detail of the one tapped, with
 * withSplitView wrapping the screen. The list reloads on myPayslipsChanged, the signal the detail
 * screen announces after a confirmation or feedback, so its status pills follow what happened
 * there.
 */
import { StyleSheet, Text, View } from 'react-native';

import { SplitSelectable } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { FilterRow, Pill, WorkList, WorkScreen } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { usePaneNav } from '@/lib/navigation/pane';
import { myPayslipsChanged, salaryApi } from '@/lib/work/payroll/api';
import { payslipYuan } from '@/lib/work/payroll/figures';
import { SALARY_STATUS } from '@/lib/work/payroll/labels';
import { isDisputed } from '@/lib/work/payroll/rules';
import type { SalaryRecord } from '@/lib/work/payroll/types';

/**
 * Used both by the list for splitOpen and by the row when pressed, so the two cannot lead to
 * different addresses.
 */
const hrefOf = ({ id }: SalaryRecord) => `/work/salary/${id}`;

function SalaryListScreen() {
  // salaryApi.mine gives all its records in one go, so the fetcher wraps them as a single page
  // with hasMore false and the list asks for no second one.
  return (
    <WorkScreen raw title="个人工资条">
      <WorkList
        fetcher={async () => ({ items: await salaryApi.mine(), hasMore: false })}
        keyExtractor={({ id }) => String(id)}
        renderItem={(record) => <PayslipRow record={record} />}
        splitOpen={hrefOf}
        reloadOn={myPayslipsChanged}
        emptyIcon="cash-outline"
        emptyTitle="还没有工资条"
        emptyText="人事核算并推送后会显示在这里"
      />
    </WorkScreen>
  );
}

export default withSplitView(SalaryListScreen);

/**
 * The dispute pill stands beside the status pill and does not replace it, since a payslip keeps
 * its status while feedback is pending. A missing net amount is shown as 0, and an empty template
 * name as a dash.
 */
function PayslipRow({ record }: { record: SalaryRecord }) {
  const { push } = usePaneNav();
  // Undefined for a status that has no entry, in which case the row simply has no status pill.
  const pill = SALARY_STATUS[record.status];
  return (
    <SplitSelectable pathname="/work/salary/[id]" id={record.id}>
      <Card padded role="button" onPress={() => push(hrefOf(record))} style={styles.card}>
        <View style={styles.texts}>
          <FilterRow>
            <Text style={textStyles.title}>{record.period}</Text>
            {pill && <Pill {...pill} />}
            {isDisputed(record) && <Pill text="反馈待处理" tint={colors.accent} />}
          </FilterRow>
          <Text numberOfLines={2} style={textStyles.captionMuted}>
            {joined([record.templateName || '—', record.stadiumName])}
          </Text>
        </View>
        <View style={styles.net}>
          <Text style={textStyles.heading}>{payslipYuan(record.net ?? 0)}</Text>
          <Text style={textStyles.microFaint}>实发</Text>
        </View>
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </Card>
    </SplitSelectable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: 6 },
  net: { alignItems: 'flex-end' },
});
