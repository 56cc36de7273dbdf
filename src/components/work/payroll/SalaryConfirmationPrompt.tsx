import { router, usePathname } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Sheet, spacing, textStyles, useOpenLayers } from '@/components/ui';
import { usePolledRows } from '@/lib/work/core/usePolledRows';
import { putOffKey, salaryPromptText } from '@/lib/work/payroll/prompt';
import { salaryPromptApi } from '@/lib/work/payroll/promptApi';

/**
 * Leads the staff member to a payslip that waits for them, wherever they are in the workbench. It waits itself while
 * they may be writing in a sheet.
 */
export function SalaryConfirmationPrompt() {
  const onPayslips = usePathname().startsWith('/work/salary');
  const { context, rows } = usePolledRows(salaryPromptApi.mine, {
    perPortal: true,
    onFailure: 'clear',
    restartOn: onPayslips,
  });
  const [putOffKeys, setPutOffKeys] = useState<string[]>([]);

  const row = rows.find((one) => !putOffKeys.includes(putOffKey(context, one)));
  const nothingOpen = useOpenLayers() === 0;
  const [isUp, setUp] = useState(false);
  const shows = !!row && !onPayslips && (isUp || nothingOpen);
  if (shows !== isUp) setUp(shows);
  if (!shows) return null;

  const putOff = () => {
    if (!row.forced) setPutOffKeys([...putOffKeys, putOffKey(context, row)]);
  };
  const open = () => {
    putOff();
    router.push(`/work/salary/${row.id}`);
  };

  return (
    <Sheet visible placement="center" title="工资待确认" onClose={putOff}>
      <Text style={styles.message}>{salaryPromptText(row)}</Text>
      {row.forced && row.overdue && (
        <Text style={styles.overdue}>已过确认截止时间，现在提交的异议会按「逾期 · 薪资特殊通道」处理。</Text>
      )}
      <View style={styles.buttons}>
        <Button title="查看工资并确认 / 提异议" onPress={open} />
        {!row.forced && <Button title="稍后处理" variant="ghost" onPress={putOff} />}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  message: { ...textStyles.body, lineHeight: 23 },
  overdue: { ...textStyles.error, marginTop: spacing.sm, lineHeight: 20 },
  buttons: { marginTop: spacing.lg, gap: spacing.xs },
});
