import { useEffect, useState } from 'react';

import { usePagedList } from '@/lib/load/usePagedList';
import { useLocationStore } from '@/lib/location/store';
import { takeHandoff } from '@/lib/navigation/handoff';

import { getClubDetail } from './api';
import type { Club } from './types';

/** A club and its stadiums, the nearest first. Until a page brings the club, it is what was handed over. */
export function useClubDetail(clubId: number) {
  const [loaded, setLoaded] = useState<Club | null>(null);

  async function fetchPage(page: number) {
    const { lat, lon } = useLocationStore.getState();
    const { club, stadiums, hasMore } = await getClubDetail(clubId, page, lat, lon);
    if (club) setLoaded(club);
    return { items: stadiums, hasMore };
  }
  const stadiums = usePagedList(fetchPage, [clubId], { keyOf: (stadium) => stadium.stadiumId });

  // The position only orders the rows, so it is no part of the key: they outlast a reload that fails.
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
