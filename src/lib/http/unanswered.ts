import type { Href } from 'expo-router';

import { storage } from '@/lib/device/storage';
import { DAY_MS } from '@/lib/format/time';
import { inTurn } from '@/lib/load/inTurn';
import { num, records } from '@/lib/read/fields';

import { serverNow } from './serverClock';

/** A change that was sent, for as long as it is not known what became of it. */
export interface SentChange {
  /** Who sent what, as a mark from which neither can be read. */
  what: string;
  at: number;
  requestKey?: string;
  /** It was turned away. Nothing is open, but the same sent again soon is the same request. */
  refused?: boolean;
  /** The same may be sent again without a question. */
  mayRepeat?: boolean;
  seenIn?: string;
  seenAt?: Href;
  /** What its look-up needs to know of the time before it. */
  before?: unknown;
}

const KEY = 'unanswered_changes';
const KEPT_MS = 7 * DAY_MS;

const inStorage = inTurn();

// Read anew each time, since the tabs of a browser share it.
async function readAll(): Promise<SentChange[]> {
  const saved = records(await storage.getJson(KEY));
  return saved.filter(({ at }) => num(at) > serverNow() - KEPT_MS) as never[];
}

const replace = (what: string, next: SentChange[]) =>
  inStorage(async () => {
    const others = (await readAll()).filter((sent) => sent.what !== what);
    await storage.setJson(KEY, [...others, ...next]);
  });

export const recallSent = async (what: string) =>
  (await inStorage(readAll)).find((sent) => sent.what === what);
export const rememberSent = (sent: SentChange) => replace(sent.what, [sent]);
export const forgetSent = (what: string) => replace(what, []);

/** They go with the member's session. */
export const forgetAllSent = () => inStorage(() => storage.remove(KEY));

const isFile = (value: unknown) =>
  typeof value === 'string' && /^(https?|data|blob|file|content):/.test(value);

/**
 * The words of a body and its size. A file is left out: picked or uploaded anew it has another address, and a
 * picture in the body itself is millions of signs.
 */
export function outlineOf(body: unknown): { words: string; bytes: number } {
  let bytes = 0;
  const words =
    JSON.stringify(body, (_, value) => {
      if (!isFile(value)) return value;
      bytes += value.length;
      return 'file';
    }) ?? '';
  return { words, bytes: bytes + words.length };
}

/** 64 bits of a text, in two sums that run apart. */
export function markOf(text: string): string {
  let [one, two] = [0xdeadbeef, 0x41c6ce57];
  for (let at = 0; at < text.length; at += 1) {
    const unit = text.charCodeAt(at);
    one = Math.imul(one ^ unit, 2654435761);
    two = Math.imul(two ^ unit, 1597334677);
  }
  return `${(one >>> 0).toString(36)}-${(two >>> 0).toString(36)}`;
}
