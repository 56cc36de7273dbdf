/*
 * Draws the month's sales targets, one card for each, with the net amount, the completion rate, a
 * progress bar and what remains. The amounts come straight from the target, while the rate, the
 * badge and the remainder are worked out by targetProgress, so the rules for them live there and
 * not in the layout.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, ProgressBar, spacing, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { targetProgress } from '@/lib/work/home/advisor/results';
import type { SalesMonthlyTarget } from '@/lib/work/home/today';
import { symbolFirst } from '@/lib/work/kit/money';

/** The month's targets as their advisor sees them: a card for each store. */
export function SalesTargetCard({ targets }: { targets: readonly SalesMonthlyTarget[] }) {
  // The target id is the key, so ids must be unique in the list. An empty list falls through to a
  // card that sends the advisor to the store manager.
  if (targets.length > 0) return targets.map((target) => <Target key={target.id} target={target} />);
  return (
    <Card padded>
      <Text style={textStyles.detailMuted}>本月尚未分配销售目标，请联系店长填写。</Text>
    </Card>
  );
}

function Target({ target }: { target: SalesMonthlyTarget }) {
  // A null completedAmount is shown as a dash. A zero is a real figure and is formatted like any
  // other.
  const { stadiumName, targetAmount, completedAmount } = target;
  const { reached, percent, rateText, badge, remainder } = targetProgress(target);
  // One flag colours the badge, both figures and the bar, so they change together. The remainder
  // takes the colour only once the target is reached and stays muted before that.
  const color = reached ? colors.teal : colors.primary;
  // An empty store name falls back as well, which matters because the name also labels the group
  // for screen readers.
  const name = stadiumName || '负责门店';

  return (
    <Card padded role="group" aria-label={name} style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Pill text={badge} tint={color} />
      </View>
      <View style={styles.line}>
        <View>
          <Text style={textStyles.captionMuted}>本月净销售额</Text>
          <Text style={[textStyles.figure, { color }]}>
            {completedAmount === null ? '—' : symbolFirst(completedAmount)}
          </Text>
        </View>
        <View style={styles.rate}>
          <Text style={textStyles.captionMuted}>完成率</Text>
          <Text style={[textStyles.figure, { color }]}>{rateText}</Text>
        </View>
      </View>
      <ProgressBar percent={percent} barStyle={{ backgroundColor: color }} />
      <View style={styles.line}>
        <Text style={textStyles.captionMuted}>{`目标 ${symbolFirst(targetAmount)}`}</Text>
        <Text style={[textStyles.captionMuted, reached && { color }]}>{remainder}</Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  name: { ...textStyles.label, flex: 1 },
  rate: { alignItems: 'flex-end' },
});
