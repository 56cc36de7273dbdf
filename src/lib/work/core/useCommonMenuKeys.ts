import { useEffect, useState } from 'react';

import { storage } from '@/lib/device/storage';
import { newestOnly } from '@/lib/load/newestOnly';
import { useLatest } from '@/lib/load/useLatest';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';
import { selectActiveAccount, useWorkStore, type WorkState } from '@/lib/workSession/workStore';

import type { CommonMenuSelection } from './commonMenu';
import {
  commonMenuStorageKey,
  readCommonKeys,
  saveCommonKeys,
  syncCommonKeys,
  type CommonMenuRemote,
} from './commonMenuSync';

const staffIdOf = (s: WorkState) => selectActiveAccount(s)?.staffId || s.access?.staffId;

const listKeyOf = (s: WorkState, workspace: WorkspaceKey) =>
  commonMenuStorageKey(s.businessId, staffIdOf(s), workspace);

/** A request that waited for its turn must not be sent in the name of a business chosen meanwhile. */
function remoteOf(listKey: string, workspace: WorkspaceKey): CommonMenuRemote {
  const ifStillOurs = async (request: () => Promise<unknown>) => {
    if (listKeyOf(useWorkStore.getState(), workspace) !== listKey) throw new Error('工作身份已切换');
    return request();
  };
  return {
    get: () => ifStillOurs(storeApi.commonMenuRemote.get),
    save: (...list) => ifStillOurs(() => storeApi.commonMenuRemote.save(...list)),
  };
}

const ignore = () => {};

/** The staff member's common functions in a workspace: the device's copy at once, then the account's. */
export function useCommonMenuKeys(workspace: WorkspaceKey) {
  const listKey = useWorkStore((s) => listKeyOf(s, workspace));
  const hasAccount = useWorkStore((s) => !!staffIdOf(s));
  const remote = remoteOf(listKey, workspace);

  const [shown, setShown] = useState<{ listKey: string; keys: CommonMenuSelection } | null>(null);
  const [loads] = useState(newestOnly);
  const show = (keys: CommonMenuSelection) => setShown({ listKey, keys });

  const reload = useLatest(() => {
    const sync = async () => (await syncCommonKeys(storage, remote, listKey, workspace)).keys;
    const showThenSync = (keys: CommonMenuSelection) => {
      show(keys);
      if (hasAccount) void loads.run(sync, show, ignore);
    };
    void loads.run(() => readCommonKeys(storage, listKey), showThenSync, ignore);
  });
  useEffect(() => reload(), [listKey, reload]);

  /** Answers whether the server took the list. The device has it either way. */
  async function save(keys: string[]): Promise<boolean> {
    // Counts as the newest load, so that loads still under way are ignored.
    void loads.run(async () => keys, show, ignore);
    if (hasAccount) return saveCommonKeys(storage, remote, listKey, workspace, keys);
    await storage.setJson(listKey, keys);
    return false;
  }

  const loaded = shown?.listKey === listKey;
  return { keys: loaded ? shown.keys : null, loaded, reload, save };
}
