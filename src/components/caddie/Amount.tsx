import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, spacing, textStyles } from '@/components/ui';
import { centToPrice } from '@/lib/caddie/labels';

export function HourlyPrice({ cents }: { cents: number }) {
  return (
    <View style={styles.hourly}>
      <Text style={styles.hourlyAmount}>{centToPrice(cents)}</Text>
      <Text style={textStyles.microFaint}>/小时</Text>
    </View>
  );
}

export function Amount({ cents, large }: { cents: number; large?: boolean }) {
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[large ? textStyles.display : textStyles.figure, styles.accent]}
    >
      {centToPrice(cents)}
    </Text>
  );
}

export function AmountCard({
  label,
  cents,
  children,
}: {
  label: string;
  cents: number;
  children: ReactNode;
}) {
  return (
    <Card padded style={styles.row}>
      <View style={styles.texts}>
        <Text style={textStyles.captionMuted}>{label}</Text>
        <Amount cents={cents} large />
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: spacing.xs },
  accent: { color: colors.accent },
  hourly: { alignItems: 'flex-end' },
  hourlyAmount: { ...textStyles.heading, color: colors.accent },
});
