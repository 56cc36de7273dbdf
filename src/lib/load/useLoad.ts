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
  /** What is already at hand for this key (a handoff, a cache): shown at once while the load runs. */
  initial?: () => T | null | undefined;
  /** Called with every reply that is shown, never with a late one. */
  onLoaded?: (data: T) => void;
  /** The same for a failure, on a screen that reports it by an alert. */
  onFailed?: (error: unknown) => void;
  /** The `error` of a failure that has no message. */
  fallbackError?: string;
}

export interface Load<T> {
  /** Always belongs to the current key; a failed reload keeps it. */
  data: T | null;
  /** Nothing to show yet, and a request is under way. */
  loading: boolean;
  refreshing: boolean;
  /** Why the latest request failed; empty when it did not. */
  error: string;
  /** The backend knows of no such record: to ask again cannot help. */
  missing: boolean;
  /** Asks again behind what is shown. */
  reload(): Promise<void>;
  /** Asks again with `refreshing` on, for a pull to refresh. */
  refresh(): Promise<void>;
  /** Whether a request of the current key is under way. */
  isBusy(): boolean;
  /** A reply that is under way is older than this and would undo it: it is asked for anew. */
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
          // The same record anew would only draw the screen again.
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

/** Loads one thing for a screen, again whenever `key` changes and on each return. The newest reply wins. */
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
