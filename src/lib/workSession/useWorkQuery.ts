import { useEffect, useRef } from 'react';

import { useLoad, type Load } from '@/lib/load/useLoad';
import type { Signals } from '@/lib/load/signal';

import { cachedResult, cacheWriter } from './queryCache';
import { useStoreKey, useWorkScopeKey } from './useWorkScope';
import { useWorkStore, type WorkState } from './workStore';

interface WorkQueryOptions {
  enabled?: boolean;
  /** Shows a recent result at once while the request is made again. `request` must not be written in place. */
  cached?: boolean;
  /** The `error` of a failure that has no message. */
  fallbackError?: string;
  /** Reloads when one of these changes is announced. What is shown stays meanwhile. */
  reloadOn?: Signals;
  /** Reloads in the same way when this value changes. */
  reloadKey?: unknown;
}

/** What the staff member has chosen to look at, except for the store. */
const chosenScope = (s: WorkState) =>
  [s.businessId, s.portal, s.workspace, s.hqStadiumIds, s.hqRegions].join('|');

/** Reloads when `asked` has changed, unless a new load has just begun anyway. */
function useReloadWhenNew(asked: string, reload: () => Promise<void>) {
  const last = useRef({ asked, reload });
  useEffect(() => {
    if (last.current.reload === reload && last.current.asked !== asked) void reload();
    last.current = { asked, reload };
  }, [asked, reload]);
}

const byValue = (arg: unknown) => (typeof arg === 'object' ? JSON.stringify(arg) : arg);

/**
 * Loads `request(...args)` for a staff screen, again whenever the arguments or the business, workspace, store or
 * head-office scope change.
 */
export function useWorkQuery<Args extends unknown[], T>(
  request: (...args: NoInfer<Args>) => Promise<T>,
  args: readonly [...Args],
  { enabled = true, cached = false, fallbackError, reloadOn, reloadKey }: WorkQueryOptions = {},
): Load<T> {
  const scopeKey = useWorkScopeKey();
  const asked = args.map(byValue);
  const key = [cached && request, useWorkStore(chosenScope), useStoreKey(), ...asked];
  const entry = JSON.stringify([scopeKey, ...asked]);
  const cacheNewest = useRef<((result: T) => void) | null>(null);

  const load = useLoad(
    () => {
      cacheNewest.current = cached ? cacheWriter(request, entry) : null;
      return request(...args);
    },
    key,
    {
      enabled,
      fallbackError,
      reloadOn,
      initial: () => (cached ? (cachedResult(request, entry) as T | undefined) : null),
      onLoaded: (result) => cacheNewest.current?.(result),
    },
  );
  // At first, head office sees its home region, whose stores are known only once the stores have loaded. The user has
  // not switched anything then, so the screen reloads but keeps what it shows, such as a form.
  useReloadWhenNew(`${scopeKey} ${String(reloadKey)}`, load.reload);
  return load;
}
