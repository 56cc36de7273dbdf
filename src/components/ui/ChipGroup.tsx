import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { Chip, type ChipProps } from './Chip';
import { starred } from './starred';

export function LabeledChips({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={label} style={styles.group}>
      <Text style={styles.label}>{starred(label)}</Text>
      <View style={styles.chips}>{children}</View>
    </View>
  );
}

interface ChipGroupProps<T> extends Pick<ChipProps, 'tone'> {
  label: string;
  options: readonly { value: T; label: string }[];
  value: T;
  onChange: (value: T) => void;
}

/** One choice of a few, under its label. */
export function ChipGroup<T extends string | number>({
  label,
  options,
  value,
  onChange,
  tone,
}: ChipGroupProps<T>) {
  return (
    <LabeledChips label={label}>
      {options.map((option) => (
        <Chip
          key={option.value}
          size="sm"
          tone={tone}
          label={option.label}
          selected={option.value === value}
          onPress={() => onChange(option.value)}
        />
      ))}
    </LabeledChips>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.sm },
  label: { ...textStyles.label, color: colors.inkSecondary },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
