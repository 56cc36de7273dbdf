/*
 * Holds the three HR panels for the home screen: open cases, hiring and payroll. Each runs its own
 * query and shows its state through `QueryState`, so they load and fail separately. Cases and
 * payroll turn their data into `HrTask` entries through the rules and leave the drawing to
 * `Tasks`; hiring is a single link with a figure.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, TextAction, textStyles } from '@/components/ui';
import { blockStyles, HrPanel, QueryState, useNow } from '@/components/work/kit';
import { chinaDay } from '@/lib/format/time';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { caseTasks, payrollTasks } from '@/lib/work/home/hr/rules';
import { shiftMonth } from '@/lib/work/kit/monthText';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { salaryWorkflowApi } from '@/lib/work/payroll/api';

import { Tasks } from './Tasks';

/**
 * Mount it only for accounts with the right to cases, since the request starts with the panel.
 */
export function CasesPanel({ reloadKey }: { reloadKey: number }) {
  const metrics = useWorkQuery(workbenchApi.caseMetrics, [], { reloadKey, cached: true });
  // The tiles need data and no error, so figures kept from an earlier load do not stand beside a
  // failure.
  return (
    <HrPanel title="今日待办" action={<Text style={blockStyles.muted}>审批 · 执行</Text>}>
      <QueryState query={metrics} />
      {metrics.data && !metrics.error && <Tasks tasks={caseTasks(metrics.data)} />}
    </HrPanel>
  );
}

/** Without `counted` it is only a link to the list. */
export function HiringCard({ reloadKey, counted }: { reloadKey: number; counted: boolean }) {
  // `counted` switches the request off, not the card: the link is still drawn, with a dash for the
  // number. A real count of 0 is shown as 0, because `??` replaces only null and undefined.
  const today = useWorkQuery(workbenchApi.hrToday, [], { reloadKey, enabled: counted, cached: true });
  return (
    <HrPanel>
      <QueryState query={today} />
      {!today.loading && !today.error && (
        <Pressable role="link" onPress={() => router.push('/work/hr/hiring')} style={styles.hiring}>
          <View style={styles.badge}>
            <Text style={styles.character}>聘</Text>
          </View>
          <View style={styles.texts}>
            <Text style={blockStyles.title}>招聘进度</Text>
            <Text style={blockStyles.muted}>跟进需求与员工到岗</Text>
          </View>
          <Text style={textStyles.figure}>{today.data?.hiring ?? '—'}</Text>
          <Text style={blockStyles.muted}>待招</Text>
          <Text style={textStyles.bodyFaint}>›</Text>
        </Pressable>
      )}
    </HrPanel>
  );
}

export function PayrollPanel({ reloadKey }: { reloadKey: number }) {
  // Payroll is handled for the month before the current one in China's time. The first seven
  // characters of the day are its year and month, and shifting by -1 crosses the year: in January
  // the period is December of the previous year.
  const period = shiftMonth(chinaDay(useNow()).slice(0, 7), -1);
  const payroll = useWorkQuery(salaryWorkflowApi.list, [period], { reloadKey, cached: true });
  // The link to the full list stands outside the data condition, so it stays usable while the
  // query loads or fails. The same `period` goes to the heading, the query and the rules, which
  // keeps them on one month.
  return (
    <HrPanel title="薪酬办理" action={<Text style={blockStyles.muted}>{period}</Text>}>
      <QueryState query={payroll} />
      {payroll.data && !payroll.error && <Tasks tasks={payrollTasks(payroll.data, period)} />}
      <TextAction label="查看全部工资与交接结果 ›" onPress={() => router.push('/work/hr/payroll')} />
    </HrPanel>
  );
}

/**
 * The badge is a fixed square, so the character inside is centred on both axes.
 */
const styles = StyleSheet.create({
  hiring: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  character: { ...textStyles.heading, color: colors.primary },
  texts: { flex: 1, marginLeft: spacing.xs },
});
