import { menuTile } from '@/components/work/core/menuTile';
import { NoFunctions } from '@/components/work/core/NoFunctions';
import { useLoad } from '@/lib/load/useLoad';
import { staffSupport } from '@/lib/support/api';
import { groupedMenu, type WorkMenuItem } from '@/lib/work/core/menu';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { MenuGroups } from './MenuGroups';

const isSupport = ({ key }: WorkMenuItem) => key === 'support';

export function GroupedQuickMenu({ workspace, access }: Pick<DashboardProps, 'workspace' | 'access'>) {
  const groups = groupedMenu(workspace, access);
  const { data: unread } = useLoad(staffSupport.unread, [useWorkStore((s) => s.businessId)], {
    enabled: groups.some(({ items }) => items.some(isSupport)),
    reloadOnFocus: true,
  });
  const tile = (item: WorkMenuItem) => ({ ...menuTile(item), badge: isSupport(item) ? (unread ?? 0) : 0 });

  if (groups.length === 0) return access && <NoFunctions />;
  return <MenuGroups groups={groups.map(({ title, items }) => ({ title, items: items.map(tile) }))} />;
}
