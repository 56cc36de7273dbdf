/*
 * Loads the level statistics of whoever is signed in, keyed by their user id, with `levelAssessed`
 * as the signal to reload.
 */
import { useLoad } from '@/lib/load/useLoad';
import { useAuthStore } from '@/lib/session/authStore';

import { getMyLevelStats } from './levelApi';
import { levelAssessed } from './levels';

/** Sends no request for a guest. */
export function useMyLevel() {
  const memberId = useAuthStore((state) => state.user?.userId);
  return useLoad(getMyLevelStats, [memberId], { enabled: memberId !== undefined, reloadOn: levelAssessed });
}
