/*
 * Lays out an optional reset button and a confirm button in one row; `disabled` reaches only the
 * confirm button.
 */
import { StyleSheet, View } from 'react-native';

import { Button, spacing } from '@/components/ui';

interface ResetAndConfirmProps {
  resetTitle: string;
  /** Without it, the confirm button takes the whole row. */
  onReset?: () => void;
  onConfirm: () => void;
  disabled?: boolean;
}

export function ResetAndConfirm({ resetTitle, onReset, onConfirm, disabled }: ResetAndConfirmProps) {
  return (
    <View style={styles.row}>
      {onReset && <Button title={resetTitle} variant="outline" onPress={onReset} style={styles.reset} />}
      <Button title="确定" disabled={disabled} onPress={onConfirm} style={styles.confirm} />
    </View>
  );
}

/**
 * After the gap, reset gets one third of the width and confirm two thirds.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  reset: { flex: 1 },
  confirm: { flex: 2 },
});
