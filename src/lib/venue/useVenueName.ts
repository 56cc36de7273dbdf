import { useLoad } from '@/lib/load/useLoad';
import { takeHandoff } from '@/lib/navigation/handoff';

import { getStadiumDetail } from './api';
import type { Venue } from './types';

/** Empty until it is known. */
export function useVenueName(stadiumId: number): string {
  const { data } = useLoad(async () => (await getStadiumDetail(stadiumId)).name, [stadiumId], {
    enabled: stadiumId !== 0,
    initial: () => takeHandoff<Venue>(`venue:${stadiumId}`)?.name,
    reloadOnFocus: false,
  });
  return data ?? '';
}
