/*
 * Shows the figures of the operations workspace above its menu, depending on the view and on the
 * rights of the account. `FiguresCard` owns all the state: the chosen kind of range and channels
 * feed two separate queries, one for the metric tiles and one for the channel rows. Pressing a
 * tile or a row stores that object in state, which mounts the matching sheet; closing the sheet
 * sets it back to null. The sheets are given the same range as the queries, so that their records
 * belong to the figure that was pressed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, radius, Segmented, spacing, textStyles } from '@/components/ui';
import { Figure, HeldRoom, Hint, SectionTitle, useNow } from '@/components/work/kit';
import { ChannelStrip } from '@/components/work/operations/ChannelStrip';
import { QuietLine } from '@/components/work/operations/QuietLine';
import { ReadFailure } from '@/components/work/operations/ReadFailure';
import { formatNumber } from '@/lib/format/number';
import { chinaDay } from '@/lib/format/time';
import * as operationsApi from '@/lib/work/facades/operationsApi';
import type { DashboardProps } from '@/lib/work/home/types';
import { formatCents } from '@/lib/work/kit/money';
import type {
  ChannelPerformanceRow,
  OperationsMetric,
  OperationsOverview,
} from '@/lib/work/operations/dashboardTypes';
import { canOperations } from '@/lib/work/operations/fields';
import { rangeSoFar, type RangeKind } from '@/lib/work/operations/ranges';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { GroupedQuickMenu } from '../GroupedQuickMenu';
import { ChannelRows } from './ChannelRows';
import { ChannelCardsSheet, OperationsMetricSheet } from './DrillSheets';

/** The height of two lines of tiles with their figures. */
const TILES_HEIGHT = 220;

/**
 * `as const` keeps the values as literals instead of plain strings, so that what `Segmented` hands
 * to `setKind` fits `RangeKind`.
 */
const RANGES = [
  { value: 'day', label: '今日' },
  { value: 'week', label: '本周' },
  { value: 'month', label: '本月' },
] as const;

/**
 * The views 'functions' and 'data' each drop one half; with another value both are shown.
 * `figures` is only an element until it is rendered, so under 'functions', or without the right to
 * view, `FiguresCard` is not mounted and sends no queries. Without `access` the card says that
 * rights are loading, not that they are refused.
 */
export function OperationsHome({ access, reloadKey, view }: DashboardProps) {
  const figures = canOperations(access, 'view') ? (
    <FiguresCard reloadKey={reloadKey} />
  ) : (
    <Card padded>
      <Text style={textStyles.detailMuted}>
        {access ? '当前账号未获运营数据查看权限' : '正在加载工作权限…'}
      </Text>
    </Card>
  );
  return (
    <>
      {view !== 'functions' && figures}
      {view !== 'data' && <GroupedQuickMenu workspace="operations" access={access} />}
    </>
  );
}

function FiguresCard({ reloadKey }: { reloadKey: number }) {
  const [kind, setKind] = useState<RangeKind>('day');
  // Starts empty, with no channel picked; both queries and the metric sheet receive the same list.
  const [channelIds, setChannelIds] = useState<number[]>([]);
  // Holds the whole metric and not its key, since the sheet needs its label, count and drill
  // target. Null means that no sheet is open; `row` works the same way.
  const [metric, setMetric] = useState<OperationsMetric | null>(null);
  const [row, setRow] = useState<ChannelPerformanceRow | null>(null);
  const [showsAll, setShowsAll] = useState(false);
  // Worked out on each render from the current day in China, whatever time zone the device is in,
  // so the range is not frozen at the moment the card was opened.
  const range = rangeSoFar(kind, chinaDay(useNow()));

  // Has no `reloadKey`, unlike the two queries below, as the names of the channels are not figures
  // to be refreshed. It is undefined until loaded; the sheet's `channelName` then gives an empty
  // string, as it does for an id that is not in the list.
  const channels = useWorkQuery(operationsApi.operationsOptions, [], { cached: true }).data?.channels;
  // Takes the range and the channels as two arguments, while `channelPerformance` wants them in
  // one object. As the two are separate, one can fail and show its own `ReadFailure` while the
  // other stays on screen. Data is drawn only when there is no error, so old figures never stand
  // beside a failure.
  const overview = useWorkQuery(operationsApi.operationsOverview, [range, channelIds], {
    reloadKey,
    cached: true,
  });
  const performance = useWorkQuery(operationsApi.channelPerformance, [{ ...range, channelIds }], {
    reloadKey,
    cached: true,
  });

  return (
    <Card padded style={styles.card}>
      <SectionTitle
        title="客资与体验"
        right={
          <View style={styles.ranges}>
            <Segmented options={RANGES} value={kind} onChange={setKind} />
          </View>
        }
      />
      <ChannelStrip channels={channels} value={channelIds} onChange={setChannelIds} />
      <HeldRoom loading={overview.loading} atFirst={TILES_HEIGHT} text="正在加载运营概览…">
        <ReadFailure query={overview} />
        {overview.data && !overview.error && <MetricTiles overview={overview.data} onOpen={setMetric} />}
      </HeldRoom>

      <SectionTitle title="渠道业绩" hint="按会员卡的销售渠道自动统计" />
      {performance.loading && <QuietLine text="正在统计渠道业绩…" />}
      <ReadFailure query={performance} />
      {performance.data && !performance.error && (
        <ChannelRows
          performance={performance.data}
          showsAll={showsAll}
          onShowAll={setShowsAll}
          onOpen={setRow}
        />
      )}

      {metric && (
        <OperationsMetricSheet
          metric={metric}
          range={range}
          channelIds={channelIds}
          channelName={(id) => channels?.find((channel) => channel.id === id)?.name ?? ''}
          onClose={() => setMetric(null)}
        />
      )}
      {row && <ChannelCardsSheet row={row} query={range} onClose={() => setRow(null)} />}
    </Card>
  );
}

/**
 * The third line of a tile tells which date the metric is counted by, except for 'converted',
 * where the amount sold takes its place. That amount belongs to the overview as a whole and not to
 * the metric, which is why the entire overview is passed in.
 */
function MetricTiles({
  overview,
  onOpen,
}: {
  overview: OperationsOverview;
  onOpen: (metric: OperationsMetric) => void;
}) {
  return (
    <>
      <View style={styles.tiles}>
        {overview.metrics.map((metric) => (
          <Pressable
            key={metric.key}
            role="button"
            aria-label={`${metric.label} ${metric.count}，点开看明细`}
            onPress={() => onOpen(metric)}
            style={styles.tile}
          >
            <Text numberOfLines={1} style={textStyles.captionMuted}>
              {metric.label}
            </Text>
            <Figure text={formatNumber(metric.count)} size={font.size.xl} color={colors.primary} />
            <Text numberOfLines={1} style={textStyles.microFaint}>
              {metric.key === 'converted' ? formatCents(overview.convertedAmount) : `按${metric.dateBasis}`}
            </Text>
          </Pressable>
        ))}
      </View>
      <Hint lines={3}>{`${overview.metricsBasis} 点数字看明细。`}</Hint>
    </>
  );
}

/**
 * A basis of 30% with wrapping puts at most three tiles on a line, since four would need 120%.
 * `flexGrow` then shares out the rest, so a last line with fewer tiles has wider ones.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  ranges: { width: 168 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: {
    flexGrow: 1,
    flexBasis: '30%',
    gap: 2,
    padding: 10,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
});
