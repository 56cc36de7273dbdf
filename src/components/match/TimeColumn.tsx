/*
 * Stacks a start time over an end time in a narrow column; an empty start shows as `--:--`, while
 * an empty end stays blank.
 */
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/components/ui';

export function TimeColumn({ start, end }: { start: string; end: string }) {
  return (
    <View style={styles.times}>
      <Text style={styles.start}>{start || '--:--'}</Text>
      <Text style={textStyles.captionMuted}>{end}</Text>
      <Text style={textStyles.microFaint}>结束</Text>
    </View>
  );
}

/**
 * The minimum width and the equally wide digits keep columns with different times lined up.
 */
const styles = StyleSheet.create({
  times: { minWidth: 52, alignItems: 'center' },
  start: { ...textStyles.heading, fontVariant: ['tabular-nums'] },
});
