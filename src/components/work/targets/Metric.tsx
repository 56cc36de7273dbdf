/*
 * Sorts a row of target figures into four sets of props and draws one set as an amount, a rate, a
 * bar and a caption. The result of `metricsOf` is shaped to be spread into `Metric`, with the same
 * `time` in each set, so that the bars share one mark.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { symbolFirst } from '@/lib/work/kit/money';
import type { TargetFigures } from '@/lib/work/targets/types';

import { Bar, progressTint } from './Bar';

interface MetricProps {
  label: string;
  actual: number;
  /**
   * Zero reads as not set in the caption. This is decided apart from `rate`, which has its own
   * wording for null.
   */
  target: number;
  /**
   * Null stands for no rate, and the bar is then empty. The text is not clamped but the bar is:
   * 130 reads "130%" over a full bar.
   */
  rate: number | null;
  /** The percentage of the month that has passed. */
  time: number;
  hint?: string;
}

/** The four things that the company and each store are measured by. */
export const metricsOf = (figures: TargetFigures, time: number) => ({
  revenue: { actual: figures.revenue, target: figures.revenueTarget, rate: figures.revenueRate, time },
  consume: { actual: figures.consume, target: figures.consumeTarget, rate: figures.consumeRate, time },
  profit: { actual: figures.profit, target: figures.profitTarget, rate: figures.profitRate, time },
  sales: { actual: figures.salesActual, target: figures.salesTarget, rate: figures.salesRate, time },
});

/**
 * Only an amount below zero takes the loss colour; zero keeps the normal one.
 */
export function Metric({ label, actual, target, rate, time, hint }: MetricProps) {
  return (
    <View style={styles.metric}>
      <View style={styles.head}>
        <Text style={textStyles.detailMuted}>{label}</Text>
        <Text style={[textStyles.labelBold, { color: progressTint(rate, time) }]}>
          {rate === null ? '未设目标' : `${rate}%`}
        </Text>
      </View>
      <Text style={[textStyles.heading, actual < 0 && styles.loss]}>{symbolFirst(actual)}</Text>
      <Bar rate={rate} time={time} />
      <Text style={textStyles.captionFaint}>
        {joined([`目标 ${target ? symbolFirst(target) : '未设置'}`, hint])}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  metric: { gap: 5 },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  loss: { color: colors.accent },
});
