import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, HrFeedback, HrField } from '@/components/work/kit';
import type { PayrollMonth } from '@/lib/work/payroll/usePayroll';

import { payrollStyles } from './payrollStyles';

export function ReturnSheet({
  id,
  payroll,
  onClose,
}: {
  id: number;
  payroll: PayrollMonth;
  onClose(): void;
}) {
  const [reason, setReason] = useState('');
  return (
    <Sheet
      visible
      placement="center"
      title="退回人事"
      sending={payroll.busy}
      onClose={onClose}
      footer={
        <Button
          title="确认退回"
          loading={payroll.busy}
          disabled={!reason.trim()}
          onPress={() => payroll.returnToHr(id, reason, onClose)}
        />
      }
    >
      <View style={payrollStyles.stack}>
        <Text style={blockStyles.muted}>请说明需要调整的内容，人事处理后可重新提交。</Text>
        <HrField multiline label="退回原因" placeholder="必填" value={reason} onChange={setReason} />
        <HrFeedback error={payroll.message} />
      </View>
    </Sheet>
  );
}
