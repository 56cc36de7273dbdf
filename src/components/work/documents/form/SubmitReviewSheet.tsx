/*
 * Shows fixed notice lines and the payee account from the draft, and asks for a last confirmation.
 * It submits nothing itself: the parent decides when the sheet is visible and busy, and acts on
 * onConfirm or onClose.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Sheet, spacing } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';
import { financeAccountSummary } from '@/lib/work/documents/account';
import { FINANCE_SUBMIT_NOTICE } from '@/lib/work/documents/labels';

import { useDraft } from './useDraft';

interface SubmitReviewSheetProps {
  visible: boolean;
  /**
   * Disables the way back, puts the confirm button in its loading state and is passed to the sheet
   * as sending.
   */
  busy: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

/** A last look at a reimbursement's payee, before money is asked for. */
export function SubmitReviewSheet({ visible, busy, onConfirm, onClose }: SubmitReviewSheetProps) {
  // Read from the draft instead of passed in, so it is the account as it now stands. Without one,
  // its block is left out.
  const account = useDraft(({ details }) => details.account);
  const footer = (
    <View style={blockStyles.row}>
      <Button title="返回核对" variant="outline" disabled={busy} onPress={onClose} style={styles.button} />
      <Button title="确认提交" loading={busy} onPress={onConfirm} style={styles.button} />
    </View>
  );
  // Each notice line is also its React key, so no two lines may be the same.
  return (
    <Sheet
      visible={visible}
      placement="center"
      title="提交前复核"
      footer={footer}
      sending={busy}
      onClose={onClose}
    >
      <View style={styles.lines}>
        {FINANCE_SUBMIT_NOTICE.map((line) => (
          <Text key={line} style={blockStyles.body}>
            {line}
          </Text>
        ))}
        {account && (
          <View style={blockStyles.inset}>
            <Text selectable style={blockStyles.body}>{`收款账户：${financeAccountSummary(account)}`}</Text>
          </View>
        )}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  lines: { gap: spacing.sm },
  button: { flex: 1 },
});
