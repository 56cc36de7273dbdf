import { menuTile } from '@/components/work/core/menuTile';
import { NoFunctions } from '@/components/work/core/NoFunctions';
import { useLoad } from '@/lib/load/useLoad';
import { staffSupport } from '@/lib/support/api';
import { groupedMenu, visibleMenu, type WorkMenuItem } from '@/lib/work/core/menu';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { MenuGroups } from './MenuGroups';

const isSupport = ({ key }: WorkMenuItem) => key === 'support';

export function GroupedQuickMenu({ workspace, access }: Pick<DashboardProps, 'workspace' | 'access'>) {
  const { data } = useLoad(staffSupport.unread, [useWorkStore((s) => s.businessId)], {
    enabled: visibleMenu(workspace, access).some(isSupport),
  });
  const unread = data ?? 0;
  const tile = (item: WorkMenuItem) => ({ ...menuTile(item), badge: isSupport(item) ? unread : 0 });

  // Computed after the hooks: the compiler does not cache a value that is made before a hook and used after it.
  const groups = groupedMenu(workspace, access);
  if (groups.length === 0) return access && <NoFunctions />;
  return <MenuGroups groups={groups.map(({ title, items }) => ({ title, items: items.map(tile) }))} />;
}
