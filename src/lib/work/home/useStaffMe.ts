import { useEffect, useRef } from 'react';

import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { getStaffMe } from './api';

/** A new `reloadKey` asks again behind the profile that is shown. */
export function useStaffMe(reloadKey = 0) {
  const query = useWorkQuery(getStaffMe, [], {
    cacheKey: 'app/work/me:{ data, loading, error, reload, refreshing }',
  });

  const { reload } = query;
  const loadedFor = useRef(reloadKey);
  useEffect(() => {
    if (loadedFor.current !== reloadKey) void reload();
    loadedFor.current = reloadKey;
  }, [reloadKey, reload]);

  return query;
}
