/*
 * Lists sales targets for one store and one month, with one card per advisor. The store and month
 * chosen in the toolbar drive the query, and the rows it returns feed both the totals line and the
 * cards. Each card also gets the query's reload, so it can have the list fetched again.
 */
import { StyleSheet, View } from 'react-native';

import { Empty, LoadFace, spacing } from '@/components/ui';
import { CampusChips, Hint, useMonth, useToday, WorkScreen } from '@/components/work/kit';
import { MonthChips } from '@/components/work/targets/MonthChips';
import { SalesTargetCard } from '@/components/work/targets/SalesTargetCard';
import { formatNumber } from '@/lib/format/number';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { symbolFirst } from '@/lib/work/kit/money';
import { targetTotals, timeProgressOf } from '@/lib/work/targets/rules';
import type { SalesTargetRow } from '@/lib/work/targets/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';

/**
 * Serves two cases: a store whose list is empty, and no store being chosen at all.
 */
const NOBODY = {
  icon: 'people-outline',
  title: '本门店没有可分配目标的销售',
  text: '销售需开通销售工作台并负责本门店',
} as const;

export default function SalesTargetsScreen() {
  const today = useToday();
  const [stadiumId, setStadiumId] = useListStore();
  const [month, setMonth] = useMonth();

  // The 0 only fills the argument while no store is set; enabled keeps that call from being made.
  const load = useWorkQuery(workbenchApi.salesTargets, [stadiumId ?? 0, month], {
    enabled: !!stadiumId,
    cached: true,
  });

  // Card keys join store, month and advisor, so changing the month mounts new cards instead of
  // carrying one month's local state into another.
  return (
    <WorkScreen title="销售目标" onRefresh={load.refresh} refreshing={load.refreshing}>
      <View style={styles.toolbar}>
        <CampusChips compact value={stadiumId} onChange={setStadiumId} />
        <MonthChips value={month} onChange={setMonth} />
      </View>
      <Hint>{load.data?.length ? `${month}${totalsText(load.data)}` : month}</Hint>
      {stadiumId ? (
        <LoadFace load={load} empty={NOBODY}>
          {(rows) =>
            rows.map((row) => (
              <SalesTargetCard
                key={`${stadiumId} ${month} ${row.advisorId}`}
                row={row}
                stadiumId={stadiumId}
                month={month}
                timeProgress={timeProgressOf(month, today)}
                reload={load.reload}
              />
            ))
          }
        </LoadFace>
      ) : (
        <Empty {...NOBODY} />
      )}
    </WorkScreen>
  );
}

/**
 * Starts with a separator because the text is appended directly to the month.
 */
function totalsText(rows: SalesTargetRow[]): string {
  const { assigned, sum } = targetTotals(rows);
  return ` · 本门店销售 ${formatNumber(rows.length)} 人 · 已分配 ${formatNumber(assigned)} 人 · 目标合计 ${symbolFirst(sum)}`;
}

const styles = StyleSheet.create({
  toolbar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
