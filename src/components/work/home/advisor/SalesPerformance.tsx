/*
 * Shows the advisor's performance for a chosen range: a date picker, the amount tiles and, where
 * there are any, a line for each store. The range is the state that everything follows. It feeds
 * the title, the hint, the report query and the tiles, so changing it in the picker moves them all
 * together.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { InlineFacts, spacing, textStyles } from '@/components/ui';
import { DateQuick, monthToDateRange, REPORT_RANGE_KEYS, Section } from '@/components/work/kit';
import { TitledCard } from '@/components/work/reports/TitledCard';
import { daysQuery } from '@/lib/work/core/queries';
import { withBranchInView } from '@/lib/format/display';
import * as salesApi from '@/lib/work/facades/salesApi';
import { performanceTitle, storeFacts } from '@/lib/work/home/advisor/results';
import { symbolFirst } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useRange } from '@/lib/work/kit/useRange';

import { PerformanceTiles } from './PerformanceTiles';

export function SalesPerformance({ reloadKey }: { reloadKey: number }) {
  // The range begins with what monthToDateRange gives, and DateQuick replaces it through setRange.
  const [range, setRange] = useRange(monthToDateRange);
  const { start, end } = range;
  const report = useWorkQuery(salesApi.advisorReport, [daysQuery(range)], { reloadKey, cached: true });
  // The stores come from the first report, the same one the tiles read. No reply, an empty reply
  // or a missing byStadium all give an empty list, and the card is then left out instead of
  // standing empty.
  const stores = report.data?.[0]?.byStadium ?? [];

  return (
    <Section
      title={performanceTitle(range)}
      hint={`${start} ~ ${end} · 净业绩 = 实收 - 实际退款`}
      action="结果复盘"
      onAction={() => router.push('/work/sales/review')}
    >
      <DateQuick custom keys={REPORT_RANGE_KEYS} value={range} onChange={setRange} />
      <PerformanceTiles rows={report.data} range={range} failed={!!report.error} />
      {stores.length > 0 && (
        <TitledCard title="各门店">
          {stores.map(({ stadiumId, stadiumName, businessSales, netSales }) => (
            <View key={stadiumId} style={styles.line}>
              <Text numberOfLines={1} style={styles.store}>
                {withBranchInView(stadiumName)}
              </Text>
              <View style={styles.facts}>
                <InlineFacts facts={storeFacts(businessSales)} />
              </View>
              <Text style={textStyles.labelBold}>{symbolFirst(netSales)}</Text>
            </View>
          ))}
        </TitledCard>
      )}
    </Section>
  );
}

/**
 * The store name may take at most 40% of the line. The facts fill what is left, which pushes the
 * net sales to the right edge, and a longer name is cut to one line.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: 5 },
  store: { ...textStyles.detail, maxWidth: '40%' },
  facts: { flex: 1 },
});
