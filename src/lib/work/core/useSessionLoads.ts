import { useEffect } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useLoad } from '@/lib/load/useLoad';
import { accessContext, useWorkStore } from '@/lib/workSession/workStore';

async function loadAccess() {
  const work = useWorkStore.getState();
  // Nearly every screen needs the stores, and would load its figures twice if the stores came later.
  const stores = work.activeAccount() && work.loadStadiums().catch(() => {});
  // Head office starts in its home region, which is known once the stores are loaded. Screens wait for the rights,
  // which are therefore loaded last: a screen then covers the same stores, whether opened by its address or from the
  // menu.
  if (work.portal === 'hq') await stores;
  return work.loadAccess();
}

/** Keeps the access record loaded. `onOutcome` gets the error of each load, or an empty text. */
export function useAccessLoad(onOutcome?: (error: string) => void) {
  const fallbackError = '权限加载失败';
  const load = useLoad(loadAccess, [useWorkStore(accessContext)], {
    reloadOnFocus: false,
    fallbackError,
    onLoaded: () => onOutcome?.(''),
    onFailed: (error) => onOutcome?.(errorText(error, fallbackError)),
  });
  const { reload } = load;

  // Choosing the active business again drops the record, but the key of the load stays the same.
  const dropped = useWorkStore((s) => s.access === null);
  useEffect(() => {
    if (dropped) void reload();
  }, [dropped, reload]);
  return load;
}

/** Keeps the stores loaded, which every choice of a business empties. A list that is held costs no request. */
export function useStadiumsLoad() {
  const loadStadiums = useWorkStore((s) => s.loadStadiums);
  return useLoad(loadStadiums, [useWorkStore((s) => s.businessId), useWorkStore((s) => s.scopeLoaded)], {
    reloadOnFocus: false,
  });
}
