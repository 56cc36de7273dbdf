/*
 * Renders a checkbox with its label as one pressable row. It holds no state: onPress merely
 * reports the press, and the square changes once the caller passes a new checked value.
 */
import { Pressable, StyleSheet, Text } from 'react-native';

import { blockStyles, CheckSquare } from '@/components/work/kit';

import { sheetStyles } from '../sheetStyles';

export function Check({ label, checked, onPress }: { label: string; checked: boolean; onPress: () => void }) {
  return (
    <Pressable
      role="checkbox"
      aria-checked={checked}
      aria-label={label}
      onPress={onPress}
      style={[blockStyles.inset, styles.row]}
    >
      <CheckSquare checked={checked} />
      <Text style={[blockStyles.body, sheetStyles.fill]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
});
