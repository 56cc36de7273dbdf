import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing } from '@/components/ui';

import { Figure } from '../tiles/Figure';
import { blockStyles } from './blockStyles';

interface HrMetric {
  label: string;
  value: string | number;
}

export function HrMetrics({ items }: { items: readonly HrMetric[] }) {
  return (
    <View style={styles.row}>
      {items.map(({ label, value }) => (
        <View key={label} style={styles.tile}>
          <Text style={blockStyles.muted}>{label}</Text>
          <Figure text={String(value)} size={font.size.xl} color={colors.ink} weight={font.weight.bold} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: {
    flexGrow: 1,
    flexBasis: '28%',
    minWidth: 80,
    gap: 2,
    padding: 10,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
});
