/*
 * Lists the finance work of the day, each kind with its count and, where there is one, its amount.
 * The server decides which items appear and in what order; `financeWorkPath` maps an item's key to
 * the screen that handles it. An item without such a path is still shown, only not pressable.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { Hint, Section } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { financeWorkPath } from '@/lib/work/home/hq/queues';
import type { FinanceDayWork } from '@/lib/work/home/today';
import { symbolFirst } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/**
 * Size of the icon and width of its column, so that counts line up in rows with and without a
 * chevron.
 */
const CHEVRON = 16;

export function FinanceDayCard({ reloadKey }: { reloadKey: number }) {
  const { data, loading, error } = useWorkQuery(workbenchApi.financeToday, [], { reloadKey, cached: true });
  // An error replaces the card even when data is still held. An empty item list draws no card, so
  // no bare frame appears.
  return (
    <Section title="财务今日工作" hint={data ? `${data.date} · 需要处理的账目与审批` : undefined}>
      {!!error && <Hint tone="warn">{error}</Hint>}
      {loading && <Hint>正在统计今日工作…</Hint>}
      {!error && !!data?.items.length && (
        <Card style={styles.card}>
          {data.items.map((item, index) => (
            <WorkRow key={item.key} item={item} ruled={index > 0} />
          ))}
        </Card>
      )}
    </Section>
  );
}

/**
 * `ruled` is false for the first row only, which keeps the line between rows and off the top edge
 * of the card.
 */
function WorkRow({ item, ruled }: { item: FinanceDayWork['items'][number]; ruled: boolean }) {
  const { key, label, count, amount, hint } = item;
  // A falsy path disables the row and hides the chevron.
  const path = financeWorkPath(key);
  // An amount of 0 is passed to `joined` as false instead of as a formatted sum, so only the hint
  // is left to show. The count is coloured amber when there is work and faded at 0. The `path &&`
  // in the handler narrows the type, since a disabled row takes no press.
  return (
    <Pressable
      role="button"
      disabled={!path}
      onPress={() => path && router.push(path)}
      style={[styles.row, ruled && styles.ruled]}
    >
      <View style={styles.texts}>
        <Text style={textStyles.label}>{label}</Text>
        <Text numberOfLines={1} style={textStyles.captionFaint}>
          {joined([amount !== 0 && symbolFirst(amount), hint])}
        </Text>
      </View>
      <Text style={[textStyles.heading, { color: count ? colors.amber : colors.inkDisabled }]}>
        {formatNumber(count)}
      </Text>
      <View style={styles.chevron}>
        {!!path && <Icon name="chevron-forward" size={CHEVRON} color={colors.inkTertiary} />}
      </View>
    </Pressable>
  );
}

/**
 * `texts` takes the free width, which pushes the count and chevron to the right edge.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.md },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  texts: { flex: 1, gap: 2 },
  chevron: { width: CHEVRON },
});
