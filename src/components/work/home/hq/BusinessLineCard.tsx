/*
 * Compares revenue with consumption, first in total and then for each business line. `lineChart`
 * supplies the lines, the total, one common `max` and whether revenue is split into card sales and
 * retail. That `isSplit` choice must reach the bars, the legend and the facts alike, or the
 * colours would no longer match their names. The drawing of each bar is left to `AmountBar`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, InlineFacts, radius, spacing, textStyles } from '@/components/ui';
import { TitledCard } from '@/components/work/reports/TitledCard';
import { formatNumber } from '@/lib/format/number';
import { isConsumed, lineChart, lineFacts, lineName } from '@/lib/work/home/hq/businessLines';
import type { BusinessLine, BusinessReport } from '@/lib/work/reports/types';

import { AmountBar } from './AmountBar';

/**
 * `revenue` and `card` can share a colour because a revenue bar is drawn either whole or split, so
 * the two do not meet in one bar or legend.
 */
const TINT = { revenue: colors.primary, card: colors.primary, retail: '#9DB8FF', consume: colors.amber };

/**
 * The keys are the texts shown in the legend, in this order.
 */
const SPLIT_LEGEND = { 会员办卡: TINT.card, 零售: TINT.retail, 确消: TINT.consume };
const PLAIN_LEGEND = { 营收: TINT.revenue, 确消: TINT.consume };

export function BusinessLineCard({ report }: { report: BusinessReport }) {
  // One `max` for all bars makes their lengths comparable across lines and between revenue and
  // consumption.
  const { lines, total, isSplit, max } = lineChart(report);

  // The net amount sets the length, and card and retail only divide it. With `max` 18000, a net of
  // 9000 made of card 6000 and retail 3000 fills half the track, two thirds of that in the card
  // colour.
  function revenueBar({ net, card, retail }: Pick<BusinessLine, 'net' | 'card' | 'retail'>) {
    // A missing card amount becomes 0, and the bar then drops that part.
    const split = [
      { cents: card ?? 0, color: TINT.card },
      { cents: retail, color: TINT.retail },
    ];
    return (
      <AmountBar
        label="营收"
        cents={net}
        max={max}
        parts={isSplit ? split : [{ cents: net, color: TINT.revenue }]}
      />
    );
  }
  // Drawn from a single part, so the whole filled length has one colour.
  const consumeBar = (cents: number) => (
    <AmountBar label="确消" cents={cents} max={max} parts={[{ cents, color: TINT.consume }]} />
  );

  // The total block appears even with no lines, above the empty notice. A line gets its
  // consumption bar only if `isConsumed` accepts it. `line.type` is the key, so each type may
  // occur only once.
  return (
    <TitledCard title="营收 / 确消" right={<Legend tints={isSplit ? SPLIT_LEGEND : PLAIN_LEGEND} />}>
      <View style={[styles.block, styles.total]}>
        <Name name="合计" aside="营收为收款减退款" />
        {revenueBar(total)}
        {consumeBar(total.consume)}
      </View>
      {lines.map((line) => (
        <View key={line.type} style={styles.block}>
          <Name name={lineName(line)} aside={`${formatNumber(line.count)} 笔`} />
          {revenueBar(line)}
          {isConsumed(line) && consumeBar(line.consume)}
          <InlineFacts facts={lineFacts(line, isSplit)} />
        </View>
      ))}
      {lines.length === 0 && <Text style={styles.empty}>本区间没有收款</Text>}
    </TitledCard>
  );
}

function Legend({ tints }: { tints: Record<string, string> }) {
  return (
    <View style={styles.legend}>
      {Object.entries(tints).map(([name, backgroundColor]) => (
        <View key={name} style={styles.key}>
          <View style={[styles.dot, { backgroundColor }]} />
          <Text style={textStyles.microMuted}>{name}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The nested text lets the name and the aside flow as one line in two styles.
 */
function Name({ name, aside }: { name: string; aside: string }) {
  return (
    <Text style={textStyles.microFaint}>
      <Text style={textStyles.label}>{name}</Text>
      {` · ${aside}`}
    </Text>
  );
}

const styles = StyleSheet.create({
  // The total's tint reaches beyond the text, so that its bars stand in line with the others.
  block: { gap: spacing.xs, padding: spacing.sm, marginHorizontal: -spacing.sm },
  total: { borderRadius: radius.md, backgroundColor: colors.primarySoft },
  legend: { flexDirection: 'row', gap: spacing.sm },
  key: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  dot: { width: 8, height: 8, borderRadius: radius.pill },
  empty: { ...textStyles.detailFaint, marginTop: spacing.md, textAlign: 'center' },
});
