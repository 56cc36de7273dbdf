import { useRef } from 'react';

import { useLoad, type Load } from '@/lib/load/useLoad';
import type { LoadKey } from '@/lib/load/usePerKey';

import { cachedResult, cacheWriter } from './queryCache';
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

const queryScope = (s: WorkState) =>
  [s.businessId, s.portal, s.workspace, s.stadiumId, s.hqStadiumIds, s.hqRegions, s.scopeLoaded].join('|');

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
  const key = [cacheKey, useWorkStore(queryScope), ...deps];
  const entry = cacheKey ? jsonOrNull(key) : null;
  const cacheNewest = useRef<((result: T) => void) | null>(null);

  const { data, loading, error, refreshing, setData, refresh, isBusy } = useLoad(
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

  const reloadIfIdle = async () => {
    if (!isBusy()) await refresh();
  };
  return { data, loading, error, refreshing, setData, reload: refresh, reloadIfIdle };
}
