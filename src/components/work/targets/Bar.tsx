import { StyleSheet, View } from 'react-native';

import { colors, radius } from '@/components/ui';
import { clamp } from '@/lib/format/number';
import { isBehind } from '@/lib/work/targets/rules';

export const progressTint = (rate: number | null, time: number) =>
  isBehind(rate, time) ? colors.amber : colors.teal;

const share = (percent: number) => `${clamp(percent, 0, 100)}%` as const;

/** How far a target is reached, against a mark for the time that has passed. The figures stand beside it in words. */
export function Bar({ rate, time }: { rate: number | null; time: number }) {
  return (
    <View style={styles.track}>
      <View style={[styles.fill, { width: share(rate ?? 0), backgroundColor: progressTint(rate, time) }]} />
      <View style={[styles.mark, { left: share(time) }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 6, borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
  fill: { height: '100%', borderRadius: radius.pill },
  mark: {
    position: 'absolute',
    top: -3,
    bottom: -3,
    width: 2,
    marginLeft: -1,
    backgroundColor: colors.inkSecondary,
    opacity: 0.6,
  },
});
