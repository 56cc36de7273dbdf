import { StyleSheet, Text } from 'react-native';

import type { CellButtonProps } from './CellButton.types';
import { cellLooks, cellShape } from './cellLooks';

/** A single Text, not a Pressable around one: a large hall has over 700 cells. */
export function CellButton({ label, look, selected, width, onPress, children }: CellButtonProps) {
  return (
    <Text
      role="button"
      aria-label={label}
      aria-disabled={!onPress}
      aria-selected={selected}
      allowFontScaling={false}
      suppressHighlighting
      onPress={onPress}
      style={[styles.cell, cellLooks[look], { width }]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  cell: { ...cellShape, lineHeight: cellShape.height - 2 * cellShape.borderWidth, textAlign: 'center' },
});
