import { onLeaveBusiness } from './leaveBusiness';

const CAPACITY = 200;
const FRESH_MS = 300_000;

interface Entry {
  request: unknown;
  args: string;
  result: unknown;
  storedAt: number;
}

let entries: Entry[] = [];
let generation = 0;

const others = (request: unknown, args: string) =>
  entries.filter((entry) => entry.request !== request || entry.args !== args);

export function cachedResult(request: unknown, args: string): unknown {
  const entry = entries.find((one) => one.request === request && one.args === args);
  return entry && Date.now() - entry.storedAt < FRESH_MS ? entry.result : undefined;
}

/** Call it when a load starts. A result that arrives after the cache was cleared is dropped: its session has ended. */
export function cacheWriter(request: unknown, args: string): (result: unknown) => void {
  const startedIn = generation;
  return (result) => {
    if (startedIn !== generation) return;
    entries = [...others(request, args), { request, args, result, storedAt: Date.now() }].slice(-CAPACITY);
  };
}

export function clearWorkQueryCache(): void {
  generation += 1;
  entries = [];
}

onLeaveBusiness(clearWorkQueryCache);
