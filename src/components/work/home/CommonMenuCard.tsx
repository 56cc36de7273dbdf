import { router } from 'expo-router';

import { colors } from '@/components/ui';
import { menuTile } from '@/components/work/core/menuTile';
import { QuickGrid, Section, type QuickGridItem } from '@/components/work/kit';
import { useReload } from '@/lib/load/useReload';
import { useScreensAhead } from '@/lib/navigation/nextScreens';
import { COMMON_MENU_LIMIT, resolveCommonMenu } from '@/lib/work/core/commonMenu';
import { visibleMenu } from '@/lib/work/core/menu';
import { useCommonMenuKeys } from '@/lib/work/core/useCommonMenuKeys';
import type { DashboardProps } from '@/lib/work/home/types';

const openAll = () => router.push('/work/common-menu');

const MORE: QuickGridItem = {
  key: 'more',
  label: '更多',
  icon: 'grid-outline',
  tint: colors.inkSecondary,
  onPress: openAll,
};

export function CommonMenuCard({ workspace, access }: Pick<DashboardProps, 'workspace' | 'access'>) {
  const { keys, reload } = useCommonMenuKeys(workspace);
  useReload(reload, { reloadOnFocus: true });
  const items = resolveCommonMenu(keys, visibleMenu(workspace, access), workspace).slice(
    0,
    COMMON_MENU_LIMIT,
  );
  useScreensAhead(items.map(({ route }) => route));

  return (
    <Section title="常用功能" action="管理" onAction={openAll}>
      <QuickGrid items={[...items.map(menuTile), MORE]} />
    </Section>
  );
}
