// All that the member has coming up, from four sources that fail on their own.

import { localDay } from '@/lib/format/time';
import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { serverDate } from '@/lib/http/serverClock';
import { useLoad } from '@/lib/load/useLoad';
import { useReload } from '@/lib/load/useReload';
import { listUpcomingOrders } from '@/lib/orders/api';
import { currentUserId, useAuthStore } from '@/lib/session/authStore';
import { onSignOut } from '@/lib/session/signOut';
import { getMyEntries, getMyOrganized } from '@/lib/tournament/api';

import {
  BOOKING_KINDS,
  byStart,
  countByKind,
  entryBooking,
  orderBooking,
  organizedBooking,
  playBooking,
  type BookingKind,
  type MyBooking,
} from './myBookingEntries';

/** A list for each source; null for one that failed. */
type Parts = Record<'orders' | 'plays' | 'entries' | 'organized', MyBooking[] | null>;

const NOTHING: Parts = { orders: [], plays: [], entries: [], organized: [] };

const SOURCES_OF: Record<BookingKind, readonly (keyof Parts)[]> = {
  course: ['orders'],
  space: ['orders'],
  play: ['orders', 'plays'],
  tournament: ['entries', 'organized'],
};

let cache: { userId: number; parts: Parts } | null = null;
let refreshCount = 0;

onSignOut(() => (cache = null));

const cachedParts = () => (cache && cache.userId === currentUserId() ? cache.parts : null);

const listed = <T>(request: Promise<T[]>, toBooking: (record: T) => MyBooking | null) =>
  request.then((records) => records.flatMap((record) => toBooking(record) ?? []));

async function loadParts(fallback: Parts | null): Promise<Parts> {
  const today = localDay(serverDate());
  const ownPlays = listUserGroupPlays({ mode: 'mine', page: 1 }).then((page) => page.items);
  const or = (source: keyof Parts) => () => fallback?.[source] ?? null;
  const [orders, plays, entries, organized] = await Promise.all([
    listed(listUpcomingOrders(null, true), (order) => orderBooking(order, 'upcoming')).catch(or('orders')),
    listed(ownPlays, playBooking).catch(or('plays')),
    listed(getMyEntries(), (entry) => entryBooking(entry, today)).catch(or('entries')),
    listed(getMyOrganized(), (tournament) => organizedBooking(tournament, today)).catch(or('organized')),
  ]);
  return { orders, plays, entries, organized };
}

const merged = (parts: Parts) => byStart(Object.values(parts).flatMap((part) => part ?? []));

/** The last complete list of the member who is signed in, if there is one. */
export function cachedMyBookings(): MyBooking[] | null {
  const parts = cachedParts();
  return parts && merged(parts);
}

/** A source that fails contributes what the cache holds of it. */
async function refreshParts(): Promise<Parts> {
  const userId = currentUserId();
  if (userId === undefined) {
    cache = null;
    return NOTHING;
  }
  const refresh = ++refreshCount;
  const parts = await loadParts(cachedParts());
  const isComplete = Object.values(parts).every((part) => part !== null);
  if (isComplete && refresh === refreshCount && userId === currentUserId()) cache = { userId, parts };
  return parts;
}

export const refreshMyBookings = () => refreshParts().then(merged);

/** Neither reads nor writes the cache. */
export async function loadMyBookings(): Promise<MyBooking[]> {
  return currentUserId() === undefined ? [] : merged(await loadParts(null));
}

/** The orders for courts, lessons and the stores' group plays between two days, in the backend's order. */
export async function loadMyBookingHistory(start: string, end: string): Promise<MyBooking[]> {
  if (currentUserId() === undefined) return [];
  return listed(listUpcomingOrders({ start, end }, true), (order) => orderBooking(order, 'history'));
}

/** Shows the cached list at once, and refreshes it whenever the screen is shown. */
export function useMyBookings() {
  const userId = useAuthStore((state) => state.user?.userId);
  const load = useLoad(refreshParts, [userId], { initial: cachedParts, reloadOnFocus: false });
  function refreshShown() {
    // Another screen may have learnt more while this one was out of sight.
    const cached = cachedParts();
    if (cached) load.setData(cached);
    void load.reload();
  }
  useReload(refreshShown, { reloadOnFocus: true });

  const { data, loading, reload, refreshing, refresh } = load;
  const parts = data ?? NOTHING;
  const items = merged(parts);
  // Something of these kinds failed to load, so the list may lack some.
  const failedKinds = BOOKING_KINDS.filter((kind) => SOURCES_OF[kind].some((source) => !parts[source]));
  return { items, counts: countByKind(items), failedKinds, loading, reload, refreshing, refresh };
}
