import { http } from '@/lib/http/client';

export const StadiumEvent = { Impression: 1, Click: 2, Favorite: 3, Order: 4, Review: 5 } as const;
export type StadiumEvent = (typeof StadiumEvent)[keyof typeof StadiumEvent];

interface StadiumTrackEvent {
  stadium_id: number;
  event_type: StadiumEvent;
}

const BATCH_MS = 2000;

const queue: StadiumTrackEvent[] = [];
const sentKeys = new Set<string>();

function flush() {
  http.ask('/v1/platform/track/stadium', { events: queue.splice(0) }).catch(() => {});
}

/** Reports each kind of event only once for each venue while the app runs, in batches. Never fails. */
export function trackStadium(stadiumId: number, event: StadiumEvent): void {
  const key = `${stadiumId}-${event}`;
  if (!stadiumId || !event || sentKeys.has(key)) return;
  sentKeys.add(key);
  if (queue.length === 0) setTimeout(flush, BATCH_MS);
  queue.push({ stadium_id: stadiumId, event_type: event });
}

export function trackImpressions(stadiumIds: readonly number[]): void {
  for (const id of stadiumIds) trackStadium(id, StadiumEvent.Impression);
}
