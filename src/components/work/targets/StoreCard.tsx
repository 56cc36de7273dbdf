/*
 * Shows the month of one store as four metrics, all taken from the same row and measured against
 * the same `time`. The profit metric doubles as a switch for the list of costs under it, and that
 * switch is the only state here. Editing is left to the parent through `onEdit`.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, radius, spacing, textStyles } from '@/components/ui';
import { HeaderAction } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { symbolFirst } from '@/lib/work/kit/money';
import type { StoreTargetRow } from '@/lib/work/targets/types';

import { Metric, metricsOf } from './Metric';

/**
 * Each key must be a field of `row.cost`, and the order is the one on screen. `as const` keeps the
 * keys as literal types, so that `cost[key]` is checked. The total in the profit hint comes from
 * `cost.total` and is not added up from these, so a new cost needs its own entry here to be
 * listed.
 */
const COSTS = [
  ['labor', '人力'],
  ['rent', '租金'],
  ['operation', '运营（水电 / 采购 / 营销）'],
  ['other', '其他成本 / 报销'],
] as const;

interface StoreCardProps {
  row: StoreTargetRow;
  time: number;
  /**
   * Decides only whether the edit action is drawn; the caller works out the right to it.
   */
  canEdit: boolean;
  onEdit: () => void;
}

export function StoreCard({ row, time, canEdit, onEdit }: StoreCardProps) {
  // Without a target the card gains a note under the name but still draws each metric. A
  // `salesPeople` of 0 swaps the count for a sentence.
  const { name, hasTarget, cost, salesPeople } = row;
  // Starts closed for each card and drives the list, the arrow in the hint and `aria-expanded`
  // together.
  const [showsCosts, setShowsCosts] = useState(false);
  const { revenue, consume, profit, sales } = metricsOf(row, time);
  return (
    <Card padded role="group" aria-label={name} style={styles.card}>
      <View style={styles.head}>
        <View style={styles.names}>
          <Text numberOfLines={1} style={textStyles.title}>
            {name}
          </Text>
          {!hasTarget && <Text style={styles.missing}>本月目标待下达</Text>}
        </View>
        {canEdit && (
          <HeaderAction
            icon="pencil"
            label="设置目标"
            accessibilityLabel={`设置${name}的目标`}
            onPress={onEdit}
          />
        )}
      </View>
      <Metric label="营收" {...revenue} />
      <Metric label="确消" {...consume} />
      <Pressable role="button" aria-expanded={showsCosts} onPress={() => setShowsCosts(!showsCosts)}>
        <Metric
          label="门店利润"
          {...profit}
          hint={`可控成本 ${symbolFirst(cost.total)} ${showsCosts ? '▲' : '▼'}`}
        />
      </Pressable>
      {showsCosts && (
        <View style={styles.costs}>
          {COSTS.map(([key, label]) => (
            <Text key={key} style={textStyles.captionMuted}>{`${label} ${symbolFirst(cost[key])}`}</Text>
          ))}
        </View>
      )}
      <Metric
        label="销售目标汇总"
        {...sales}
        hint={salesPeople ? `${formatNumber(salesPeople)} 位销售` : '店长未分配销售目标'}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  names: { flex: 1, gap: 2 },
  missing: { ...textStyles.caption, color: colors.amber },
  costs: { gap: spacing.xs, padding: 10, borderRadius: radius.md, backgroundColor: colors.bg },
});
