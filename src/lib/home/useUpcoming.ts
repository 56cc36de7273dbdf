import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import { serverDate } from '@/lib/http/serverClock';
import { useLoad } from '@/lib/load/useLoad';
import { listUpcomingOrders } from '@/lib/orders/api';
import type { UpcomingOrder } from '@/lib/orders/types';
import { useAuthStore } from '@/lib/session/authStore';
import { memberStorage } from '@/lib/session/signOut';

import { upcomingItems, type UpcomingRailItem } from './upcoming';

const CACHE_KEY = 'home_upcoming_v1';

interface Records {
  orders: UpcomingOrder[];
  plays: UserGroupPlay[];
}

/** A source that fails adds nothing; the other still shows. */
async function loadUpcoming() {
  const [orders, plays] = await Promise.all([
    listUpcomingOrders().catch(() => []),
    listUserGroupPlays({ mode: 'mine', page: 1 }).then(
      ({ items }) => items,
      () => [],
    ),
  ]);
  return { orders, plays, items: upcomingItems(orders, plays, serverDate()) };
}

/** The records are kept, not the cards: "明天" may be today by now. */
async function readLast(): Promise<UpcomingRailItem[]> {
  const last = (await memberStorage.getJson(CACHE_KEY)) as Records | null;
  return last ? upcomingItems(last.orders, last.plays, serverDate()) : [];
}

/**
 * What the member has coming up. It belongs to their id, and so goes with their session. What there was last stands in
 * until the reply, which would push down the home at each start, and then the second tab that shows it.
 */
export function useUpcoming(): UpcomingRailItem[] {
  const userId = useAuthStore((state) => state.user?.userId);
  const enabled = userId !== undefined;
  const last = useLoad(readLast, [userId], { enabled });
  const current = useLoad(loadUpcoming, [userId], {
    enabled,
    onLoaded: ({ orders, plays }) => void memberStorage.setJson(CACHE_KEY, { orders, plays }),
  });
  return current.data?.items ?? last.data ?? [];
}
