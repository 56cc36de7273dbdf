/*
 * Switches the advisor's home between figures and functions. The data view stacks the performance
 * and the day, which load on their own under the same reload key; any other view gets the member
 * search and the menus, built from the access rights and the due customers.
 */
import { router } from 'expo-router';

import { NoFunctions } from '@/components/work/core/NoFunctions';
import { CommonMenuCard } from '@/components/work/home/CommonMenuCard';
import { HomeMemberSearch } from '@/components/work/home/HomeMemberSearch';
import { MenuGroups } from '@/components/work/home/MenuGroups';
import { visibleMenu } from '@/lib/work/core/menu';
import * as salesApi from '@/lib/work/facades/salesApi';
import { advisorGroups } from '@/lib/work/home/advisor/menu';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { SalesDay } from './SalesDay';
import { SalesPerformance } from './SalesPerformance';

export function SalesHome(props: DashboardProps) {
  if (props.view !== 'data') return <SalesFunctions {...props} />;
  return (
    <>
      <SalesPerformance reloadKey={props.reloadKey} />
      <SalesDay reloadKey={props.reloadKey} />
    </>
  );
}

function SalesFunctions({ access, reloadKey }: DashboardProps) {
  // The hook has to stay above the early return below, so that it runs on every render. Until the
  // customers arrive, the menu is built with an empty list instead of waiting.
  const due = useWorkQuery(salesApi.dueCustomers, [], { reloadKey, cached: true });
  // Without access yet there is nothing to judge, so nothing is drawn; the notice needs access to
  // be there and still grant no entry.
  if (visibleMenu('advisor', access).length === 0) return access && <NoFunctions />;

  return (
    <>
      <HomeMemberSearch base="/work/sales" />
      <CommonMenuCard workspace="advisor" access={access} />
      <MenuGroups
        groups={advisorGroups(access, due.data ?? []).map(({ title, items }) => ({
          title,
          items: items.map(({ route, ...item }) => ({ ...item, onPress: () => router.push(route) })),
        }))}
      />
    </>
  );
}
