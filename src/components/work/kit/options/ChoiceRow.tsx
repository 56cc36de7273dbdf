import { StyleSheet, Text, View } from 'react-native';

import { Chip, spacing } from '@/components/ui';
import type { LabeledOption, OptionKey } from '@/lib/work/kit/options';

import { fieldStyles } from '../form/fieldStyles';
import { FilterRow } from '../frame/FilterRow';

interface ChoiceRowProps<Value extends OptionKey> {
  label: string;
  required?: boolean;
  options: readonly LabeledOption<Value>[];
  value: Value | null | undefined;
  onChange: (value: Value) => void;
}

/** Stands among picker rows, so its required mark follows the label as theirs does. */
export function ChoiceRow<Value extends OptionKey>({
  label,
  required,
  options,
  value,
  onChange,
}: ChoiceRowProps<Value>) {
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={fieldStyles.label}>
        {label}
        {required && <Text style={fieldStyles.star}> *</Text>}
      </Text>
      <FilterRow style={styles.chips}>
        {options.map((one) => (
          <Chip
            key={one.value}
            size="sm"
            label={one.label}
            selected={one.value === value}
            onPress={() => onChange(one.value)}
          />
        ))}
      </FilterRow>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: 5 },
  chips: { flex: 1, justifyContent: 'flex-end' },
});
