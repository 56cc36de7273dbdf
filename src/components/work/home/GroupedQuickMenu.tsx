import { menuTile } from '@/components/work/core/menuTile';
import { NoFunctions } from '@/components/work/core/NoFunctions';
import { QuickGrid, Section } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import { staffSupport } from '@/lib/support/api';
import { groupedMenu, type WorkMenuItem } from '@/lib/work/core/menu';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkStore } from '@/lib/workSession/workStore';

const isSupport = ({ key }: WorkMenuItem) => key === 'support';

export function GroupedQuickMenu({ workspace, access }: Pick<DashboardProps, 'workspace' | 'access'>) {
  const groups = groupedMenu(workspace, access);
  const { data: unread } = useLoad(staffSupport.unread, [useWorkStore((s) => s.businessId)], {
    enabled: groups.some(({ items }) => items.some(isSupport)),
    reloadOnFocus: true,
  });
  const tile = (item: WorkMenuItem) => ({ ...menuTile(item), badge: isSupport(item) ? (unread ?? 0) : 0 });

  if (groups.length === 0) return access && <NoFunctions />;
  return groups.map(({ title, items }) => (
    <Section key={title} title={title}>
      <QuickGrid items={items.map(tile)} />
    </Section>
  ));
}
