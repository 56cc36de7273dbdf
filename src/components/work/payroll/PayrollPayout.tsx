import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { blockStyles, HrField, hrOptions, HrPick, useWorkflowAction } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { useEdits } from '@/lib/load/useEdits';
import { formatCents } from '@/lib/work/kit/money';
import { salaryWorkflowApi } from '@/lib/work/payroll/api';
import { partAmountText } from '@/lib/work/payroll/figures';
import {
  isPayoutComplete,
  isSuccess,
  newPayoutDraft,
  PAYOUT_OUTCOMES,
  payoutBody,
  payoutTitle,
} from '@/lib/work/payroll/forms';
import type { PayoutTarget } from '@/lib/work/payroll/rules';

import { payrollStyles } from './payrollStyles';

interface PayrollPayoutProps extends PayoutTarget {
  onClose(): void;
  reload(): unknown;
}

/** Registers how a transfer went. It is open for as long as it is mounted. */
export function PayrollPayout({ row, part, last = true, onClose, reload }: PayrollPayoutProps) {
  const [blank] = useState(newPayoutDraft);
  const [draft, edit] = useEdits(blank);
  const action = useWorkflowAction(Object.values(draft), reload);
  const net = formatCents(row.net);

  const save = () => action.run(() => salaryWorkflowApi.payout(payoutBody({ row, part }, draft)), onClose);

  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.92}
      title={payoutTitle(part)}
      sending={action.sending}
      onClose={onClose}
      footer={
        <View style={payrollStyles.stack}>
          {action.feedback}
          <Button
            title="保存发放结果"
            loading={action.busy}
            disabled={!isPayoutComplete(draft)}
            onPress={save}
          />
        </View>
      }
    >
      <View style={payrollStyles.stack}>
        <View style={blockStyles.inset}>
          <Text style={blockStyles.title}>
            {joined([row.name, part ? partAmountText(part.part, part.amount) : net])}
          </Text>
          {part && (
            <Text style={blockStyles.muted}>
              实发合计 {net}。
              {last
                ? '这是最后一笔，登记成功后本条工资标记为已结算。'
                : '另一笔也登记成功后，本条工资才标记为已结算。'}
            </Text>
          )}
          <Text style={blockStyles.muted}>此处登记实际发放结果，不会自动发起银行转账。</Text>
        </View>
        <HrPick
          label="发放结果"
          value={draft.outcome}
          options={hrOptions(PAYOUT_OUTCOMES)}
          onChange={(outcome) => edit({ outcome })}
        />
        {isSuccess(draft) && (
          <>
            <HrField
              label="实际发放 YYYY-MM-DD HH:mm"
              value={draft.paidAt}
              onChange={(paidAt) => edit({ paidAt })}
            />
            <HrField
              label="银行流水号"
              placeholder="必填"
              value={draft.bankReference}
              onChange={(bankReference) => edit({ bankReference })}
            />
            <EvidenceFiles
              required
              max={1}
              value={draft.receipts}
              disabled={action.busy}
              onChange={(receipts) => edit({ receipts })}
            />
          </>
        )}
        <HrField
          multiline
          label={isSuccess(draft) ? '核对说明' : '失败原因'}
          placeholder="必填"
          value={draft.reason}
          onChange={(reason) => edit({ reason })}
        />
      </View>
    </Sheet>
  );
}
