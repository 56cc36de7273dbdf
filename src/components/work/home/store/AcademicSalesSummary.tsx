import { router } from 'expo-router';

import { colors } from '@/components/ui';
import { Hint, MoneyTile, monthToDateRange, SectionTitle, StatRow, useToday } from '@/components/work/kit';
import { daysQuery } from '@/lib/work/core/queries';
import * as salesApi from '@/lib/work/facades/salesApi';
import type { DashboardProps } from '@/lib/work/home/types';
import { useHomeQuery } from '@/lib/work/home/useHomeQuery';

export function AcademicSalesSummary({ access, reloadKey }: Pick<DashboardProps, 'access' | 'reloadKey'>) {
  const staffId = access?.staffId;
  const month = monthToDateRange(useToday());
  const { data, error } = useHomeQuery(
    () => salesApi.advisorReport(daysQuery(month)),
    [reloadKey, staffId, month.end],
    {
      enabled: !!staffId,
      cacheKey: 'components/work/AcademicSalesSummary:q',
    },
  );

  const own = data?.find(({ advisorId }) => advisorId === staffId);
  const businesses = own?.businessNetSales ?? own?.businessSales;
  // Who has no row in the reply has sold nothing.
  const known = (cents?: number | null) => (data && !error ? (cents ?? 0) : null);

  return (
    <>
      <SectionTitle
        title="本月个人销售业绩"
        hint="当前门店 · 仅本人归属 · 各业务含售卡及零售，扣除实际退款"
        action="个人结果"
        onAction={() => router.push('/work/sales/review')}
      />
      <StatRow>
        <MoneyTile wide label="净销售业绩" cents={known(own?.netSales)} tint={colors.teal} />
        <MoneyTile compact label="课程" cents={known(businesses?.schedule)} />
        <MoneyTile compact label="场地" cents={known(businesses?.space)} />
        <MoneyTile compact label="约球" cents={known(businesses?.play)} tint={colors.amber} />
        <MoneyTile compact label="赛事" cents={known(businesses?.tournament)} tint={colors.inkSecondary} />
      </StatRow>
      {!!error && <Hint tone="warn">{`个人销售业绩加载失败：${error}`}</Hint>}
    </>
  );
}
