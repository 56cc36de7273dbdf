import { useEffect, useState } from 'react';

import { usePagedList } from '@/lib/load/usePagedList';
import { useLocationStore } from '@/lib/location/store';
import { takeHandoff } from '@/lib/navigation/handoff';

import { getClubDetail } from './api';
import type { Club } from './types';

/**
 * A club and its stadiums, the nearest first. Until the first page has loaded, the club is what the list handed over.
 */
export function useClubDetail(clubId: number) {
  const [loaded, setLoaded] = useState<Club | null>(null);

  async function fetchPage(page: number) {
    const { lat, lon } = useLocationStore.getState();
    const { club, stadiums, hasMore } = await getClubDetail(clubId, page, lat, lon);
    if (club) setLoaded(club);
    return { items: stadiums, hasMore };
  }
  const stadiums = usePagedList(fetchPage, [clubId], { keyOf: (stadium) => stadium.stadiumId });

  // The position is not part of the key, since it only sorts the rows: they stay if a reload for a new position fails.
  const { reload } = stadiums;
  useEffect(
    () =>
      useLocationStore.subscribe((now, before) => {
        if (now.lat !== before.lat || now.lon !== before.lon) void reload();
      }),
    [reload],
  );

  const club: Partial<Club> | undefined =
    loaded?.id === clubId ? loaded : takeHandoff<Club>(`club:${clubId}`);
  return { club, stadiums };
}
