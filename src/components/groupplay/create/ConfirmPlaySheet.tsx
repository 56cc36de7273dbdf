/*
 * Shows a last summary of the play being created, with one button to go back to the form and one
 * to confirm it. It holds no state and changes nothing in the form: the lines come from
 * playSummary, and both decisions go to the owner.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Sheet, spacing, textStyles, useTextWidth } from '@/components/ui';
import { playSummary, type GroupCreateForm } from '@/lib/groupplay/playDraft';
import { useLocationStore } from '@/lib/location/store';

interface ConfirmPlaySheetProps {
  visible: boolean;
  form: GroupCreateForm;
  onClose: () => void;
  onConfirm: () => void;
}

/**
 * Confirming calls onConfirm alone, so the sheet stays up until the owner sets `visible` to false.
 * The 再改改 button and the sheet's own way of closing share onClose.
 */
export function ConfirmPlaySheet({ visible, form, onClose, onConfirm }: ConfirmPlaySheetProps) {
  const city = useLocationStore((state) => state.city);
  const buttons = (
    <View style={styles.row}>
      <Button variant="outline" title="再改改" onPress={onClose} style={styles.button} />
      <Button title="确认发起" onPress={onConfirm} style={styles.button} />
    </View>
  );
  // Labels serve as the keys of the lines, so playSummary must not give two lines the same label.
  return (
    <Sheet visible={visible} placement="center" title="确认球局信息" onClose={onClose} footer={buttons}>
      <View style={styles.summary}>
        <Text style={textStyles.title}>{form.title.trim()}</Text>
        {playSummary(form, city).map((line) => (
          <ConfirmRow key={line.label} {...line} />
        ))}
      </View>
    </Sheet>
  );
}

function ConfirmRow({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.row}>
      <Text style={[styles.label, { width: useTextWidth(56) }]}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 10 },
  row: { flexDirection: 'row', gap: spacing.md },
  button: { flex: 1 },
  label: { ...textStyles.detailFaint, lineHeight: 19 },
  value: { ...textStyles.detail, flex: 1, lineHeight: 19 },
});
