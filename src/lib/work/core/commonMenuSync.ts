import type { storage as deviceStorage } from '@/lib/device/storage';
import { inTurn } from '@/lib/load/inTurn';
import { record } from '@/lib/read/fields';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

import type { CommonMenuSelection } from './commonMenu';

type Storage = Pick<typeof deviceStorage, 'getText' | 'setText' | 'remove'>;

export interface CommonMenuRemote {
  get(): Promise<unknown>;
  save(workspace: WorkspaceKey, keys: string[]): Promise<unknown>;
}

export const commonMenuStorageKey = (
  businessId: number | null | undefined,
  staffId: number | null | undefined,
  workspace: WorkspaceKey,
) => `work_common_menu:${businessId ?? 0}:${staffId ?? 0}:${workspace}`;

/** Set while the device holds a list that the server has not taken yet. */
export const commonMenuPendingKey = (listKey: string) => `${listKey}:pending`;

const isKey = (value: unknown): value is string => typeof value === 'string' && value !== '';
const cleanKeys = (value: unknown) => (Array.isArray(value) ? [...new Set(value.filter(isKey))] : null);

export function parseCommonKeys(stored: string | null): CommonMenuSelection {
  try {
    return cleanKeys(JSON.parse(stored ?? ''));
  } catch {
    return null;
  }
}

// Requests go one after the other, so that an older list never overtakes a newer one. Storing on the device has a queue
// of its own: an edit is safe there at once, and waits for no request.
const withServer = inTurn();
const onDevice = inTurn();

export const readCommonKeys = (storage: Storage, listKey: string) =>
  onDevice(async () => parseCommonKeys(await storage.getText(listKey)));

async function push(
  storage: Storage,
  remote: CommonMenuRemote,
  listKey: string,
  workspace: WorkspaceKey,
  keys: string[],
) {
  try {
    await remote.save(workspace, keys);
  } catch {
    return false;
  }
  await onDevice(async () => {
    const held = parseCommonKeys(await storage.getText(listKey));
    // A list that was saved meanwhile still waits for the server.
    if (String(held) === String(keys)) await storage.remove(commonMenuPendingKey(listKey));
  });
  return true;
}

/** The server's list replaces the device's, unless that is an edit which has not reached the server yet. */
export const syncCommonKeys = (
  storage: Storage,
  remote: CommonMenuRemote,
  listKey: string,
  workspace: WorkspaceKey,
) =>
  withServer(async (): Promise<{ keys: CommonMenuSelection; synced: boolean }> => {
    const reply = await remote.get().then(record, () => null);
    if (!reply) return { keys: await readCommonKeys(storage, listKey), synced: false };
    const serverKeys = cleanKeys(record(reply.workspaces)[workspace]);

    // Looked at only now: the user may have saved while the request was under way.
    const unsent = await onDevice(async () => {
      const held = parseCommonKeys(await storage.getText(listKey));
      if (!serverKeys || (held && (await storage.getText(commonMenuPendingKey(listKey))))) return held;
      await storage.setText(listKey, JSON.stringify(serverKeys));
      return null;
    });
    if (!unsent) return { keys: serverKeys, synced: true };
    return { keys: unsent, synced: await push(storage, remote, listKey, workspace, unsent) };
  });

/** Answers whether the server took the list. When it did not, the next synchronisation sends it. */
export async function saveCommonKeys(
  storage: Storage,
  remote: CommonMenuRemote,
  listKey: string,
  workspace: WorkspaceKey,
  keys: string[],
): Promise<boolean> {
  await onDevice(async () => {
    await storage.setText(listKey, JSON.stringify(keys));
    await storage.setText(commonMenuPendingKey(listKey), '1');
  });
  return withServer(() => push(storage, remote, listKey, workspace, keys));
}
