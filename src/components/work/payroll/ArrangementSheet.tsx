/*
 * Lets payroll staff plan how the month's pay is confirmed: prompt time, deadline, reminders and
 * policy switches. One permission covers the times and the policy, another the reminders. The
 * typed texts are held here, while the actions, the busy flag and the result message come from
 * `payroll`, so one running action disables the buttons in the body.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, HrField, humanDateTime } from '@/components/work/kit';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { canPayroll } from '@/lib/work/payroll/rules';
import type { SalaryConfirmPolicy } from '@/lib/work/payroll/types';
import type { PayrollMonth } from '@/lib/work/payroll/usePayroll';

import { MessageLine } from './MessageLine';
import { payrollStyles } from './payrollStyles';

interface ArrangementSheetProps {
  visible: boolean;
  access: MaybeAccess;
  payroll: PayrollMonth;
  onClose(): void;
}

/** When staff are asked to confirm the month's pay, by when they must, and by which rules. */
export function ArrangementSheet({ visible, access, payroll, onClose }: ArrangementSheetProps) {
  // Both fields start empty, even when a start time is already set; that time is shown in the line
  // above them. A field's save button stays disabled until something is typed.
  const [promptText, setPromptText] = useState('');
  const [deadlineText, setDeadlineText] = useState('');
  const { busy, message, policy, prompt } = payroll;
  // Undefined while the data hasn't loaded as well as when no start is set. Both cases read 未设置
  // and disable the button that cancels the prompt.
  const startsAt = prompt.data?.startsAt;
  const mayPlan = canPayroll(access, 'salary_handoff.deadline');

  // The argument of `remind` picks the group: true for overdue staff only, false for all who have
  // yet to confirm.
  return (
    <Sheet
      visible={visible}
      placement="center"
      maxHeightRatio={0.92}
      title="确认安排与提醒"
      sending={busy}
      onClose={onClose}
      footer={message ? <MessageLine text={message} /> : undefined}
    >
      <View style={payrollStyles.stack}>
        <Text style={blockStyles.body}>弹窗开始：{startsAt ? humanDateTime(startsAt) : '未设置'}</Text>
        {mayPlan && (
          <>
            <HrField label="弹窗开始 YYYY-MM-DD HH:mm" value={promptText} onChange={setPromptText} />
            <Button
              title="保存弹窗开始时间"
              disabled={busy || !promptText}
              onPress={() => payroll.schedulePrompt(promptText)}
            />
            <Button
              title="关闭本月定时弹窗"
              variant="ghost"
              disabled={busy || !startsAt}
              onPress={payroll.cancelPrompt}
            />
            <HrField label="确认截止 YYYY-MM-DD HH:mm" value={deadlineText} onChange={setDeadlineText} />
            <Button
              title="设置未完成工资的截止时间"
              disabled={busy || !deadlineText}
              onPress={() => payroll.setDeadline(deadlineText)}
            />
          </>
        )}
        {canPayroll(access, 'salary_handoff.remind') && (
          <>
            <Button
              title="提醒逾期未确认员工"
              variant="outline"
              disabled={busy}
              onPress={() => payroll.remind(true)}
            />
            <Button
              title="提醒全部待确认员工"
              variant="outline"
              disabled={busy}
              onPress={() => payroll.remind(false)}
            />
          </>
        )}
        {mayPlan && policy.data && <Policy policy={policy.data} busy={busy} onSave={payroll.savePolicy} />}
      </View>
    </Sheet>
  );
}

/**
 * Each key is a field of SalaryConfirmPolicy, and `as const` keeps it a literal type, so the
 * compiler checks `policy[key]`. An entry here is enough to add a switch for a field the policy
 * has.
 */
const SWITCHES = [
  {
    key: 'forcePrompt',
    name: '强制确认',
    about: '到了弹窗时间，员工必须先确认工资或提交异议，不能点「稍后处理」。',
  },
  {
    key: 'settledFeedback',
    name: '薪资特殊通道',
    about:
      '工资结算后员工仍可提交异议（标为逾期），原工资不改，核实后在后续月份更正。过了确认截止时间才提的异议始终受理并标为逾期。',
  },
] as const;

interface PolicyProps {
  policy: SalaryConfirmPolicy;
  busy: boolean;
  /**
   * Receives only the switch that was pressed, not the whole policy.
   */
  onSave(changed: Partial<SalaryConfirmPolicy>): void;
}

/**
 * A press saves at once: with `forcePrompt` false the button says 开启 and sends `{ forcePrompt:
 * true }`. Nothing is held here, so the title turns to 关闭 only when the changed policy arrives as
 * a prop. While `configured` is false, the heading says that the defaults apply.
 */
function Policy({ policy, busy, onSave }: PolicyProps) {
  return (
    <View style={blockStyles.divider}>
      <Text style={blockStyles.title}>工资确认规则{!policy.configured && '（默认设置，两项都未开启）'}</Text>
      {SWITCHES.map(({ key, name, about }) => (
        <View key={key} style={payrollStyles.stack}>
          <Text style={blockStyles.muted}>{`${name}：${about}`}</Text>
          <Button
            title={`${policy[key] ? '关闭' : '开启'}${name}`}
            variant={policy[key] ? 'ghost' : 'outline'}
            disabled={busy}
            onPress={() => onSave({ [key]: !policy[key] })}
          />
        </View>
      ))}
    </View>
  );
}
