/*
 * Asks for a reason and rejects one invoice request, naming its title and amount first. The
 * trimmed reason goes to the API through `run`, which also supplies the busy state for the sheet
 * and button. A failure is written to the error line under the field.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, ErrorLine, Sheet } from '@/components/ui';
import { blockStyles, HrField } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { mergedCount } from '@/lib/work/invoices/texts';
import { formatCents } from '@/lib/work/kit/money';

import { type DecisionProps } from './DecisionProps';
import { invoiceStyles } from './invoiceStyles';

export function RejectInvoiceSheet({ request, onClose, onDone }: DecisionProps) {
  const { busy, run } = useAction();
  const [reason, setReason] = useState('');
  const error = useReport([reason]);
  // Any count other than zero adds a warning that the merged orders are rejected together: 3 gives
  // "（合并的 3 笔订单一起驳回）", while 0 adds nothing.
  const merged = mergedCount(request);
  const together = merged ? `（合并的 ${formatNumber(merged)} 笔订单一起驳回）` : '';

  const reject = () =>
    run({
      request() {
        // Clears the message of an earlier attempt, so it does not stand there during a retry.
        error.say('');
        // The button tests the same trimmed text, so a reason of spaces alone cannot be sent.
        return financeReportsApi.rejectInvoice(request.id, reason.trim());
      },
      onDone,
      onError: (failure) => error.fail(failure, '驳回失败，请重试'),
    });

  return (
    <Sheet
      visible
      placement="center"
      title="驳回开票申请"
      sending={busy}
      onClose={onClose}
      footer={<Button fullWidth title="确认驳回" loading={busy} disabled={!reason.trim()} onPress={reject} />}
    >
      <View style={invoiceStyles.stack}>
        <Text style={blockStyles.body}>
          {`驳回「${request.title || '未填写抬头'}」${formatCents(request.amount)} 的开票申请${together}，申请人会收到通知，可以修改后重新提交。`}
        </Text>
        <HrField
          multiline
          label="驳回原因（必填）"
          placeholder="例如：抬头与营业执照不一致，请核对后重新提交"
          value={reason}
          onChange={setReason}
        />
        <ErrorLine text={error.text} />
      </View>
    </Sheet>
  );
}
