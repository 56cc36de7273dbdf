import { useEffect } from 'react';
import { createStore, useStore } from 'zustand';

import { isNotFound } from '@/lib/http/found';

import { errorText } from './errorText';
import { newestOnly } from './newestOnly';
import { sameData } from './sameData';
import { useLatest } from './useLatest';
import { usePerKey, type LoadKey } from './usePerKey';
import { useReload, type ReloadOptions } from './useReload';

interface LoadOptions<T> extends ReloadOptions {
  enabled?: boolean;
  /** Data for this key that is already at hand, as from a handoff or a cache. It is shown while the request runs. */
  initial?: () => T | null | undefined;
  /** Called with every reply that is shown, never with a late one. */
  onLoaded?: (data: T) => void;
  /** Called with every failure that is shown, for a screen that reports it by an alert. */
  onFailed?: (error: unknown) => void;
  /** The `error` of a failure that has no message. */
  fallbackError?: string;
}

export interface Load<T> {
  /** Always belongs to the current key; a failed reload keeps it. */
  data: T | null;
  /** True while the first request runs and there is nothing to show. */
  loading: boolean;
  refreshing: boolean;
  /** Why the latest request failed; empty when it did not. */
  error: string;
  /** True if the backend has no such record, so that a retry cannot help. */
  missing: boolean;
  /** Sends the request again. What is shown stays until the reply. */
  reload(): Promise<void>;
  /** The same with `refreshing` on, for a pull to refresh. */
  refresh(): Promise<void>;
  /** Whether a request of the current key is under way. */
  isBusy(): boolean;
  /** Replaces what is shown. A request that is under way is sent anew, since its reply would undo this. */
  setData(next: T | null | ((shown: T | null) => T | null)): void;
}

interface Source<T> {
  request(): Promise<T>;
  onLoaded(data: T): void;
  onFailed(error: unknown): void;
  fallbackError: string;
}

function createLoader<T>(source: Source<T>, enabled: boolean, initial: T | null) {
  const requests = newestOnly();
  const settled = { loading: false, refreshing: false };

  const store = createStore<Load<T>>((set, get) => {
    async function load(refreshing: boolean) {
      if (!enabled) return;
      if (refreshing) set({ refreshing });
      else if (get().data === null && get().error) set({ loading: true, error: '' });
      await requests.run(
        source.request,
        (data) => {
          // An equal record is not replaced, which saves drawing the screen again.
          const shown = get().data;
          set({ ...settled, data: sameData(shown, data) ? shown : data, error: '', missing: false });
          source.onLoaded(data);
        },
        (error) => {
          set({ ...settled, error: errorText(error, source.fallbackError), missing: isNotFound(error) });
          source.onFailed(error);
        },
      );
    }
    return {
      data: initial,
      loading: enabled && initial === null,
      refreshing: false,
      error: '',
      missing: false,
      reload: () => load(false),
      refresh: () => load(true),
      isBusy: requests.isBusy,
      setData(next) {
        const data = next instanceof Function ? next(get().data) : next;
        set({ data, loading: data === null && requests.isBusy(), error: '' });
        if (requests.isBusy()) void load(false);
      },
    };
  });
  return { store, requests };
}

/**
 * Loads one thing for a screen. It loads again whenever `key` changes and whenever the user returns to the screen, and
 * shows only the reply to the newest request.
 */
export function useLoad<T>(request: () => Promise<T>, key: LoadKey, options: LoadOptions<T> = {}): Load<T> {
  const { enabled = true, initial, fallbackError = '加载失败', reloadOnFocus = true } = options;
  const source: Source<T> = {
    request: useLatest(request),
    onLoaded: useLatest((data: T) => options.onLoaded?.(data)),
    onFailed: useLatest((error: unknown) => options.onFailed?.(error)),
    fallbackError,
  };
  const { store, requests } = usePerKey([enabled, ...key], () =>
    createLoader(source, enabled, (enabled ? initial?.() : null) ?? null),
  );

  useEffect(() => {
    requests.start();
    void store.getState().reload();
    return requests.stop;
  }, [store, requests]);

  useReload(() => store.getState().reload(), {
    ...options,
    reloadOnFocus,
    hasFailed: () => store.getState().error !== '',
  });

  return useStore(store);
}
