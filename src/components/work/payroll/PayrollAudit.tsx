/*
 * Shows a salary record together with the audit steps open to this user. `auditSteps` decides from
 * the record and the access which steps appear, and the conditions here decide when their buttons
 * can be pressed. What is typed lives in the parent's draft. A step goes to `onStep` as a function
 * that starts the request, so the parent controls when it runs and what is emptied afterwards.
 */
import type { Dispatch, SetStateAction } from 'react';
import { Text, View } from 'react-native';

import { Button, PressShield } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { blockStyles, HrDisclosure, HrField } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { salaryAuditApi } from '@/lib/work/payroll/api';
import { operationLogLine } from '@/lib/work/payroll/figures';
import { amountsBody, amountText, type AuditDraft } from '@/lib/work/payroll/forms';
import { PAYROLL_AMOUNT_FIELDS, PAYROLL_STATUS_TEXT } from '@/lib/work/payroll/labels';
import { auditSteps, isDisputed } from '@/lib/work/payroll/rules';
import type { AmountField, SalaryParamDetail, SalaryRecord } from '@/lib/work/payroll/types';

import { PayrollFigures } from './PayrollFigures';
import { payrollStyles } from './payrollStyles';

interface PayrollAuditProps {
  record: SalaryRecord;
  access: MaybeAccess;
  draft: AuditDraft;
  busy: boolean;
  onChange: Dispatch<SetStateAction<AuditDraft>>;
  /** A success empties the fields of `sent`. */
  onStep(step: () => Promise<unknown>, sent?: Partial<AuditDraft>): void;
  /**
   * Called with the parameter whose sources the user wants to see.
   */
  onSources(param: SalaryParamDetail): void;
}

/** A record and HR's steps on it. */
export function PayrollAudit({
  record,
  access,
  draft,
  busy,
  onChange,
  onStep,
  onSources,
}: PayrollAuditProps) {
  const { id, status, operationLogs } = record;
  const { edits, remark, reply } = draft;
  const steps = auditSteps(record, access);
  // Counts the fields typed into, not the differences: an amount changed back to its old text
  // still counts as edited.
  const edited = Object.keys(edits).length > 0;

  // Unsaved edits block recalculating and advancing, because neither request carries the amounts
  // typed here; a dispute blocks advancing too. The amounts section starts open if edits are held,
  // as after a visit to the sources, which unmounts this view. The reply and the remark must
  // contain more than whitespace. The shield is keyed by the step's title, so the next step gets a
  // newly mounted button and not the one just pressed.
  return (
    <View style={payrollStyles.stack}>
      <Text style={blockStyles.title}>
        {joined([record.name, record.period, PAYROLL_STATUS_TEXT[status]])}
      </Text>
      {steps.reconfirm && (
        <Button
          title="退回重新核算（既有确认失效）"
          variant="outline"
          disabled={busy}
          onPress={() => onStep(() => salaryAuditApi.reconfirm(id))}
        />
      )}
      <PayrollFigures record={record} onSources={onSources} />
      {steps.reply && (
        <>
          <HrField
            multiline
            label="异议处理回复"
            placeholder="必填"
            value={reply}
            onChange={(text) => onChange((held) => ({ ...held, reply: text }))}
          />
          <Button
            title="回复并标记已处理"
            disabled={busy || !reply.trim()}
            onPress={() => onStep(() => salaryAuditApi.reply(id, reply), { reply: '' })}
          />
        </>
      )}
      {steps.edit && (
        <HrDisclosure title="调整工资金额" initialOpen={edited}>
          <Text style={blockStyles.muted}>修改金额会重新进入税前审核，并使此前确认失效。</Text>
          {PAYROLL_AMOUNT_FIELDS.map(({ key, label }) => (
            <AmountInput
              key={key}
              field={key}
              label={label}
              text={amountText(record, edits, key)}
              onChange={onChange}
            />
          ))}
          <HrField
            multiline
            label="调整说明"
            placeholder="必填"
            value={remark}
            onChange={(text) => onChange((held) => ({ ...held, remark: text }))}
          />
          <Button
            title="保存工资调整"
            disabled={busy || !edited || !remark.trim()}
            onPress={() =>
              onStep(() => salaryAuditApi.edit(id, amountsBody(edits, remark)), { edits: {}, remark: '' })
            }
          />
        </HrDisclosure>
      )}
      {steps.calculate && (
        <Button
          title="按模板重新计算"
          variant="outline"
          disabled={busy || edited}
          onPress={() => onStep(() => salaryAuditApi.calculate(id))}
        />
      )}
      {!!steps.advanceTitle && (
        <PressShield key={steps.advanceTitle}>
          <Button
            title={steps.advanceTitle}
            disabled={busy || edited || isDisputed(record)}
            onPress={() => onStep(() => salaryAuditApi.advance(id, status))}
          />
        </PressShield>
      )}
      {operationLogs.length > 0 && (
        <EventHistory title="操作记录" events={operationLogs} line={operationLogLine} />
      )}
    </View>
  );
}

interface AmountInputProps extends Pick<PayrollAuditProps, 'onChange'> {
  field: AmountField;
  label: string;
  text: string;
}

/**
 * Stores the text as typed under its field and keeps the other edits: with one amount already
 * held, typing 50 in a second field leaves two entries. The updater works on the latest draft, so
 * changes in quick succession don't overwrite each other.
 */
function AmountInput({ field, label, text, onChange }: AmountInputProps) {
  return (
    <HrField
      label={`${label}（元）`}
      keyboardType="decimal-pad"
      value={text}
      onChange={(typed) => onChange((held) => ({ ...held, edits: { ...held.edits, [field]: typed } }))}
    />
  );
}
