/*
 * Draws scores as a large figure in a hero panel, as a horizontal bar and as columns over time.
 * Bars and banded columns take their colour from `barColor`, so equal scores look alike in both. A
 * bar reads its score as a percentage, while columns are scaled to the highest score of their own
 * trend, so column heights compare only within one chart.
 */
import { useRef, type ReactNode } from 'react';
import { StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { colors, font, radius, SideScroller, spacing, textStyles } from '@/components/ui';
import { barColor, changeLook } from '@/lib/motion/labels';
import type { TrendPoint } from '@/lib/motion/types';

interface ScoreHeroProps {
  label: string;
  /**
   * May be a text as well; it is printed as given, followed by the unit.
   */
  score: number | string;
  line: string;
  /**
   * Stands beside the score, at the far end of the row.
   */
  right?: ReactNode;
}

/**
 * The unit is nested in the score's `Text`, so it shares the baseline and inherits the white
 * colour while setting its own size and weight.
 */
export function ScoreHero({ label, score, line, right }: ScoreHeroProps) {
  return (
    <View style={styles.hero}>
      <Text style={styles.heroLine}>{label}</Text>
      <View style={styles.heroRow}>
        <Text style={styles.heroScore}>
          {score}
          <Text style={styles.heroUnit}> 分</Text>
        </Text>
        {right}
      </View>
      <Text style={styles.heroLine}>{line}</Text>
    </View>
  );
}

export function ScoreBar({ label, score, delta }: { label: string; score: number; delta?: number }) {
  const color = barColor(score);
  // A delta of 0 is a real result and still gets a text. Only a missing one leaves the figure out.
  const change = delta === undefined ? null : changeLook(delta);
  // The fill is at least 2% wide, so a score of 0 still shows some colour. The track clips a fill
  // above 100%, while the figure keeps the score as it is.
  return (
    <View style={styles.bar}>
      <Text style={styles.barLabel}>{label}</Text>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${Math.max(2, score)}%`, backgroundColor: color }]} />
      </View>
      <Text style={[styles.figure, { color }]}>{score}</Text>
      {change && <Text style={[styles.change, { color: change.color }]}>{change.text}</Text>}
    </View>
  );
}

interface TrendColumnsProps {
  trend: readonly TrendPoint[];
  /** The height of the highest column. */
  height: number;
  /** Colours each column by its score. */
  banded?: boolean;
}

/** Draws nothing for a single point. A long trend scrolls sideways, and opens at its latest end. */
export function TrendColumns({ trend, height, banded }: TrendColumnsProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  // Must follow `useRef`, so that the hook also runs for a trend too short to draw.
  if (trend.length < 2) return null;
  // At least 1, so that a trend of zeros divides 0 by 1 and not by 0, which would give NaN as a
  // height.
  const top = Math.max(1, ...trend.map(({ overall }) => overall));

  // With a height of 100, scores of 60 and 80 give columns of 75 and 100; 6 is the least, so low
  // scores stay visible. Scrolling waits for the content size because the end is unknown before
  // layout. `slice(5)` drops the year and its dash from a date that starts with them.
  return (
    <SideScroller
      ref={scroller}
      onContentSizeChange={() => scroller.current?.scrollToEnd({ animated: false })}
      contentContainerStyle={styles.trend}
    >
      {trend.map(({ date, overall }, n) => (
        <View key={n} style={styles.point}>
          <Text style={textStyles.tag}>{overall}</Text>
          <View
            style={[
              styles.column,
              { height: Math.max(6, (overall / top) * height) },
              banded && { backgroundColor: barColor(overall) },
            ]}
          />
          <Text style={textStyles.microFaint}>{date.slice(5)}</Text>
        </View>
      ))}
    </SideScroller>
  );
}

/**
 * `flexGrow` spreads a few points over the full width. The `minWidth` of 40 makes many points
 * overflow, which is what lets them scroll.
 */
const styles = StyleSheet.create({
  hero: { gap: spacing.xs, padding: spacing.xl, borderRadius: radius.lg, backgroundColor: colors.primary },
  heroRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.lg },
  heroLine: { ...textStyles.detail, color: colors.primarySoft },
  heroScore: { ...textStyles.display, fontSize: 52, lineHeight: 62, color: colors.white },
  heroUnit: { fontSize: font.size.base, fontWeight: font.weight.semibold },
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  barLabel: { ...textStyles.detailMuted, width: 64 },
  track: {
    flex: 1,
    height: 8,
    overflow: 'hidden',
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  fill: { height: '100%', borderRadius: radius.pill },
  figure: { ...textStyles.labelBold, minWidth: 28, textAlign: 'right' },
  change: { ...textStyles.caption, minWidth: 30, textAlign: 'right' },
  trend: { flexGrow: 1, alignItems: 'flex-end' },
  point: { flexGrow: 1, minWidth: 40, alignItems: 'center', gap: spacing.xs },
  column: { width: 18, borderRadius: 5, backgroundColor: colors.primary },
});
