import { useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useReload } from '@/lib/load/useReload';
import { useStateOf } from '@/lib/load/useStateOf';
import { useAccessLoad } from '@/lib/work/core/useSessionLoads';
import * as storeApi from '@/lib/work/facades/storeApi';
import { useWorkStore } from '@/lib/workSession/workStore';

/** What the home keeps fresh: the staff accounts, the access record, the stores and the inbox's unread count. */
export function useWorkHome() {
  const exchange = useWorkStore((s) => s.exchange);
  const loadAccess = useWorkStore((s) => s.loadAccess);
  const loadStadiums = useWorkStore((s) => s.loadStadiums);
  const businessId = useWorkStore((s) => s.businessId);
  const workspace = useWorkStore((s) => s.workspace);
  const rightsKnown = useWorkStore((s) => s.access !== null);
  // Another screen may get the rights that this one could not load.
  const [error, setError] = useStateOf(rightsKnown, '');
  const [reloadKey, setReloadKey] = useState(0);

  useReload(exchange, { reloadOnFocus: true });
  useAccessLoad(setError);
  const inbox = useLoad(storeApi.unreadCount, [businessId, workspace], { reloadOnForeground: true });
  // Staff leave the home open all day, so its figures are loaded again whenever the app returns to the foreground.
  useReload(() => setReloadKey((key) => key + 1), { reloadOnForeground: true });

  const pull = useAction();
  const refresh = () =>
    pull.run({
      async request() {
        await exchange();
        // Only some homes need the stores, and those say so themselves when they are missing.
        const stores = loadStadiums().catch(() => {});
        await Promise.all([loadAccess(), stores, storeApi.unreadCount().then(inbox.setData)]);
      },
      onDone() {
        setError('');
        setReloadKey((key) => key + 1);
      },
      onError: (failure) => setError(errorText(failure, '刷新失败')),
    });

  return { error, reloadKey, unread: inbox.data?.unread ?? 0, refreshing: pull.busy, refresh };
}
