/*
 * Polls for payslips that await confirmation and lays a sheet over the screen for the first one
 * not yet put off. Putting one off stores its key in local state, which lets the next one through
 * and is forgotten when the component unmounts. On the payslip screens nothing is drawn, so the
 * sheet never covers what it leads to.
 */
import { router, usePathname } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, Sheet, spacing, textStyles } from '@/components/ui';
import { hasRoute } from '@/lib/navigation/routes';
import { usePolledRows } from '@/lib/work/core/usePolledRows';
import { salaryApi } from '@/lib/work/payroll/api';
import { putOffKey, salaryPromptText } from '@/lib/work/payroll/prompt';

/** Leads the staff member to a payslip that waits for them, wherever they are in the workbench. */
export function SalaryConfirmationPrompt() {
  // A prefix test, so a single payslip such as `/work/salary/12` counts too.
  const onPayslips = usePathname().startsWith('/work/salary');
  const { context, rows } = usePolledRows(salaryApi.prompts, {
    perPortal: true,
    onFailure: 'clear',
    restartOn: onPayslips,
  });
  const [putOffKeys, setPutOffKeys] = useState<string[]>([]);

  const row = rows.find((one) => !putOffKeys.includes(putOffKey(context, one)));
  if (!row || onPayslips) return null;

  const payslip = `/work/salary/${row.id}`;
  const canOpen = hasRoute(payslip);
  // Forcing someone to a screen that is not there would lock them out of their work.
  const canPutOff = !row.forced || !canOpen;

  // Also the sheet's `onClose`, so the test is needed here and not just on the button: dismissing
  // a forced prompt changes nothing.
  const putOff = () => {
    if (canPutOff) setPutOffKeys([...putOffKeys, putOffKey(context, row)]);
  };
  // Puts the payslip off before leaving, so an optional prompt does not reappear on return. For a
  // forced one that step does nothing, and the sheet comes back if the row is still listed once
  // the payslip screens are left.
  const open = () => {
    putOff();
    router.push(payslip);
  };

  return (
    <Sheet visible placement="center" title="工资待确认" onClose={putOff}>
      <Text style={styles.message}>{salaryPromptText(row)}</Text>
      {row.forced && row.overdue && (
        <Text style={[styles.note, styles.overdue]}>
          已过确认截止时间，现在提交的异议会按「逾期 · 薪资特殊通道」处理。
        </Text>
      )}
      {!canOpen && <Text style={styles.note}>当前版本还不能查看工资条，请联系人事核对。</Text>}
      <View style={styles.buttons}>
        {canOpen && <Button title="查看工资并确认 / 提异议" onPress={open} />}
        {canPutOff && <Button title="稍后处理" variant="ghost" onPress={putOff} />}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  message: { ...textStyles.body, lineHeight: 23 },
  note: { ...textStyles.detailMuted, marginTop: spacing.sm, lineHeight: 20 },
  overdue: { color: colors.accent },
  buttons: { marginTop: spacing.lg, gap: spacing.xs },
});
