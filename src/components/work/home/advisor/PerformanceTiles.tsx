/*
 * Shows an advisor's amounts for a date range as money tiles, followed by a breakdown by business.
 * The figures come from the parent's report; the only state here is which detail is open. Pressing
 * a tile sets that kind, which makes the detail sheet load its records for the same range, and
 * closing the sheet sets it back to null.
 */
import { useState } from 'react';

import { colors } from '@/components/ui';
import { BusinessTiles } from '@/components/work/home/BusinessTiles';
import { MoneyTile, StatRow, type DaySpan } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { businessAmount, retailOf } from '@/lib/work/home/advisor/results';
import type { AdvisorDetailKind, AdvisorReport } from '@/lib/work/home/advisor/types';

import { PerfDetailSheet } from './PerfDetailSheet';

interface PerformanceTilesProps {
  /** The advisor report; null while there is none. */
  rows: readonly AdvisorReport[] | null;
  /**
   * It must be the range the rows were fetched for, since the detail sheet queries it afresh and
   * its total is read against the tile.
   */
  range: DaySpan;
  failed?: boolean;
}

/** An advisor's amounts, on the home and in the review. Four of them open what they are made of. */
export function PerformanceTiles({ rows, range, failed }: PerformanceTilesProps) {
  const [detail, setDetail] = useState<AdvisorDetailKind | null>(null);
  // Only the first report is used. With null rows or an empty list it is undefined, and the tiles
  // receive undefined instead of an amount. The business tiles tell the two apart: they get null
  // without rows, but ask businessAmount once there is a list, even an empty one.
  const report = rows?.[0];

  return (
    <>
      <StatRow>
        <MoneyTile
          wide
          label="净销售业绩（含退卡）"
          cents={report?.netSales}
          tint={colors.teal}
          hint={failed ? '加载失败' : '实收减本期实际退款，可为负'}
        />
        <MoneyTile
          label="销售金额"
          cents={report?.salesAmount}
          hint="售卡及各业务实收 · 点看明细"
          onPress={() => setDetail('sales')}
        />
        <MoneyTile
          label="退款金额"
          cents={report?.totalRefundAmount}
          tint={colors.accent}
          hint="本期实际完成的退款 · 点看明细"
          onPress={() => setDetail('refund')}
        />
        <MoneyTile
          label="会员金额"
          cents={report?.cardSales}
          tint={colors.violet}
          hint={report && `办卡 / 充值 · ${formatNumber(report.cardCount)} 张 · 点看明细`}
          onPress={() => setDetail('card')}
        />
        <MoneyTile
          label="零售金额"
          cents={retailOf(report?.businessSales)}
          tint={colors.teal}
          hint="课程 / 场地 / 约球 / 赛事单次购买 · 点看明细"
          onPress={() => setDetail('retail')}
        />
      </StatRow>
      <BusinessTiles
        centsOf={(business) => rows && businessAmount(report, business)}
        hint="含对应售卡及零售"
      />
      <PerfDetailSheet
        kind={detail}
        range={{ dateStart: range.start, dateEnd: range.end }}
        onClose={() => setDetail(null)}
      />
    </>
  );
}
