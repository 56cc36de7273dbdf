import { useEffect, useRef } from 'react';
import { View, type ScrollViewInstance } from 'react-native';

import { Chip, ChipRow, spacing, type ChipProps } from '@/components/ui';

interface ChipStripProps<Value> extends Pick<ChipProps, 'tone'> {
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

const scrollTo = (strip: ScrollViewInstance | null, chipStart: number, animated: boolean) =>
  strip?.scrollTo({ x: Math.max(0, chipStart - spacing.md), animated });

/** One line of chips, of which the chosen one is kept in sight. */
export function ChipStrip<Value>({ options, value: chosen, tone, onChange }: ChipStripProps<Value>) {
  const strip = useRef<ScrollViewInstance>(null);
  const starts = useRef(new Map<Value, number>());

  useEffect(() => {
    const start = starts.current.get(chosen);
    if (start !== undefined) scrollTo(strip.current, start, true);
  }, [chosen]);

  function place(value: Value, start: number) {
    if (value === chosen && !starts.current.has(value)) scrollTo(strip.current, start, false);
    starts.current.set(value, start);
  }

  return (
    <ChipRow ref={strip}>
      {options.map(({ value, label }) => (
        <View key={String(value)} onLayout={({ nativeEvent }) => place(value, nativeEvent.layout.x)}>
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
