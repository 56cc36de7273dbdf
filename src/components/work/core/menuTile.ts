import { router } from 'expo-router';

import type { QuickGridItem } from '@/components/ui';
import { fetchScreen } from '@/lib/navigation/nextScreens';
import type { WorkMenuItem } from '@/lib/work/core/menu';

/** The cell of a function grid that opens this function. */
export const menuTile = ({ key, label, icon, tint, route }: WorkMenuItem): QuickGridItem => ({
  key,
  label,
  icon,
  tint,
  onPress: () => router.push(route),
  onPressIn: () => fetchScreen(route),
});
