/*
 * Lists group-buy orders narrowed by route parameters and two on-screen filters. The group-buy and
 * stadium ids go into the request, while team, status and grant are applied to the orders that
 * come back. Each remaining order is then paired with its config, which the row text needs.
 */
import { useState } from 'react';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { GroupBuyList } from '@/components/work/groupbuy/GroupBuyList';
import { GroupBuyRow } from '@/components/work/groupbuy/GroupBuyRow';
import { singleFilter, WorkScreen } from '@/components/work/kit';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { GRANT_OPTIONS, GROUP_ORDER_STATUS_OPTIONS } from '@/lib/work/groupbuy/labels';
import { groupOrderHref } from '@/lib/work/groupbuy/links';
import { loadOrders } from '@/lib/work/groupbuy/loads';
import { configOf, filterGroupOrders } from '@/lib/work/groupbuy/teams';
import { orderRow } from '@/lib/work/groupbuy/texts';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

export default function GroupBuyOrdersScreen() {
  return (
    <RightsScope>
      <Orders />
    </RightsScope>
  );
}

function Orders() {
  const params = useScreenParams();
  const query = { groupBuyId: routeId(params.groupBuyId), stadiumId: useStadiumParam() };
  // Kept out of the query object because loadOrders is not asked for a team; it narrows the result
  // in load. The list still receives it in its query prop, next to the other two ids.
  const teamId = routeId(params.teamId);
  const nav = usePaneNav();
  const [grant, setGrant] = useState('');
  const [statuses, setStatuses] = useState<string[]>([]);

  // The filter takes the statuses as one comma-joined string, so picks 'a' and 'b' become 'a,b'
  // and no pick becomes an empty string. That last case is the one in which the hint about omitted
  // cancelled orders shows. Configs are looked up after filtering, so only for orders that will be
  // listed.
  async function load() {
    const { orders, configs } = await loadOrders(query);
    return filterGroupOrders(orders, { status: statuses.join(','), grant, teamId }).map((order) => ({
      ...order,
      config: configOf(configs, order),
    }));
  }

  return (
    <WorkScreen raw title="团购订单">
      <GroupBuyList
        query={{ ...query, teamId }}
        filters={[
          singleFilter('grant', '是否已发放', GRANT_OPTIONS, grant, setGrant),
          {
            key: 'status',
            placeholder: '全部状态',
            multiple: true,
            options: GROUP_ORDER_STATUS_OPTIONS,
            values: statuses,
            onChange: setStatuses,
          },
        ]}
        load={load}
        renderRow={(order) => (
          <GroupBuyRow
            {...orderRow(order, order.config, order.goodsName)}
            onPress={() => nav.push(groupOrderHref(order))}
          />
        )}
        unit="笔"
        hint={statuses.length === 0 ? '不含已取消的订单，要看请在状态里选' : undefined}
        empty={{ icon: 'receipt-outline', title: '暂无团购订单' }}
      />
    </WorkScreen>
  );
}
