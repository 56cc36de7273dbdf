/*
 * Shows a member of staff their own sales of the current month, as a net sum and by kind of
 * business. The report comes as a list of advisers, from which the row of the signed-in account is
 * picked by `staffId`. All the tiles get their amounts through `known`, which keeps a real zero
 * apart from a figure that is not available.
 */
import { router } from 'expo-router';

import { colors } from '@/components/ui';
import { BusinessTiles } from '@/components/work/home/BusinessTiles';
import { Hint, MoneyTile, monthToDateRange, Section, StatRow, useToday } from '@/components/work/kit';
import { daysQuery } from '@/lib/work/core/queries';
import * as salesApi from '@/lib/work/facades/salesApi';
import { businessAmount } from '@/lib/work/home/advisor/results';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export function AcademicSalesSummary({ access, reloadKey }: Pick<DashboardProps, 'access' | 'reloadKey'>) {
  const staffId = access?.staffId;
  const month = monthToDateRange(useToday());
  // Waits for `staffId`, since the reply is searched by it.
  const { data, error } = useWorkQuery(salesApi.advisorReport, [daysQuery(month)], {
    reloadKey,
    enabled: !!staffId,
    cached: true,
  });

  // Undefined both before the reply and when it has no such row. `known` tells the two apart: with
  // a reply and no row it gives 0, without a reply or after an error it gives null.
  const own = data?.find(({ advisorId }) => advisorId === staffId);
  // Staff without a row in the reply have sold nothing.
  const known = (cents?: number | null) => (data && !error ? (cents ?? 0) : null);

  return (
    <Section
      title="本月个人销售业绩"
      hint="当前门店 · 仅本人归属 · 各业务含售卡及零售，扣除实际退款"
      action="个人结果"
      onAction={() => router.push('/work/sales/review')}
    >
      <StatRow>
        <MoneyTile wide label="净销售业绩" cents={known(own?.netSales)} tint={colors.teal} />
      </StatRow>
      <BusinessTiles centsOf={(business) => known(businessAmount(own, business))} />
      {!!error && <Hint tone="warn">{`个人销售业绩加载失败：${error}`}</Hint>}
    </Section>
  );
}
