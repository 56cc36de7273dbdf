import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { useLoad } from '@/lib/load/useLoad';
import { listUpcomingOrders } from '@/lib/orders/api';
import { useAuthStore } from '@/lib/session/authStore';
import { onSignOut } from '@/lib/session/signOut';

import { upcomingItems, type UpcomingRailItem } from './upcoming';

/** Shown on two tabs: the second has it at once, and does not push its content down when the reply arrives. */
let latest: UpcomingRailItem[] | null = null;
onSignOut(() => {
  latest = null;
});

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
  const { data } = useLoad(loadUpcoming, [userId], {
    enabled: userId !== undefined,
    initial: () => latest,
    onLoaded: (items) => (latest = items),
    reloadOnFocus: true,
  });
  return data ?? [];
}
