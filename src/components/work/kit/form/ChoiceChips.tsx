import { StyleSheet } from 'react-native';

import { Chip } from '@/components/ui';
import type { LabeledOption, OptionKey } from '@/lib/work/kit/options';

import { FilterRow } from '../frame/FilterRow';

export interface Choice<Value extends OptionKey> {
  options: readonly LabeledOption<Value>[];
  value: Value | null | undefined;
  /** Also called for the chosen chip: a tap never empties the choice. */
  onChange: (value: Value) => void;
}

interface ChoiceChipsProps<Value extends OptionKey> extends Choice<Value> {
  /** Fills the rest of a label's line, from its end. */
  beside?: boolean;
}

export function ChoiceChips<Value extends OptionKey>({
  options,
  value,
  onChange,
  beside,
}: ChoiceChipsProps<Value>) {
  return (
    <FilterRow style={beside && styles.beside}>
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
  );
}

const styles = StyleSheet.create({
  beside: { flex: 1, justifyContent: 'flex-end' },
});
