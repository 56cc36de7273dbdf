/*
 * Draws one target as a label with its percentage, the two amounts, and a bar. The percentage
 * reached and the share of the month that has passed go together into both the tint and the bar,
 * so progress is judged against time.
 */
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { Bar, progressTint } from '@/components/work/targets/Bar';
import { symbolFirst } from '@/lib/work/kit/money';

interface TargetBarProps {
  label: string;
  /** In cents, like `target`. */
  actual: number;
  target: number;
  /** The percentage reached; null without a target. */
  rate: number | null;
  /** The percentage of the month that has passed. */
  time: number;
}

/**
 * `rate` is displayed as given and not worked out from the two amounts. Only null counts as having
 * no target: a rate of 0 reads 0%, while null reads 未设目标.
 */
export function TargetBar({ label, actual, target, rate, time }: TargetBarProps) {
  return (
    <View style={styles.bar}>
      <View style={styles.head}>
        <Text style={textStyles.captionMuted}>{label}</Text>
        <Text style={[textStyles.labelBold, { color: progressTint(rate, time) }]}>
          {rate === null ? '未设目标' : `${rate}%`}
        </Text>
      </View>
      <Text style={textStyles.captionFaint}>
        <Text style={textStyles.heading}>{`${symbolFirst(actual)} `}</Text>
        {`/ ${symbolFirst(target)}`}
      </Text>
      <Bar rate={rate} time={time} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: 6, paddingBottom: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
