/*
 * Shows the takings of the chosen days, with payments and refunds loaded as two separate tables
 * under one set of filters. The filters and the range go into `useDailyTables`; its two loads then
 * feed the summary, one detail card each and the notes. The tab only picks which lines of the
 * loaded tables are shown and is not part of the request. Since each load has its own error, one
 * can fail while the other still shows its figures.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  Hint,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  singleFilter,
  todayDefault,
  useRange,
  useStaffOptions,
  WorkScreen,
} from '@/components/work/kit';
import type { Load } from '@/lib/load/useLoad';
import { daysQuery } from '@/lib/work/core/queries';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import {
  DAILY_FEE_DEFAULT,
  DAILY_FEE_OPTIONS,
  DAILY_TABS,
  dailyLines,
  dailyNotes,
  dailySummary,
  sellerOption,
} from '@/lib/work/reports/daily';
import type { DailyReportTable } from '@/lib/work/reports/types';
import { UNKNOWN_FIGURE } from '@/lib/work/reports/descriptions';
import { chosenId } from '@/lib/work/reports/filters';
import { formatMetric } from '@/lib/work/reports/metrics';
import { useDailyTables } from '@/lib/work/reports/useDailyTables';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ReportError, ReportLines, ReportNotice } from './ReportLines';
import { ReportSummaryCard } from './ReportSummaryCard';
import { ReportTabs } from './ReportTabs';

type TableQuery = Load<DailyReportTable>;

/**
 * Kept apart from `DailyReport` so that the hooks there run inside `RightsScope`.
 */
export function DailyReportScreen() {
  return (
    <RightsScope>
      <DailyReport />
    </RightsScope>
  );
}

function DailyReport() {
  const portal = useWorkStore((s) => s.portal);
  const stadiumId = useStadiumParam();
  const [range, setRange] = useRange(todayDefault, reportRanges);
  const [seller, setSeller] = useState('');
  const [advisor, setAdvisor] = useState('');
  const [coach, setCoach] = useState('');
  const [fee, setFee] = useState(DAILY_FEE_DEFAULT);
  const [tab, setTab] = useState('total');

  // The staff and seller lists only fill the filters. The tables do not wait for them.
  const staff = useStaffOptions();
  const sellers = useWorkQuery(cardPayApi.sellers, [], { cached: true });
  // `includeFee` is true for each choice except `exclude`. `fallback` says that the figures come
  // from business records, which the hint under the tabs tells the reader.
  const { payments, refunds, fallback } = useDailyTables({
    ...daysQuery(range),
    stadiumId,
    sellerId: chosenId(seller),
    advisorId: chosenId(advisor),
    coachId: chosenId(coach),
    includeFee: fee !== 'exclude',
  });

  const { hint } = staff;
  // The portal decides which filters are offered: `hq` and `store` get four, `sales` gets only the
  // seller and the fee, other portals lack just the coach. The ones ruled out are `false` and are
  // dropped at the end. The fee must have a value, so an emptied choice falls back to the default.
  const chips = [
    portal !== 'sales' && singleFilter('advisor', '全部销售', staff.advisors, advisor, setAdvisor, { hint }),
    (portal === 'hq' || portal === 'store') &&
      singleFilter('coach', '全部教练', staff.coaches, coach, setCoach, { hint }),
    singleFilter('seller', '全部收款主体', (sellers.data ?? []).map(sellerOption), seller, setSeller, {
      hint: sellers.loading ? '加载中' : undefined,
    }),
    singleFilter('fee', '手续费', DAILY_FEE_OPTIONS, fee, (picked) => setFee(picked || DAILY_FEE_DEFAULT), {
      required: true,
    }),
  ].filter((chip) => chip !== false);

  // Pulling down refreshes both tables, and the indicator stays until neither is refreshing.
  return (
    <WorkScreen
      title="营业日报"
      onRefresh={() => Promise.all([payments.refresh(), refunds.refresh()])}
      refreshing={payments.refreshing || refunds.refreshing}
    >
      <ReportFilterBar items={chips} />
      <ReportDateRange value={range} onChange={setRange} />
      <Summary payments={payments} refunds={refunds} />
      <ReportTabs tabs={DAILY_TABS} value={tab} onChange={setTab} margin={spacing.md} />
      {fallback && <Hint lines={0}>当前按业务记录统计；所选期间尚未完成历史核对。</Hint>}
      <DetailCard title="收款详情" tab={tab} query={payments} emptyText="该区间没有收款" />
      <DetailCard title="退款详情" tab={tab} query={refunds} emptyText="该区间没有退款" />
      {dailyNotes(payments.data, refunds.data).map((note) => (
        <Hint key={note} lines={0}>
          {note}
        </Hint>
      ))}
    </WorkScreen>
  );
}

/**
 * Each figure names the loads it rests on, so a failure blanks only what depends on it. If the
 * refunds fail with no data, refunds and actual revenue become unknown while the two payment
 * figures stand.
 */
function Summary({ payments, refunds }: Record<'payments' | 'refunds', TableQuery>) {
  const { totalAmount, cardAmount, refundAmount, actualAmount } = dailySummary(payments.data, refunds.data);
  // An error alone does not blank a figure: data kept from an earlier load is still shown. Only a
  // source with an error and no data makes it unknown, which keeps a failed load from looking like
  // an amount of zero.
  const figure = (cents: number, ...sources: TableQuery[]) =>
    sources.some(({ error, data }) => error && !data) ? UNKNOWN_FIGURE : formatMetric(cents, 'money');
  return (
    <ReportSummaryCard
      title="累计收款"
      value={figure(totalAmount, payments)}
      items={[
        { label: '会员收款', value: figure(cardAmount, payments) },
        { label: '累计退款', value: figure(refundAmount, refunds) },
        { label: '实际营收', value: figure(actualAmount, payments, refunds) },
      ]}
      loading={payments.loading || refunds.loading}
    />
  );
}

interface DetailCardProps {
  title: string;
  /**
   * Has to be a key of `DAILY_TABS`, because the heading looks up its label there.
   */
  tab: string;
  query: TableQuery;
  emptyText: string;
}

/**
 * Here an error replaces the lines even if older data is held, unlike in `Summary`. A list of one
 * line or none counts as empty: the line is still drawn, with the notice below it.
 */
function DetailCard({ title, tab, query, emptyText }: DetailCardProps) {
  // Renames `label` to `name` and formats the value as money for `ReportLines`; the other
  // properties of a line pass through untouched.
  const lines = dailyLines(query.data, tab).map(({ label, value, ...line }) => ({
    ...line,
    name: label,
    text: formatMetric(value, 'money'),
  }));
  return (
    <Card role="group" aria-label={title} style={styles.card}>
      <Text role="heading" style={textStyles.title}>
        {`${title} · ${DAILY_TABS.find(({ key }) => key === tab)?.label}`}
      </Text>
      {query.error ? (
        <ReportError error={query.error} onRetry={query.reload} />
      ) : (
        <>
          <ReportLines lines={lines} />
          {lines.length <= 1 && <ReportNotice text={query.loading ? '加载中' : emptyText} />}
        </>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 14, paddingTop: 14, paddingBottom: spacing.xs },
});
