import { useEffect, useRef } from 'react';

import { useLoad, type Load } from '@/lib/load/useLoad';
import type { LoadKey } from '@/lib/load/usePerKey';

import { cachedResult, cacheWriter } from './queryCache';
import { useStoreKey } from './useWorkScope';
import { useWorkStore, type WorkState } from './workStore';

export interface WorkQueryOptions {
  enabled?: boolean;
  /** Names the result, so that a recent one is shown at once while it is loaded again. */
  cacheKey?: string;
  /** The `error` of a failure that has no message. */
  fallbackError?: string;
}

export interface WorkQueryResult<T> extends Pick<
  Load<T>,
  'data' | 'loading' | 'error' | 'refreshing' | 'setData'
> {
  /** Asks again with `refreshing` on; what is shown stays. */
  reload(): Promise<void>;
  reloadIfIdle(): Promise<void>;
}

const chosenScope = (s: WorkState) =>
  [s.businessId, s.portal, s.workspace, s.hqStadiumIds, s.hqRegions].join('|');

const knownStores = (s: WorkState) => [s.stadiumId, s.scopeLoaded].join('|');

/**
 * The stores are loaded by whatever first needs them, such as a picker in a form. A request may read them, so it is
 * made again; but nobody has switched, so what is shown stays, and with it the form.
 */
function useReloadWithStores(stores: string, reload: () => Promise<void>) {
  const asked = useRef({ stores, reload });
  useEffect(() => {
    // Another `reload` is another key's, which has just asked.
    if (asked.current.reload === reload && asked.current.stores !== stores) void reload();
    asked.current = { stores, reload };
  }, [stores, reload]);
}

function jsonOrNull(key: LoadKey): string | null {
  try {
    return JSON.stringify(key);
  } catch {
    return null;
  }
}

/** Loads for a staff screen, again whenever `deps` or the business, workspace, store or head-office scope change. */
export function useWorkQuery<T>(
  request: () => Promise<T>,
  deps: LoadKey = [],
  { enabled = true, cacheKey, fallbackError }: WorkQueryOptions = {},
): WorkQueryResult<T> {
  const scope = useWorkStore(chosenScope);
  const stores = useWorkStore(knownStores);
  const key = [cacheKey, scope, useStoreKey(), ...deps];
  const entry = cacheKey ? jsonOrNull([cacheKey, scope, stores, ...deps]) : null;
  const cacheNewest = useRef<((result: T) => void) | null>(null);

  const { data, loading, error, refreshing, setData, reload, refresh, isBusy } = useLoad(
    () => {
      cacheNewest.current = entry ? cacheWriter(entry) : null;
      return request();
    },
    key,
    {
      enabled,
      fallbackError,
      initial: () => (entry ? (cachedResult(entry) as T | undefined) : null),
      onLoaded: (result) => cacheNewest.current?.(result),
    },
  );
  useReloadWithStores(stores, reload);

  const reloadIfIdle = async () => {
    if (!isBusy()) await refresh();
  };
  return { data, loading, error, refreshing, setData, reload: refresh, reloadIfIdle };
}
