/*
 * Draws options as chips and selects the one whose key equals `value`, which the caller holds.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Chip, colors, spacing, textStyles } from '@/components/ui';
import type { KeyedLabel } from '@/lib/motion/types';

interface KeyChipsProps {
  label?: string;
  options: readonly KeyedLabel[];
  value: string;
  onChange: (key: string) => void;
}

/**
 * A press reports the key, not the label, and does so for the selected chip too. A `value` that
 * matches no option leaves the chips unselected. Keys must be unique, since they are the React
 * keys as well.
 */
export function KeyChips({ label, options, value, onChange }: KeyChipsProps) {
  return (
    <View style={styles.field}>
      {!!label && <Text style={styles.label}>{label}</Text>}
      <View style={styles.chips}>
        {options.map((option) => (
          <Chip
            key={option.key}
            label={option.label}
            selected={option.key === value}
            onPress={() => onChange(option.key)}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: spacing.sm },
  label: { ...textStyles.label, color: colors.inkSecondary },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
