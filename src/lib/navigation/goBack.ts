import { router, type Href } from 'expo-router';
import { getRouteInfoFromState } from 'expo-router/build/global-state/getRouteInfoFromState';
import { navigationRef } from 'expo-router/build/global-state/navigationRef';

import { backBeforeReload } from '@/lib/device/backKey';

/** The home that the shown screen belongs to: the workbench's for a staff screen, the members' for its own home. */
function home(): Href {
  const { pathname } = getRouteInfoFromState(navigationRef.getRootState());
  return pathname.startsWith('/work/') ? '/work' : '/';
}

/** One step back; to `fallback` or home when the screen was opened by its address and nothing lies beneath it. */
export function goBackOr(fallback?: Href): void {
  if (router.canGoBack()) router.back();
  else if (!backBeforeReload()) router.replace(fallback ?? home());
}

export const goBack = (): void => goBackOr();
