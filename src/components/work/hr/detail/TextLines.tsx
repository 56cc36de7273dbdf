import { Text, type StyleProp, type TextStyle } from 'react-native';

import { blockStyles } from '@/components/work/kit';

/** The entries of a log. Empty ones are left out. */
export function TextLines({
  lines,
  style = blockStyles.muted,
}: {
  lines: readonly string[];
  style?: StyleProp<TextStyle>;
}) {
  return lines.filter(Boolean).map((line, place) => (
    <Text key={place} selectable style={style}>
      {line}
    </Text>
  ));
}
