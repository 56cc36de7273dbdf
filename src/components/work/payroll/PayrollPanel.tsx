import { Text, View } from 'react-native';

import { Button, colors } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { blockStyles, HrBadge, HrPanel } from '@/components/work/kit';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { handoffEventLine, handoffStatusLine, payoutPartLine } from '@/lib/work/payroll/figures';
import { payoutTitle } from '@/lib/work/payroll/forms';
import { PAYROLL_STATUS_TEXT } from '@/lib/work/payroll/labels';
import { handoffSteps, isConfirmed, isDisputed, type PayoutTarget } from '@/lib/work/payroll/rules';
import type { SalaryHandoffEvent, SalaryRecord } from '@/lib/work/payroll/types';

import { PayrollReceipt } from './PayrollReceipt';
import { PayrollSummary } from './PayrollSummary';

interface PayrollPanelProps {
  record: SalaryRecord;
  access: MaybeAccess;
  filter: string;
  busy: boolean;
  onAudit(id: number): void;
  onSubmit(id: number): void;
  onPayout(target: PayoutTarget): void;
  onAccept(id: number): void;
  onReturn(id: number): void;
}

const PART_INKS: Partial<Record<string, { color: string }>> = {
  paid: { color: colors.teal },
  failed: { color: colors.accent },
};

export function PayrollPanel({ record, access, filter, busy, ...on }: PayrollPanelProps) {
  const { id, payoutParts = [], handoffHistory } = record;
  const name = record.name || '历史员工';
  const status = PAYROLL_STATUS_TEXT[record.status];
  const steps = handoffSteps(record, access, filter);
  const held = busy || isDisputed(record);

  return (
    <View role="group" aria-label={name}>
      <HrPanel
        title={name}
        action={status && <HrBadge tone={isConfirmed(record) ? 'green' : 'blue'}>{status}</HrBadge>}
      >
        <PayrollSummary record={record} />
        <View>
          {payoutParts.map((part) => (
            <Text key={part.part} style={[blockStyles.muted, PART_INKS[part.status]]}>
              {payoutPartLine(part)}
            </Text>
          ))}
          <Text style={blockStyles.muted}>{handoffStatusLine(record)}</Text>
        </View>
        {steps.audit && (
          <Button title="查看明细与审核" variant="outline" size="sm" onPress={() => on.onAudit(id)} />
        )}
        {steps.submit && <Button title="提交财务" disabled={held} onPress={() => on.onSubmit(id)} />}
        {steps.payouts.map((target) => (
          <Button
            key={payoutTitle(target.part)}
            title={payoutTitle(target.part)}
            disabled={held}
            onPress={() => on.onPayout(target)}
          />
        ))}
        {steps.accept && <Button title="接收工资交接" disabled={held} onPress={() => on.onAccept(id)} />}
        {steps.return && (
          <Button title="退回人事" variant="outline" disabled={busy} onPress={() => on.onReturn(id)} />
        )}
        {handoffHistory.length > 0 && (
          <EventHistory
            title="交接记录"
            events={handoffHistory}
            line={(event) => <HandoffEntry id={id} event={event} />}
          />
        )}
      </HrPanel>
    </View>
  );
}

function HandoffEntry({ id, event }: { id: number; event: SalaryHandoffEvent }) {
  return (
    <>
      <Text style={blockStyles.muted}>{handoffEventLine(event)}</Text>
      {!!event.bankReference && (
        <Text selectable style={blockStyles.muted}>
          银行流水：{event.bankReference}
        </Text>
      )}
      {event.hasReceipt && <PayrollReceipt id={id} requestId={event.requestId} />}
    </>
  );
}
