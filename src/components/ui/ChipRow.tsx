import { ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';

import { spacing } from '@/lib/theme/tokens';

interface ChipRowProps extends ScrollViewProps {
  /** Room before the first and after the last chip, for a row that runs from edge to edge. */
  inset?: number;
}

/** One line of chips that scrolls sideways. */
export function ChipRow({ inset = 0, style, contentContainerStyle, ...scroll }: ChipRowProps) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...scroll}
      style={[styles.row, style]}
      contentContainerStyle={[styles.chips, { paddingHorizontal: inset }, contentContainerStyle]}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  chips: { alignItems: 'center', gap: spacing.sm },
});
