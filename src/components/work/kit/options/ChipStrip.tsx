import { View } from 'react-native';

import { Chip, ChipRow, useChosenInSight, type ChipProps } from '@/components/ui';

interface ChipStripProps<Value> extends Pick<ChipProps, 'tone'> {
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

/** One line of chips, of which the chosen one is kept in sight. */
export function ChipStrip<Value>({ options, value: chosen, tone, onChange }: ChipStripProps<Value>) {
  const { row, place } = useChosenInSight(chosen);
  return (
    <ChipRow ref={row}>
      {options.map(({ value, label }) => (
        <View key={String(value)} onLayout={place(value)}>
          <Chip
            size="sm"
            tone={tone}
            label={label}
            selected={value === chosen}
            onPress={() => onChange(value)}
          />
        </View>
      ))}
    </ChipRow>
  );
}
