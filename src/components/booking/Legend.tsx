import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';

import { cellLooks } from './cellLooks';

const ENTRIES = [
  ['可订', cellLooks.free.backgroundColor, colors.borderStrong],
  ['已选', colors.primary],
  ['我的预订', colors.amber],
  ['已订/已过', colors.surfaceAlt],
] as const;

export function Legend() {
  return (
    <View aria-hidden style={styles.legend}>
      {ENTRIES.map(([label, fill, border = fill]) => (
        <View key={label} style={styles.entry}>
          <View style={[styles.square, { backgroundColor: fill, borderColor: border }]} />
          <Text style={textStyles.captionMuted}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: spacing.lg,
    paddingTop: spacing.md,
    paddingBottom: spacing.xs,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  square: { width: 12, height: 12, borderWidth: 1, borderRadius: 3 },
});
