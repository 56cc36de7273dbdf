/*
 * Reviews an adviser's results for a range of days, from the first of the month to today at the
 * start. One report supplies the sales, store and sharing figures, and a customer dashboard
 * supplies the trials and lead sources; the funnel can come from either. Both queries depend on
 * the same range and are refreshed together. Each section copes with missing data by itself, so
 * one failed query does not hide what the other brought.
 */
import { View } from 'react-native';

import { colors, ErrorLine, InlineFacts } from '@/components/ui';
import { RankingCard } from '@/components/work/coaching/RankingCard';
import { PerformanceTiles } from '@/components/work/home/advisor/PerformanceTiles';
import {
  DateQuick,
  Hint,
  KV,
  MoneyTile,
  monthToDateRange,
  REPORT_RANGE_KEYS,
  Section,
  SectionCard,
  StatRow,
  StatTile,
  useRange,
  WorkScreen,
} from '@/components/work/kit';
import { FigureLine } from '@/components/work/reports/FigureLine';
import { formatNumber } from '@/lib/format/number';
import { daysQuery } from '@/lib/work/core/queries';
import * as salesApi from '@/lib/work/facades/salesApi';
import { channelLabel, channelText, storeBusinesses } from '@/lib/work/home/advisor/results';
import type { AdvisorReport } from '@/lib/work/home/advisor/types';
import { symbolFirst } from '@/lib/work/kit/money';
import type { CustomerDashboard } from '@/lib/work/leads/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const NO_SHARED_SALES = '本期还没有通过分享链接成交的订单；转发课程 / 场地 / 约球时每个渠道会生成专属链接';

export default function SalesReviewScreen() {
  const [range, setRange] = useRange(monthToDateRange);
  const { start, end } = range;
  // The two services take the range in different shapes: this one through daysQuery, the dashboard
  // below as plain start and end.
  const results = useWorkQuery(salesApi.advisorReport, [daysQuery(range)], { cached: true });
  const leads = useWorkQuery(salesApi.customerDashboard, [{ start, end }], { cached: true });

  // The reply is a list and the figures below are read from its first row. An empty list gives
  // undefined, just as no reply does, while PerformanceTiles receives the whole list.
  const report = results.data?.[0];
  // There is a single error line, so when both queries fail the report's message is the one shown.
  const error = results.error || leads.error;
  // The report's funnel goes first and the dashboard's stands in when it is missing. Because ??
  // passes over only null and undefined, an empty funnel in the report is kept and leads to the
  // notice, not to the dashboard's numbers.
  const funnel = report?.funnel ?? leads.data?.funnel ?? [];
  const channels = leads.data?.channel ?? [];

  // Sections without rows are treated in two ways: stores and lead sources are left out
  // altogether, while sharing and the funnel keep their card and say why it is empty.
  return (
    <WorkScreen
      title="结果复盘"
      subtitle={`${start} ~ ${end}`}
      refreshing={results.refreshing}
      onRefresh={() => void Promise.all([results.refresh(), leads.refresh()])}
    >
      <DateQuick custom keys={REPORT_RANGE_KEYS} value={range} onChange={setRange} />
      <ErrorLine text={error} />

      <Section title="我的销售成果" hint="本人制单实收减本期实际退款；卡抵扣不计入">
        <PerformanceTiles rows={results.data} range={range} />
        <StatRow>
          <MoneyTile compact label="课消金额" cents={report?.consumptionAmount} />
          <StatTile compact label="成交会员" value={report?.memberCount} />
        </StatRow>
      </Section>

      {!!report?.byStadium.length && <Stores stores={report.byStadium} />}

      <SectionCard title="分享成交溯源" hint="通过你转发的链接成交的净收款，按分享渠道拆分">
        {report?.byChannel.length ? (
          <SharedSales report={report} />
        ) : (
          <Hint lines={0}>{noticeOf(results, NO_SHARED_SALES)}</Hint>
        )}
      </SectionCard>

      <RankingCard role="sales" dateStart={start} dateEnd={end} />

      <SectionCard title="客资漏斗" hint="纳新客资，按手机号去重">
        {funnel.map(({ stage, count }) => (
          <KV key={stage} k={stage} v={formatNumber(count)} />
        ))}
        {funnel.length === 0 && <Hint>{noticeOf(leads, '暂无数据')}</Hint>}
      </SectionCard>

      <Section title="体验转化">
        <TrialTiles dashboard={leads.data} />
      </Section>

      {channels.length > 0 && (
        <SectionCard title="客资来源">
          {channels.map(({ channelId, name, count }) => (
            <KV key={channelId} k={name} v={formatNumber(count)} />
          ))}
        </SectionCard>
      )}
      <Hint lines={0}>体验统计是所选区间创建的预约当前状态，不是期间实际到店 / 成交事件数。</Hint>
    </WorkScreen>
  );
}

/** The text in a card without rows. Only a reply can say that there are none. */
function noticeOf({ data, loading }: { data: unknown; loading: boolean }, none: string): string {
  // Data is tested before loading, so a reload with an earlier reply still at hand keeps its
  // notice instead of going back to the loading text.
  if (data) return none;
  // With no data and nothing under way, the load must have ended without a reply.
  return loading ? '加载中…' : '加载失败';
}

/**
 * Drawn only for a list with entries. The caller turns the length into a boolean first, since a
 * bare 0 would be rendered as text, which React Native does not allow outside a Text.
 */
function Stores({ stores }: { stores: AdvisorReport['byStadium'] }) {
  return (
    <SectionCard title="各门店业绩" hint="净业绩 = 实收 - 实际退款，可为负">
      {stores.map(({ stadiumId, stadiumName, netSales, businessSales }) => (
        <View key={stadiumId}>
          <FigureLine strong label={stadiumName} value={symbolFirst(netSales)} />
          <InlineFacts facts={storeBusinesses(businessSales)} />
        </View>
      ))}
    </SectionCard>
  );
}

/**
 * The total is the report's own field, not a sum of the rows made here, so the two agree only as
 * far as the report does.
 */
function SharedSales({ report }: { report: AdvisorReport }) {
  return (
    <>
      <KV strong k="分享成交合计" v={symbolFirst(report.sharedSales)} />
      {report.byChannel.map((row) => (
        <KV key={row.channel} k={channelLabel(row.channel)} v={channelText(row)} />
      ))}
    </>
  );
}

function TrialTiles({ dashboard }: { dashboard: CustomerDashboard | null }) {
  // Turns null into undefined, so that the hints below come out as undefined, meaning no hint,
  // when there are no trials. The rate is compared with == null to catch both kinds of absence
  // while letting 0 through: a rate of 0 is still shown as 0%.
  const trial = dashboard?.trial ?? undefined;
  return (
    <StatRow>
      <StatTile label="新增客资" value={dashboard?.total} />
      <StatTile
        label="预约体验"
        value={trial?.total}
        tint={colors.amber}
        hint={trial && `待体验 ${trial.booked}`}
      />
      <StatTile
        label="完成体验"
        value={trial?.completed}
        tint={colors.teal}
        hint={trial && `实到 ${trial.arrived}`}
      />
      <StatTile
        label="体验成单"
        value={trial?.converted}
        tint={colors.violet}
        hint={trial?.completedConversionRate == null ? undefined : `转化率 ${trial.completedConversionRate}%`}
      />
    </StatRow>
  );
}
