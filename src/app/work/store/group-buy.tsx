/*
 * Loads group-buy orders, assembles them into teams and lists those matching the chosen
 * salesperson and status. The salesperson choices are not fetched separately but derived from the
 * same teams, so each load also feeds the filter bar.
 */
import { useRef, useState } from 'react';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { GroupBuyList } from '@/components/work/groupbuy/GroupBuyList';
import { GroupBuyRow } from '@/components/work/groupbuy/GroupBuyRow';
import { singleFilter, WorkScreen, type LabeledOption } from '@/components/work/kit';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { GROUP_STATUS_OPTIONS } from '@/lib/work/groupbuy/labels';
import { teamHref } from '@/lib/work/groupbuy/links';
import { loadOrders } from '@/lib/work/groupbuy/loads';
import { buildGroups, filterGroups, groupAdvisorOptions } from '@/lib/work/groupbuy/teams';
import { teamRow } from '@/lib/work/groupbuy/texts';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function GroupBuyScreen() {
  return (
    <RightsScope>
      <Teams />
    </RightsScope>
  );
}

function Teams() {
  const query = { groupBuyId: routeId(useScreenParams().groupBuyId), stadiumId: useStadiumParam() };
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const [advisorId, setAdvisorId] = useState('');
  const [status, setStatus] = useState('');
  const [advisors, setAdvisors] = useState<LabeledOption[]>([]);
  // Remembers the latest request so that load can recognise an outdated answer. A ref is used
  // because writing it must not cause a render.
  const newest = useRef<unknown>(null);

  // Loads may overlap. If A starts, then B, and A answers last, the ref holds B's promise, so A
  // leaves the salesperson options alone. The options are taken before filtering; otherwise
  // picking one person would remove the others from the choices.
  async function load() {
    const request = loadOrders(query);
    newest.current = request;
    const { orders, configs } = await request;
    const teams = buildGroups(orders, configs);
    if (newest.current === request) setAdvisors(groupAdvisorOptions(teams));
    return filterGroups(teams, { advisorId, status });
  }

  // The sales portal gets no salesperson filter. As that filter is the only caller of
  // setAdvisorId, advisorId stays empty there.
  return (
    <WorkScreen raw title="团购列表">
      <GroupBuyList
        query={query}
        filters={[
          ...(portal === 'sales'
            ? []
            : [singleFilter('advisor', '全部销售', advisors, advisorId, setAdvisorId)]),
          singleFilter('status', '团购状态', GROUP_STATUS_OPTIONS, status, setStatus),
        ]}
        load={load}
        renderRow={(team) => <GroupBuyRow {...teamRow(team)} onPress={() => nav.push(teamHref(team))} />}
        unit="个团"
        empty={{
          icon: 'people-outline',
          title: '暂无团购',
          text: '客户在小程序开团，或网页后台代客开团后会出现在这里',
        }}
      />
    </WorkScreen>
  );
}
