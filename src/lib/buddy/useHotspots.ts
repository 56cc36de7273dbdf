/*
 * Loads the stadiums near a position, again whenever the position or sport changes.
 */
import { useLoad } from '@/lib/load/useLoad';
import { getBuddyHotspots } from '@/lib/rank/api';

/** Sends no request without a position. */
export function useHotspots(lat: number, lon: number, sportTypeId?: number) {
  // A coordinate of 0 stands for "no position yet".
  const located = lat !== 0 && lon !== 0;
  const load = useLoad(() => getBuddyHotspots({ lat, lon, sportTypeId }), [lat, lon, sportTypeId], {
    enabled: located,
  });
  return { located, load };
}
