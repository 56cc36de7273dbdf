/*
 * Lays out pairs of label and value as rows that read like a small table.
 */
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, spacing } from '@/lib/theme/tokens';

import { useTextWidth } from './textRoom';

interface FactLinesProps {
  /**
   * The label is also the React key of its row, so no two lines of one list may share it.
   */
  lines: readonly { label: string; value: string; strong?: boolean }[];
  /** Of each value. */
  numberOfLines?: number;
  selectable?: boolean;
}

/** The facts on a card in a list: short labels in a column, their values beside them. */
export function FactLines({ lines, numberOfLines, selectable }: FactLinesProps) {
  // Measured once for all rows, so that the values start at the same edge however long each label
  // is.
  const labelWidth = useTextWidth(52);
  return (
    <View style={styles.lines}>
      {lines.map(({ label, value, strong }) => (
        <View key={label} style={styles.line}>
          <Text style={[styles.label, { width: labelWidth }]}>{label}</Text>
          <Text
            numberOfLines={numberOfLines}
            selectable={selectable}
            style={[styles.value, strong && styles.strong]}
          >
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `flex: 1` keeps a long value wrapping in its own column, and the equal line heights keep its
 * first line level with the label.
 */
const styles = StyleSheet.create({
  lines: { gap: spacing.xs },
  line: { flexDirection: 'row' },
  label: { ...textStyles.detailFaint, lineHeight: 19 },
  value: { ...textStyles.detailMuted, flex: 1, lineHeight: 19 },
  strong: { fontWeight: font.weight.bold, color: colors.ink },
});
