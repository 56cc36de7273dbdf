/*
 * Shows how fully a venue's offerings are used, one line per kind with a rate, a bar and notes.
 * The report is turned into display lines by efficiencyLines, so this code only draws them. Each
 * line is matched to an entry in the current menu, and a match makes it a link to that page.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, ProgressBar, spacing, textStyles } from '@/components/ui';
import type { WorkMenuItem } from '@/lib/work/core/menu';
import { useMenu } from '@/lib/work/core/useMenu';
import {
  EFFICIENCY_MENU_KEY,
  efficiencyBarWidth,
  efficiencyLines,
  type EfficiencyLine,
  type EfficiencyReport,
} from '@/lib/work/operations/efficiency';

/**
 * Colours by a line's tone, used for both the rate and its bar so that they agree.
 */
const TINTS = { good: colors.teal, normal: colors.primary, low: colors.amber };

export function OperationEfficiencyCard({ data }: { data: EfficiencyReport | null }) {
  const menu = useMenu();
  // No lines can mean two things: without data the figures are still being counted, while with
  // data the chosen days have nothing to report. The text below tells them apart by data.
  const lines = efficiencyLines(data);
  return (
    <Card padded style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title}>运营效率</Text>
        <Text style={textStyles.microFaint}>越满越好，空得多的标橙色</Text>
      </View>
      {lines.length === 0 && (
        <Text style={textStyles.detailMuted}>
          {data ? '所选日期没有场地时段，也没有课程、约球和赛事安排' : '正在统计…'}
        </Text>
      )}
      {lines.map((line) => (
        <Line
          key={line.key}
          line={line}
          route={menu.find(({ key }) => key === EFFICIENCY_MENU_KEY[line.key])?.route}
        />
      ))}
    </Card>
  );
}

/**
 * A line without a route is still drawn, but it is disabled, has the role of a group and shows no
 * arrow. That happens when the menu has no entry for its key.
 */
function Line({ line, route }: { line: EfficiencyLine; route?: WorkMenuItem['route'] }) {
  const { title, rateLabel, rate, tone, headline, notes, stadiumHint } = line;
  // A rate of null is not the same as 0: null shows a dash and leaves the bar without its tint and
  // minimum width, while 0 shows "0%" and keeps both.
  const tint = TINTS[tone];
  return (
    <Pressable
      role={route ? 'button' : 'group'}
      disabled={!route}
      onPress={() => route && router.push(route)}
      style={({ pressed }) => [styles.line, pressed && styles.pressed]}
    >
      <View style={styles.head}>
        <Text style={styles.name}>{title}</Text>
        <Text style={textStyles.captionMuted}>{rateLabel}</Text>
        <Text style={[textStyles.figure, { color: tint }]}>{rate === null ? '—' : `${rate}%`}</Text>
        {!!route && <Icon name="chevron-forward" size={14} color={colors.inkTertiary} />}
      </View>
      <ProgressBar
        percent={efficiencyBarWidth(rate)}
        style={styles.track}
        barStyle={rate !== null && [styles.fill, { backgroundColor: tint }]}
      />
      <Text style={textStyles.detail}>{headline}</Text>
      {notes.length > 0 && (
        <Text style={[styles.note, tone === 'low' && styles.low]}>{notes.join(' · ')}</Text>
      )}
      {!!stadiumHint && <Text style={styles.note}>{stadiumHint}</Text>}
    </Pressable>
  );
}

/**
 * The fill's minimum width of 4 keeps a very low rate visible as a sliver of colour; it is applied
 * only when there is a rate.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { ...textStyles.title, flex: 1 },
  line: {
    gap: 6,
    paddingTop: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  pressed: { opacity: 0.85 },
  name: { ...textStyles.subtitle, flex: 1 },
  track: { height: 10 },
  fill: { minWidth: 4 },
  note: { ...textStyles.captionMuted, lineHeight: 17 },
  low: { color: colors.amber },
});
