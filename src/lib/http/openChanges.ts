import type { Href } from 'expo-router';

import { storage } from '@/lib/device/storage';
import { DAY_MS } from '@/lib/format/time';
import { inTurn } from '@/lib/load/inTurn';
import { num, records } from '@/lib/read/fields';

import { NotSentAgain } from './refusal';
import { serverNow } from './serverClock';

/** A change that has left, for as long as it is not known what became of it. */
export interface OpenChange {
  /** Who sent what: equal for the same change, sent by the same person. */
  what: string;
  at: number;
  requestKey?: string;
  seenIn?: string;
  seenAt?: Href;
}

const KEY = 'open_changes';

/** Those of this run, also where the device takes no more. */
const inMemory = new Map<string, OpenChange>();
const inStorage = inTurn();

const isOpen = ({ at }: { at?: unknown }) => num(at) > serverNow() - DAY_MS;

// Read anew each time, since the tabs of a browser share it.
const readStored = async () => records(await storage.getJson(KEY)).filter(isOpen) as unknown as OpenChange[];

const store = (what: string, next: OpenChange[]) =>
  inStorage(async () => {
    const others = (await readStored()).filter((change) => change.what !== what);
    await storage.setJson(KEY, [...others, ...next]);
  });

/**
 * Notes a change as open before it leaves, unless an equal one is: then `mayGoOn` decides, and answers what to note in
 * its place. Of two that are sent at the same moment, the second meets the first.
 */
export async function openChange(
  change: OpenChange,
  mayGoOn: (earlier: OpenChange) => Promise<OpenChange>,
): Promise<OpenChange> {
  const { what } = change;
  const stored = (await inStorage(readStored)).find((other) => other.what === what);
  const held = inMemory.get(what);
  const earlier = held && isOpen(held) ? held : stored;
  const next = earlier ? await mayGoOn(earlier) : change;
  // The earlier one was answered while its user was asked: they hear of that, and nothing more leaves.
  if (held && inMemory.get(what) !== held) throw new NotSentAgain();
  inMemory.set(what, next);
  await store(what, [next]);
  return next;
}

/** An answer has come. A later one that took its place stays open. */
export async function closeChange(change: OpenChange): Promise<void> {
  if (inMemory.get(change.what) !== change) return;
  inMemory.delete(change.what);
  await store(change.what, []);
}
