import { storage } from '@/lib/device/storage';
import { updates } from '@/lib/device/updates';
import type { RunningUpdate } from '@/lib/device/updates.types';
import { records, strictFlag, text } from '@/lib/read/fields';

const KEY = 'ota_update_history_v1';
const MAX_ENTRIES = 50;

export interface UpdateHistoryEntry {
  updateId: string;
  createdAt: string | null;
  isEmbedded: boolean;
  runtimeVersion: string | null;
  /** When this device first started with the update. */
  firstSeenAt: string;
}

type CurrentUpdate = RunningUpdate & { firstSeenAt: string | null };

function currentIdentifier(): string | null {
  const { updateId, isEmbedded, runtimeVersion } = updates.running;
  return updateId ?? (isEmbedded ? `embedded:${runtimeVersion ?? 'unknown'}` : null);
}

export const currentUpdate = (firstSeenAt: string | null = null): CurrentUpdate => ({
  ...updates.running,
  firstSeenAt,
});

/** Newest first. */
export async function getUpdateHistory(): Promise<UpdateHistoryEntry[]> {
  return records(await storage.getJson(KEY))
    .map((raw) => ({
      updateId: text(raw.updateId),
      createdAt: text(raw.createdAt) || null,
      isEmbedded: strictFlag(raw.isEmbedded),
      runtimeVersion: text(raw.runtimeVersion) || null,
      firstSeenAt: text(raw.firstSeenAt),
    }))
    .filter((entry) => entry.updateId);
}

export async function getCurrentFirstSeen(): Promise<string | null> {
  const history = await getUpdateHistory();
  return history.find((entry) => entry.updateId === currentIdentifier())?.firstSeenAt ?? null;
}

export async function recordCurrentUpdate(): Promise<void> {
  const updateId = currentIdentifier();
  if (!updateId) return;
  const history = await getUpdateHistory();
  if (history.some((entry) => entry.updateId === updateId)) return;
  const { createdAt, isEmbedded, runtimeVersion } = updates.running;
  const entry = { updateId, createdAt, isEmbedded, runtimeVersion, firstSeenAt: new Date().toISOString() };
  await storage.setJson(KEY, [entry, ...history].slice(0, MAX_ENTRIES));
}
