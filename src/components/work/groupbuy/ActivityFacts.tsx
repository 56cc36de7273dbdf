/*
 * Lists the facts of a group-buy activity as labelled rows, filling gaps in the activity from its
 * config and the goods name. Rows passed as children follow in the same section.
 */
import { type ReactNode } from 'react';

import { FinanceSection, KV, useNow } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { activityStatusText, surplusCountText } from '@/lib/work/groupbuy/texts';
import type { GroupBuyActivity, GroupBuyConfig } from '@/lib/work/groupbuy/types';

interface ActivityFactsProps {
  activity?: GroupBuyActivity;
  config?: GroupBuyConfig;
  goodsName: string;
  children?: ReactNode;
}

export function ActivityFacts({ activity, config, goodsName, children }: ActivityFactsProps) {
  // Passed to the status text, which depends on the time as well as on the activity.
  const now = useNow();
  const surplus = surplusCountText(config);
  // An empty name or end time also falls back, because of `||`. The paid count is tested against
  // null instead, so 0 is still shown.
  return (
    <FinanceSection title="活动信息">
      <KV k="活动名称" v={activity?.name || goodsName} />
      <KV k="开始时间" v={dateTimeText(activity?.startTime)} />
      <KV k="结束时间" v={dateTimeText(activity?.endTime || config?.expireAt)} />
      <KV k="活动状态" v={activityStatusText(activity, now)} />
      {config?.paidCount != null && <KV k="参与次数" v={formatNumber(config.paidCount)} />}
      {surplus !== null && <KV k="剩余次数" v={surplus} />}
      {children}
    </FinanceSection>
  );
}
