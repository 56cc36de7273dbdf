import { useEffect } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useLoad } from '@/lib/load/useLoad';
import { accessContext, useWorkStore } from '@/lib/workSession/workStore';

async function loadAccess(): Promise<string> {
  const work = useWorkStore.getState();
  // Nearly every screen wants the stores, and would ask for its figures again if these came after them.
  const stores = work.activeAccount() && work.loadStadiums().catch(() => {});
  // Head office starts in its home region, which is known only once the stores are. Screens wait for their
  // rights, so one that is opened by its address covers the same stores as from the menu.
  if (work.portal === 'hq') await stores;
  return work.loadAccess().then(
    () => '',
    (error: unknown) => errorText(error, '权限加载失败'),
  );
}

/**
 * Keeps the access record loaded, and returns what loads it again. `onOutcome` hears why a load failed, and the empty
 * text when it did not.
 */
export function useAccessLoad(onOutcome?: (error: string) => void): () => Promise<void> {
  const { reload } = useLoad(loadAccess, [useWorkStore(accessContext)], {
    reloadOnFocus: false,
    onLoaded: onOutcome,
  });

  // Choosing the active business again drops the record without changing what it is asked for under.
  const dropped = useWorkStore((s) => s.access === null);
  useEffect(() => {
    if (dropped) void reload();
  }, [dropped, reload]);
  return reload;
}

/** Keeps the stores loaded, which every choice of a business empties. A list that is held costs no request. */
export function useStadiumsLoad() {
  const loadStadiums = useWorkStore((s) => s.loadStadiums);
  return useLoad(loadStadiums, [useWorkStore((s) => s.businessId), useWorkStore((s) => s.scopeLoaded)], {
    reloadOnFocus: false,
  });
}
