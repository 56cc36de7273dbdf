import type { Href } from 'expo-router';

import { storage } from '@/lib/device/storage';
import { DAY_MS } from '@/lib/format/time';
import { inTurn } from '@/lib/load/inTurn';
import { num, records } from '@/lib/read/fields';

import { NotSentAgain } from './refusal';
import { serverNow } from './serverClock';

/** A change that was sent, and of which its user does not know yet whether it was made. */
export interface OpenChange {
  /** A mark of who sent what. It is equal for an equal change of the same person. */
  what: number;
  /** A mark of the whole body. */
  whole: number;
  at: number;
  requestKey?: string;
  seenIn?: string;
  seenAt?: Href;
}

const KEY = 'open_changes';

/** The changes of this run, which also count if the device is full. */
const inMemory = new Map<number, OpenChange>();
const inStorage = inTurn();

const isOpen = ({ at }: { at?: unknown }) => num(at) > serverNow() - DAY_MS;

// It is read anew each time, since the tabs of a browser share it.
const readStored = async () => records(await storage.getJson(KEY)).filter(isOpen) as unknown as OpenChange[];

const store = (what: number, next: OpenChange[]) =>
  inStorage(async () => {
    const others = (await readStored()).filter((change) => change.what !== what);
    await storage.setJson(KEY, [...others, ...next]);
  });

/**
 * Notes a change as open before it is sent. If an equal one is open already, `mayGoOn` decides, and answers what to
 * note in its place.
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
  // The earlier one was answered while the user was asked. They are told of that answer, and nothing more is sent.
  if (held && inMemory.get(what) !== held) throw new NotSentAgain();
  inMemory.set(what, next);
  await store(what, [next]);
  return next;
}

/** Ends a change that was answered. A later one that has taken its place stays open. */
export async function closeChange(change: OpenChange): Promise<void> {
  if (inMemory.get(change.what) !== change) return;
  inMemory.delete(change.what);
  await store(change.what, []);
}
