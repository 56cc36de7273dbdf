/*
 * Shows store profit for one period at a time and lets the user step back through earlier ones.
 * Mode and offset are turned by profitPeriod into a start, an end and a label; the first two go
 * into the query and the label appears in the subtitle and the stepper. StoreProfit runs inside
 * RightsScope.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Chip, IconButton, spacing, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { Hint, useToday, WorkScreen } from '@/components/work/kit';
import { ProfitFigures, ProfitRanking } from '@/components/work/reports/ProfitCards';
import { ReportError, ReportNotice } from '@/components/work/reports/ReportLines';
import { useScopeText } from '@/lib/work/core/useScopeText';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { PROFIT_MODES, profitPeriod, type ProfitMode } from '@/lib/work/reports/profit';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '门店利润';

export default function StoreProfitScreen() {
  return (
    <RightsScope>
      <StoreProfit />
    </RightsScope>
  );
}

function StoreProfit() {
  const stadiumId = useStadiumParam();
  const scopeText = useScopeText();
  // offset counts periods back from the current one, so the back arrow adds 1. Two steps back give
  // 2, and one forward gives 1. At 0 the forward arrow is disabled, which keeps it from going
  // negative. Mode and offset share one state because picking a mode must also reset the offset: 2
  // months back would otherwise become 2 periods of another length.
  const [{ mode, offset }, choose] = useState<{ mode: ProfitMode; offset: number }>({
    mode: 'month',
    offset: 0,
  });

  // The request names differ from these: start is sent as startPeriod and end as period.
  const { start, end, label } = profitPeriod(mode, offset, useToday());
  const { data, loading, error, refreshing, reload, refresh } = useWorkQuery(
    financeReportsApi.stadiumProfit,
    [{ startPeriod: start, period: end, stadiumId }],
    { cached: true },
  );

  // Error, loading and figures are separate conditions, so figures already held can stay visible
  // beside an error. The ranking needs at least two rows, since a single store has nothing to be
  // compared with.
  return (
    <WorkScreen
      title={TITLE}
      subtitle={`${scopeText} · ${label}`}
      onRefresh={refresh}
      refreshing={refreshing}
    >
      <View style={styles.bar}>
        {PROFIT_MODES.map((one) => (
          <Chip
            key={one.key}
            size="sm"
            label={one.label}
            selected={one.key === mode}
            onPress={() => choose({ mode: one.key, offset: 0 })}
          />
        ))}
        <View style={styles.stepper}>
          <IconButton
            icon="chevron-back"
            size={18}
            label="上一期"
            onPress={() => choose({ mode, offset: offset + 1 })}
            style={styles.arrow}
          />
          <Text style={textStyles.labelBold}>{label}</Text>
          <IconButton
            icon="chevron-forward"
            size={18}
            label="下一期"
            disabled={offset === 0}
            onPress={() => choose({ mode, offset: offset - 1 })}
            style={styles.arrow}
          />
        </View>
      </View>
      {!!error && <ReportError error={error} onRetry={reload} />}
      {loading && <ReportNotice text="正在计算…" />}
      {data?.totals && (
        <>
          <ProfitFigures figures={data.totals} />
          {data.rows.length > 1 && <ProfitRanking rows={data.rows} />}
          <Hint lines={0}>
            人力成本取成本构成里已确认的记录，工资还没确认的月份人力会偏低；收款、确消按北京时间划分日期。
          </Hint>
        </>
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  stepper: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  arrow: { width: 30 },
});
