/*
 * Draws a row of small checkbox chips of which several can be on together. It keeps no selection:
 * a tap only reports its value, and the caller updates `chosen`, which decides the ticks.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { Chip, ChipRow } from '@/components/ui';
import type { Choice } from '@/lib/work/plays/labels';

interface StatusChipsProps<Value> {
  options: readonly Choice<Value>[];
  chosen: readonly Value[];
  onToggle: (value: Value) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Values are limited to strings and numbers because each also serves as the React key, so they
 * must differ within `options`.
 */
export function StatusChips<Value extends string | number>({
  options,
  chosen,
  onToggle,
  style,
}: StatusChipsProps<Value>) {
  return (
    <ChipRow style={style}>
      {options.map(({ value, label }) => (
        <Chip
          key={value}
          checkbox
          size="sm"
          label={label}
          selected={chosen.includes(value)}
          onPress={() => onToggle(value)}
        />
      ))}
    </ChipRow>
  );
}
