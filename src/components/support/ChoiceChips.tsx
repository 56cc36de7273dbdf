import { StyleSheet, Text, View } from 'react-native';

import { Chip, colors, spacing, textStyles, type ChipProps } from '@/components/ui';

interface ChoiceChipsProps<K> extends Pick<ChipProps, 'tone'> {
  label: string;
  options: readonly { key: K; label: string }[];
  value: K;
  onChange: (key: K) => void;
}

export function ChoiceChips<K extends string | number>({
  label,
  options,
  value,
  onChange,
  tone,
}: ChoiceChipsProps<K>) {
  return (
    <View role="group" aria-label={label} style={styles.field}>
      <FieldLabel label={label} />
      <View style={styles.chips}>
        {options.map((option) => (
          <Chip
            key={option.key}
            size="sm"
            tone={tone}
            label={option.label}
            selected={option.key === value}
            onPress={() => onChange(option.key)}
          />
        ))}
      </View>
    </View>
  );
}

export function FieldLabel({ label, required }: { label: string; required?: boolean }) {
  return (
    <Text style={styles.label}>
      {label}
      {required && <Text style={styles.required}> *</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  field: { gap: spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  label: { ...textStyles.label, color: colors.inkSecondary },
  required: { color: colors.accent },
});
