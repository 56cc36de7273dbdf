/*
 * Shows the customer analysis of the chosen days as tiles and titled lists. The right to analyse
 * customers gates both the query and the screen; the day range feeds the query, whose report
 * passes to `Analysis` and from there, list by list, to `Lines`. The figures arrive ready made,
 * and the code here only labels and formats them.
 */
import { StyleSheet } from 'react-native';

import { Button, Card, colors, Loading, spacing } from '@/components/ui';
import {
  DateQuick,
  Hint,
  KV,
  monthToDateRange,
  Section,
  StatRow,
  StatTile,
  useRange,
  WorkScreen,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { daysQuery } from '@/lib/work/core/queries';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { CustomerAnalysisReport } from '@/lib/work/reports/customerAnalysis';
import { canAnalyseCustomers } from '@/lib/work/reports/rights';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

export function CustomerAnalysis() {
  // Read from the session store, so the screen follows when the portal or the rights held there
  // change.
  const enabled = useWorkStore(canAnalyseCustomers);
  const [range, setRange] = useRange(monthToDateRange);
  // The range is part of the query's arguments, so picking other days asks for another report.
  // Without the right the query stays disabled.
  const { data, loading, error, reload, refresh, refreshing } = useWorkQuery(
    storeApi.customerAnalysis,
    [daysQuery(range)],
    { enabled, cached: true },
  );

  // Comes after the hooks because React needs them called in the same order on every render,
  // whether or not the right is there.
  if (!enabled) {
    return (
      <WorkScreen title="客群分析">
        <Hint lines={0}>请在有报表权限的门店工作台选择门店后查看。</Hint>
      </WorkScreen>
    );
  }
  // An error is tested before the data, so a failed reload shows the message and a retry button in
  // place of figures still held. The spinner appears only when there is neither.
  return (
    <WorkScreen title="客群分析" onRefresh={refresh} refreshing={refreshing}>
      <DateQuick custom keys={['today', 'thisWeek', 'month']} value={range} onChange={setRange} />
      {error ? (
        <>
          <Hint tone="warn" lines={0}>
            {error}
          </Hint>
          <Button title="重新加载" variant="outline" size="sm" onPress={() => reload()} />
        </>
      ) : data ? (
        <Analysis report={data} />
      ) : (
        loading && <Loading />
      )}
    </WorkScreen>
  );
}

/**
 * Turns each list of the report into label and value pairs, so that `Lines` need not know the
 * different row types. Empty lists are passed on as they are, and `Lines` decides what to show for
 * them.
 */
function Analysis({ report }: { report: CustomerAnalysisReport }) {
  const { memberStats, trial, funnel, channel, trend, advisorRanking, coachRanking } = report;
  return (
    <>
      <StatRow>
        <StatTile label="客户总数" value={memberStats.customerTotal} />
        <StatTile label="会员总数" value={memberStats.memberTotal} />
        <StatTile label="培训会员" value={memberStats.eduMemberCount} tint={colors.violet} />
        <StatTile label="场地会员" value={memberStats.spaceMemberCount} tint={colors.violet} />
        <StatTile label="体验成单" value={trial.converted} tint={colors.teal} />
        <StatTile label="体验转化率" value={trial.conversionRate} unit="%" tint={colors.teal} />
      </StatRow>
      <Lines title="客户转化漏斗" lines={funnel.map(({ stage, count }) => [stage, `${count}`])} />
      <Lines
        title="会员来源渠道"
        emptyText="暂无来源数据"
        lines={channel.map(({ name, count }) => [name, `${formatNumber(count)} 人`])}
      />
      <Lines
        title="每日新增趋势"
        emptyText="暂无新增记录"
        lines={trend.map(({ date, customers, members }) => [date, `客资 ${customers} · 会员 ${members}`])}
      />
      <Lines
        title="顾问纳新排行"
        emptyText="暂无顾问数据"
        lines={advisorRanking.map(({ name, newCount, memberCount }) => [
          name,
          `客资 ${newCount} · 会员 ${memberCount}`,
        ])}
      />
      <Lines
        title="教练评价排行"
        emptyText="暂无评价数据"
        lines={coachRanking.map(({ name, score, reviewCount, badCount }) => [
          name,
          `${formatNumber(score)} 分 · ${formatNumber(reviewCount)} 次评价 · ${formatNumber(badCount)} 次差评`,
        ])}
      />
      <Hint lines={0}>数据按当前授权门店和所选日期查询，沿用网页客群分析口径。</Hint>
    </>
  );
}

interface LinesProps {
  title: string;
  lines: [label: string, value: string][];
  /**
   * Left out for the funnel, which then shows just its heading when it has no lines.
   */
  emptyText?: string;
}

/**
 * The position serves as the key because labels can repeat, for instance two advisors with the
 * same name. That suits rows which hold no state of their own.
 */
function Lines({ title, lines, emptyText }: LinesProps) {
  return (
    <Section title={title}>
      {lines.length > 0 ? (
        <Card style={styles.card}>
          {lines.map(([label, value], position) => (
            <KV key={position} k={label} v={value} />
          ))}
        </Card>
      ) : (
        !!emptyText && <Hint>{emptyText}</Hint>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 14, paddingVertical: spacing.sm },
});
