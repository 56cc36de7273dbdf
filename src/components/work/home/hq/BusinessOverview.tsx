/*
 * Shows the business report for a chosen range: four figures with their change, then the card by
 * business line. The range starts as month to date and is turned into `days` once; the report
 * query and both links use that value, so a tapped tile opens a list for the same days. Store and
 * scope come from the caller, which can also hold the request back through `enabled`.
 */
import { router } from 'expo-router';

import { colors } from '@/components/ui';
import {
  DateQuick,
  HeldRoom,
  MoneyTile,
  monthToDateRange,
  REPORT_RANGE_KEYS,
  Section,
  StatRow,
  StatTile,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { workQs } from '@/lib/http/workClient';
import { daysQuery } from '@/lib/work/core/queries';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import * as storeApi from '@/lib/work/facades/storeApi';
import { REFUND } from '@/lib/work/finance/labels';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useRange } from '@/lib/work/kit/useRange';

import { BusinessLineCard } from './BusinessLineCard';

/**
 * Spread last into the query, so these settings win over any field of the same name from the
 * range.
 */
const BASIS = { dateBasis: 'beijing', includeConsume: '0' } as const;

/** The height of the card with all its lines. */
const CARD_HEIGHT = 560;

/**
 * `action` and `onAction` are not used by the component itself; they pass through `link` to the
 * section heading.
 */
interface BusinessOverviewProps {
  reloadKey: number;
  /** Without it the store in use holds. */
  stadiumId?: string;
  /**
   * Stands in front of the basis text in the section hint.
   */
  scopeLabel?: string;
  /**
   * Lets a caller wait until the store scope is known; a request sent earlier could report on the
   * wrong scope.
   */
  enabled?: boolean;
  action?: string;
  onAction?: () => void;
}

export function BusinessOverview({
  reloadKey,
  stadiumId,
  scopeLabel,
  enabled = true,
  ...link
}: BusinessOverviewProps) {
  const [range, setRange] = useRange(monthToDateRange);
  const days = daysQuery(range);
  const { data, error } = useWorkQuery(storeApi.businessReport, [{ ...days, stadiumId, ...BASIS }], {
    reloadKey,
    enabled,
    cached: true,
  });

  // Decides both the link on the receipts tiles and the hint that invites a press, so the hint is
  // not shown without a link.
  const seesPayments = useFinanceRight('payments');
  // Undefined without the right, which leaves the two tiles with no press handler.
  const openPayments = seesPayments ? () => router.push(`/work/hq/payments${workQs(days)}`) : undefined;
  // A refund counts on the day on which it was paid out.
  const refunds =
    `/work/approvals/refunds${workQs({ status: REFUND.paidOut, dateBasis: 'completed', ...days })}` as const;

  // Room for the card is held only until data or an error arrives, so a failed request does not
  // leave a lasting gap. The card itself also needs `byBusinessLine` in the report.
  return (
    <Section title="经营数据" hint={joined([scopeLabel, '现金收款口径，环比上一同长区间'])} {...link}>
      <DateQuick value={range} onChange={setRange} keys={REPORT_RANGE_KEYS} custom rangeEntry />
      <StatRow>
        <MoneyTile
          label="收款"
          cents={data?.revenue}
          delta={data?.compare.revenue}
          hint={error && '无权限'}
          onPress={openPayments}
        />
        <MoneyTile
          label="退款"
          cents={data?.refund}
          delta={data?.compare.refund}
          tint={colors.accent}
          onPress={() => router.push(refunds)}
        />
        <MoneyTile label="净收入" cents={data?.net} delta={data?.compare.net} tint={colors.teal} />
        <StatTile
          label="收款笔数"
          value={data?.receiptCount}
          unit="笔"
          hint={seesPayments ? '点开看明细' : undefined}
          tint={colors.inkSecondary}
          onPress={openPayments}
        />
      </StatRow>
      <HeldRoom loading={!data && !error} atFirst={CARD_HEIGHT}>
        {data?.byBusinessLine && <BusinessLineCard report={data} />}
      </HeldRoom>
    </Section>
  );
}
