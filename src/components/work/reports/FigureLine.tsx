/*
 * Draws a label and its figure on one line; the label takes the spare width and may wrap, while
 * the figure stays at the right edge and can be selected for copying.
 */
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';

/** A `KV` whose label is the longer side. */
export function FigureLine({ label, value, strong }: { label: string; value: string; strong?: boolean }) {
  return (
    <View style={styles.line}>
      <Text style={styles.label}>{label}</Text>
      <Text selectable style={strong ? textStyles.labelBold : textStyles.detail}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: 5 },
  label: { ...textStyles.detailMuted, flex: 1, lineHeight: 20 },
});
