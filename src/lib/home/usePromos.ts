import { useState } from 'react';

import { useLoad } from '@/lib/load/useLoad';
import { useToday } from '@/lib/load/useNow';
import { useArea } from '@/lib/location/store';
import { listFrequentStadiums } from '@/lib/orders/api';
import { getRatingRank } from '@/lib/rank/api';
import { useAuthStore } from '@/lib/session/authStore';
import { searchAvailableSpaces } from '@/lib/venue/api';

import { promosOf } from './promos';

// The app can stay open for days on a phone, and this morning's free court is no offer tonight.
const RELOADS = { reloadOnForeground: true };

/** The latest answer; null before the first. After a change of place the old answer stays until the new one arrives. */
function useAnswer<T>(request: (place: { cityCode: string; lat: number; lon: number }) => Promise<T>) {
  const { cityCode, lat, lon, hydrated } = useArea();
  const [answer, setAnswer] = useState<T>();
  const { loading } = useLoad(() => request({ cityCode, lat, lon }), [cityCode, lat, lon], {
    ...RELOADS,
    enabled: hydrated,
    onLoaded: setAnswer,
    onFailed: () => setAnswer(undefined),
  });
  return answer ?? (loading || !hydrated ? null : undefined);
}

export function usePromos() {
  const board = useAnswer((place) => getRatingRank({ ...place, limit: 1 }));
  const free = useAnswer((place) => searchAvailableSpaces({ ...place, mode: 'recommend', page: 1 }));
  // Loaded by the member's id, and therefore forgotten with their session.
  const userId = useAuthStore((state) => state.user?.userId);
  const frequent = useLoad(() => listFrequentStadiums(1), [userId], {
    ...RELOADS,
    enabled: userId !== undefined,
  });
  const sources = {
    frequent: frequent.loading ? null : frequent.data?.[0],
    board,
    venues: free && free.items,
  };
  return promosOf(sources, useToday());
}
