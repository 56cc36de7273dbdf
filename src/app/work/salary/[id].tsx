/*
 * Shows one payslip and lets the reader confirm it or send feedback on it. The status and the
 * feedback state of the record decide which buttons stand in the footer. Both writes run through
 * one shared action, announce myPayslipsChanged, which this read also listens to, and name the
 * query's refresh as their reload.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, ErrorLine, spacing } from '@/components/ui';
import { Hint, MissingRecord, WorkScreen } from '@/components/work/kit';
import { PayslipFeedbackSheet } from '@/components/work/payroll/PayslipFeedbackSheet';
import { PayslipSections } from '@/components/work/payroll/PayslipSections';
import { useAction } from '@/lib/load/useAction';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { myPayslipsChanged, salaryApi } from '@/lib/work/payroll/api';
import { SALARY_STATUS } from '@/lib/work/payroll/labels';
import { isDisputed, salaryFeedbackState } from '@/lib/work/payroll/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const NO_PAYSLIP = { icon: 'cash-outline', title: '工资条不存在' } as const;

export default function SalaryDetailScreen() {
  // A parameter that gives no usable id leads to the missing-record screen, so no request is made
  // for it. The key remounts the payslip for another id, so an open feedback sheet is not carried
  // over to a different record.
  const id = routeId(useScreenParams().id);
  return id ? <Payslip key={id} id={id} /> : <MissingRecord title="工资条" empty={NO_PAYSLIP} />;
}

function Payslip({ id }: { id: number }) {
  const query = useWorkQuery(salaryApi.detail, [id], { cached: true, reloadOn: myPayslipsChanged });
  const [writing, setWriting] = useState(false);
  // Shared by confirming and feedback, so its busy flag is set for either one.
  const action = useAction();

  const record = query.data;
  // Until the record is there both flags are false, which leaves the footer without buttons.
  const { open, late } = record ? salaryFeedbackState(record) : { open: false, late: false };
  // A status without an entry in SALARY_STATUS counts as not the reader's turn, so no confirm
  // button is offered for it.
  const myTurn = !!record && !!SALARY_STATUS[record.status]?.mine;

  const confirm = () =>
    action.run({
      confirm: {
        title: '确认工资条',
        message: '确认后将进入下一步流程，如有疑问请先反馈。',
        confirmText: '确认无误',
      },
      request: () => salaryApi.confirm(id),
      announces: myPayslipsChanged,
      onError: '确认失败',
      reload: query.refresh,
    });

  const sendFeedback = (content: string) =>
    action.run({
      request: () => salaryApi.feedback(id, content),
      announces: myPayslipsChanged,
      onError: '提交失败',
      reload: query.refresh,
    });

  // Three cases: on the reader's turn with feedback closed, the feedback button is shown but
  // disabled; with feedback open outside their turn, it stands alone; with both, the two share the
  // row. Confirming is blocked during a dispute and also during a refresh, when the figures on
  // screen may be about to change.
  const buttons = (myTurn || open) && (
    <View style={styles.buttons}>
      <Button
        title={late ? '逾期反馈（特殊通道）' : '有疑问，反馈'}
        variant="outline"
        disabled={!open}
        onPress={() => setWriting(true)}
        style={styles.button}
      />
      {myTurn && (
        <Button
          title="确认无误"
          loading={action.busy}
          disabled={isDisputed(record) || query.refreshing}
          onPress={confirm}
          style={styles.button}
        />
      )}
    </View>
  );

  // The hint explains the disabled confirm button, so it appears only when that button is present
  // and the payslip is disputed.
  return (
    <WorkScreen
      title={record ? `${record.period} 工资条` : '工资条'}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      footer={
        myTurn && isDisputed(record) ? (
          <View style={styles.footer}>
            <Hint>反馈待人事处理，答复后才能确认</Hint>
            {buttons}
          </View>
        ) : (
          buttons
        )
      }
    >
      <ErrorLine text={query.error} />
      {record && <PayslipSections record={record} />}
      <PayslipFeedbackSheet
        visible={writing}
        late={late}
        busy={action.busy}
        onSend={sendFeedback}
        onClose={() => setWriting(false)}
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  footer: { gap: spacing.sm },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1, paddingHorizontal: spacing.xs },
});
