import { onLeaveBusiness } from './leaveBusiness';

const CAPACITY = 200;
const FRESH_MS = 300_000;

const entries = new Map<string, { result: unknown; storedAt: number }>();
let generation = 0;

export function cachedResult(key: string): unknown {
  const entry = entries.get(key);
  return entry && Date.now() - entry.storedAt < FRESH_MS ? entry.result : undefined;
}

/** Taken when a load starts. What it is given after the cache was emptied belongs to an ended session. */
export function cacheWriter(key: string): (result: unknown) => void {
  const startedIn = generation;
  return (result) => {
    if (startedIn !== generation) return;
    entries.set(key, { result, storedAt: Date.now() });
    const [oldest = key] = entries.keys();
    if (entries.size > CAPACITY) entries.delete(oldest);
  };
}

export function clearWorkQueryCache(): void {
  generation += 1;
  entries.clear();
}

onLeaveBusiness(clearWorkQueryCache);
