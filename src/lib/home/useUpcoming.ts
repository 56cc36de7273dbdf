import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { useLoad } from '@/lib/load/useLoad';
import { listUpcomingOrders } from '@/lib/orders/api';
import { useAuthStore } from '@/lib/session/authStore';

import { upcomingItems, type UpcomingRailItem } from './upcoming';

/** A source that fails adds nothing; the other still shows. */
async function loadUpcoming(): Promise<UpcomingRailItem[]> {
  const [orders, plays] = await Promise.all([
    listUpcomingOrders().catch(() => []),
    listUserGroupPlays({ mode: 'mine', page: 1 }).then(
      ({ items }) => items,
      () => [],
    ),
  ]);
  return upcomingItems(orders, plays, new Date());
}

/** What the member has coming up. It belongs to their id, and so goes with their session. */
export function useUpcoming(): UpcomingRailItem[] {
  const userId = useAuthStore((state) => state.user?.userId);
  return useLoad(loadUpcoming, [userId], { enabled: userId !== undefined, reloadOnFocus: true }).data ?? [];
}
