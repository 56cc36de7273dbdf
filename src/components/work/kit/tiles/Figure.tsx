import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type TextStyle } from 'react-native';

import { font, textStyles } from '@/components/ui';
import { fittedFigureSize } from '@/lib/work/kit/figureSize';

interface FigureProps {
  text: string;
  unit?: string;
  size: number;
  color: string;
  weight?: TextStyle['fontWeight'];
  selectable?: boolean;
}

const GAP = 3;

/** A figure and its unit on one line; a long figure shrinks rather than lose digits. */
export function Figure({ text, unit, size, color, weight = font.weight.heavy, selectable }: FigureProps) {
  const [width, setWidth] = useState(Infinity);
  const { fontScale } = useWindowDimensions();
  const room = width / fontScale - (unit ? unit.length * font.size.xs + GAP : 0);
  return (
    <View style={styles.line} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || Infinity)}>
      <Text
        selectable={selectable}
        numberOfLines={1}
        style={[
          styles.figure,
          {
            color,
            fontWeight: weight,
            fontSize: fittedFigureSize(text, size, room),
            lineHeight: size * 1.35,
          },
        ]}
      >
        {text}
      </Text>
      {!!unit && <Text style={textStyles.microFaint}>{unit}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', gap: GAP },
  figure: { flexShrink: 1, fontVariant: ['tabular-nums'] },
});
