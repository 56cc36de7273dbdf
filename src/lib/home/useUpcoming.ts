import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';
import { listUpcomingOrders } from '@/lib/orders/api';
import type { UpcomingOrder } from '@/lib/orders/types';
import { list, record } from '@/lib/read/fields';
import { useAuthStore } from '@/lib/session/authStore';
import { memberStorage } from '@/lib/session/signOut';

import { upcomingItems, type UpcomingRailItem } from './upcoming';

const CACHE_KEY = 'home_upcoming_v1';

interface Records {
  orders: UpcomingOrder[];
  plays: UserGroupPlay[];
}

async function readLast(): Promise<Records> {
  const { orders, plays } = record(await memberStorage.getJson(CACHE_KEY));
  return { orders: list(orders) as UpcomingOrder[], plays: list(plays) as UserGroupPlay[] };
}

/** A source that fails answers what was kept of it. */
async function loadUpcoming(): Promise<Records> {
  const [orders, plays] = await Promise.all([
    listUpcomingOrders().catch(async () => (await readLast()).orders),
    listUserGroupPlays({ mode: 'mine', page: 1 }).then(
      ({ items }) => items,
      async () => (await readLast()).plays,
    ),
  ]);
  return { orders, plays };
}

/**
 * The member's coming bookings and plays. The last list is shown until the reply, which would otherwise push down each
 * tab that shows it. All of it is loaded by the member's id, and is therefore forgotten with their session.
 */
export function useUpcoming(): UpcomingRailItem[] {
  const userId = useAuthStore((state) => state.user?.userId);
  const enabled = userId !== undefined;
  const last = useLoad(readLast, [userId], { enabled });
  const current = useLoad(loadUpcoming, [userId], {
    enabled,
    reloadOnForeground: true,
    onLoaded: (records) => void memberStorage.setJson(CACHE_KEY, records),
  });
  const records = current.data ?? last.data;
  // A phone keeps the app for days: "明天" may be today by now.
  const now = useNow();
  return records ? upcomingItems(records.orders, records.plays, new Date(now)) : [];
}
