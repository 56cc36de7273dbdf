import { DAY_MS } from '@/lib/format/time';
import { list, num, record, text } from '@/lib/read/fields';
import { memberStorage } from '@/lib/session/signOut';

/**
 * The first page of a list, kept for a day so that its screen can draw before the server answers.
 * It shows what the member likes and follows, so it goes at sign-out.
 */
export interface FeedCacheEntry<T> {
  /** The filters and the place that the items were loaded for. */
  scope: string;
  savedAt: number;
  items: T[];
}

export async function readFeedCacheAny<T>(key: string): Promise<Omit<FeedCacheEntry<T>, 'savedAt'> | null> {
  const entry = record(await memberStorage.getJson(key));
  const items = list(entry.items) as T[];
  const fresh = Date.now() - num(entry.savedAt) <= DAY_MS;
  return fresh && items.length > 0 ? { scope: text(entry.scope), items } : null;
}

export async function readFeedCache<T>(key: string, scope: string): Promise<T[] | null> {
  const entry = await readFeedCacheAny<T>(key);
  return entry?.scope === scope ? entry.items : null;
}

/** An empty list leaves the stored one in place. */
export async function writeFeedCache<T>(key: string, scope: string, items: T[], limit = 20): Promise<void> {
  if (items.length === 0) return;
  const entry: FeedCacheEntry<T> = { scope, savedAt: Date.now(), items: items.slice(0, limit) };
  await memberStorage.setJson(key, entry);
}

/** A position to about a kilometre, so that a few steps do not throw a cached list away. */
export const coordScope = (latitude?: number | null, longitude?: number | null) =>
  latitude && longitude ? `${latitude.toFixed(2)},${longitude.toFixed(2)}` : 'na';
