import { StyleSheet, View } from 'react-native';

import { Chip, spacing } from '@/components/ui';
import type { LabeledOption, OptionKey } from '@/lib/work/kit/options';

import { FilterRow } from '../frame/FilterRow';
import { FieldLabel } from './FieldLabel';
import { fieldStyles } from './fieldStyles';
import { RowLabel } from './RowLabel';

interface ChoiceFieldProps<V extends OptionKey> {
  label: string;
  required?: boolean;
  options: readonly LabeledOption<V>[];
  value: V | null | undefined;
  onChange: (value: V) => void;
  /** The chips stand beside the label instead of under it. */
  inline?: boolean;
}

export function ChoiceField<V extends OptionKey>(props: ChoiceFieldProps<V>) {
  const { label, required, options, value, onChange, inline } = props;
  const Label = inline ? RowLabel : FieldLabel;
  return (
    <View style={inline ? styles.inline : fieldStyles.block}>
      <Label text={label} required={required} />
      <FilterRow style={inline && styles.beside}>
        {options.map((option) => (
          <Chip
            key={option.value}
            size="sm"
            label={option.label}
            selected={option.value === value}
            onPress={() => onChange(option.value)}
          />
        ))}
      </FilterRow>
    </View>
  );
}

const styles = StyleSheet.create({
  inline: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 36 },
  beside: { flex: 1, justifyContent: 'flex-end' },
});
