import { useEffect, useRef } from 'react';

import { useLoad, type Load } from '@/lib/load/useLoad';
import type { LoadKey } from '@/lib/load/usePerKey';

import { cachedResult, cacheWriter } from './queryCache';
import { useStoreKey, useWorkScopeKey } from './useWorkScope';
import { useWorkStore, type WorkState } from './workStore';

export interface WorkQueryOptions {
  enabled?: boolean;
  /** Names the result, so that a recent one is shown at once while it is loaded again. */
  cacheKey?: string;
  /** The `error` of a failure that has no message. */
  fallbackError?: string;
}

/** What the staff member has chosen to look at, but for the store. */
const chosenScope = (s: WorkState) =>
  [s.businessId, s.portal, s.workspace, s.hqStadiumIds, s.hqRegions].join('|');

/**
 * Head office looks at its home region until it chooses, and which stores those are is known only once the stores
 * have loaded. The request is made again then; but nobody has switched, so what is shown stays, and with it a form.
 */
function useReloadWithStores(scopeKey: string, reload: () => Promise<void>) {
  const asked = useRef({ scopeKey, reload });
  useEffect(() => {
    // Another `reload` is another key's, which has just asked.
    if (asked.current.reload === reload && asked.current.scopeKey !== scopeKey) void reload();
    asked.current = { scopeKey, reload };
  }, [scopeKey, reload]);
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
): Load<T> {
  const scopeKey = useWorkScopeKey();
  const key = [cacheKey, useWorkStore(chosenScope), useStoreKey(), ...deps];
  const entry = cacheKey ? jsonOrNull([cacheKey, scopeKey, ...deps]) : null;
  const cacheNewest = useRef<((result: T) => void) | null>(null);

  const load = useLoad(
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
  useReloadWithStores(scopeKey, load.reload);
  return load;
}
