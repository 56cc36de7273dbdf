/*
 * Lists the follow-up records of one lead, whose id comes from the route. One query feeds the
 * count in the subtitle, pull-to-refresh and the cards.
 */
import { LoadFace } from '@/components/ui';
import { WorkScreen } from '@/components/work/kit';
import { CustomerFollowCard } from '@/components/work/leads/CustomerFollowCard';
import { formatNumber } from '@/lib/format/number';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const NO_FOLLOWS = { title: '还没有跟进记录' };
const NO_LEAD = { title: '没有找到这条客资', text: '请回到客资列表重新打开' };

export default function CustomerFollowsScreen() {
  // A missing or unusable id becomes 0, which keeps the query from running and selects the NO_LEAD
  // text instead of NO_FOLLOWS.
  const id = routeId(useScreenParams().id) ?? 0;
  const follows = useWorkQuery(salesApi.follows, [id], { enabled: id > 0, cached: true });
  // Undefined before the data arrives and 0 for an empty list; both leave the subtitle out, so "共
  // 0 条" is not shown.
  const count = follows.data?.length;

  return (
    <WorkScreen
      title="跟进记录"
      subtitle={count ? `共 ${formatNumber(count)} 条` : undefined}
      onRefresh={follows.refresh}
      refreshing={follows.refreshing}
    >
      <LoadFace load={follows} empty={{ icon: 'chatbubbles-outline', ...(id > 0 ? NO_FOLLOWS : NO_LEAD) }}>
        {(items) => items.map((item) => <CustomerFollowCard key={item.id} item={item} />)}
      </LoadFace>
    </WorkScreen>
  );
}
