/*
 * Prints a refund note in the alert colours beside an icon, or nothing for an empty note, so
 * callers needn't test the text first.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Icon, radius, spacing, textStyles } from '@/components/ui';
import { TONES } from '@/lib/tournament/labels';

export function RefundNote({ note }: { note: string }) {
  if (!note) return null;
  return (
    <View style={styles.warning}>
      <Icon name="alert-circle-outline" size={18} color={TONES.alert.fg} />
      <Text style={styles.warningText}>{note}</Text>
    </View>
  );
}

/**
 * flex: 1 keeps a long note wrapping within the space beside the icon.
 */
const styles = StyleSheet.create({
  warning: {
    flexDirection: 'row',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: TONES.alert.bg,
  },
  warningText: { ...textStyles.detail, flex: 1, lineHeight: 19, color: TONES.alert.fg },
});
