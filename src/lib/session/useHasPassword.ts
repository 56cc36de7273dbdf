import { useLoad, type Load } from '@/lib/load/useLoad';

import { useAuthStore } from './authStore';

/** Whether the signed-in member has a password. No data for a guest. */
export function useHasPassword(): Load<boolean> {
  const userId = useAuthStore((state) => state.user?.userId);
  const fetchHasPassword = useAuthStore((state) => state.fetchHasPassword);
  return useLoad(fetchHasPassword, [userId], { enabled: userId !== undefined });
}
