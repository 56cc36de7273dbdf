import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { useWorkflowAction } from '@/components/work/kit';
import type { EvidenceFile } from '@/lib/work/finance/evidence';
import { salaryWorkflowApi } from '@/lib/work/payroll/api';

/** The receipt of one payout. It is large, and so read only when it is asked for. */
export function PayrollReceipt({ id, requestId }: { id: number; requestId: string }) {
  const [files, setFiles] = useState<EvidenceFile[]>([]);
  const reading = useWorkflowAction([], () => {}, { saved: '', fallback: '读取失败' });

  const read = () =>
    reading.run(async () => {
      setFiles([{ name: '工资发放凭证', url: await salaryWorkflowApi.receipt(id, requestId) }]);
    });

  return (
    <View style={styles.block}>
      <Button title="查看工资发放凭证" variant="outline" size="sm" disabled={reading.busy} onPress={read} />
      <EvidenceFiles value={files} />
      {reading.feedback}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm, marginTop: spacing.sm },
});
