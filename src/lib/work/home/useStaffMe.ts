import { useEffect, useRef } from 'react';

import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/** A new `reloadKey` asks again behind the profile that is shown. */
export function useStaffMe(reloadKey = 0) {
  const query = useWorkQuery(workbenchApi.staffMe, [], {
    cacheKey: 'app/work/me:{ data, loading, error, reload, refreshing }',
  });

  const { refresh } = query;
  const loadedFor = useRef(reloadKey);
  useEffect(() => {
    if (loadedFor.current !== reloadKey) void refresh();
    loadedFor.current = reloadKey;
  }, [reloadKey, refresh]);

  return query;
}
