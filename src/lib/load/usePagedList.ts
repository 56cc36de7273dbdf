import { useEffect } from 'react';
import { createStore, useStore } from 'zustand';

import { isNotFound } from '@/lib/http/found';

import { errorText } from './errorText';
import { newestOnly } from './newestOnly';
import { sameData } from './sameData';
import { useLatest } from './useLatest';
import { usePerKey, type LoadKey } from './usePerKey';
import { useReload, type ReloadOptions } from './useReload';

export interface ListPage<T> {
  items: T[];
  hasMore: boolean;
  total?: number;
}

export interface PagedListOptions<T> extends ReloadOptions {
  /** A record's identity: one that moved on to a later page meanwhile is not shown twice. */
  keyOf: (item: T) => string | number;
  enabled?: boolean;
  /** Leaves the rows of the previous key standing until the first page of the new one has answered. */
  keepPrevious?: boolean;
  /** Rows kept from an earlier visit, shown until the first page arrives. */
  restore?: () => Promise<T[] | null>;
  onFirstPage?: (items: T[]) => void;
}

export interface PagedItems<T> {
  items: T[];
  total: number | undefined;
  hasMore: boolean;
  /** Nothing of this key to show yet, and its first page is under way. */
  loading: boolean;
  refreshing: boolean;
  loadingMore: boolean;
  /** Why the latest request failed; empty when it did not. */
  error: string;
  /** The backend knows of nothing that these could be the items of: to ask again cannot help. */
  missing: boolean;
  /** The request that failed was for a later page, not for the first. */
  moreFailed: boolean;
  loadMore(): Promise<void>;
  /** Asks again for all that is shown, behind it. */
  reload(): Promise<void>;
  /** Starts again from the first page with `refreshing` on, for a pull to refresh. */
  refresh(): Promise<void>;
  /** A first page that is under way is older than this and would undo it: it is asked for anew. */
  setItems(change: (items: T[]) => T[]): void;
}

/** In case a backend promises more without end. */
const MOST_EMPTY_PAGES = 50;

interface Source<T> {
  fetchPage(page: number): Promise<ListPage<T>>;
  keyOf(item: T): string | number;
  restore(): Promise<T[] | null> | undefined;
  onFirstPage(items: T[]): void;
}

function createPager<T>(source: Source<T>, enabled: boolean, previous: T[]) {
  const requests = newestOnly();
  const settled = {
    loading: false,
    refreshing: false,
    loadingMore: false,
    moreFailed: false,
    missing: false,
  };
  let lastPage = 0;

  const store = createStore<PagedItems<T>>((set, get) => {
    function show(first: number, pages: ListPage<T>[]) {
      const shown = get().items;
      const all = [...(first > 1 ? shown : []), ...pages.flatMap(({ items }) => items)];
      const distinct = [...new Map(all.map((item) => [source.keyOf(item), item])).values()];
      const { hasMore, total } = pages.at(-1)!;
      lastPage = first + pages.length - 1;
      set({ ...settled, items: sameData(shown, distinct) ? shown : distinct, hasMore, total, error: '' });
      if (first === 1) source.onFirstPage(distinct);
    }
    async function fetchPages(first: number, last: number) {
      const numbers = Array.from({ length: last - first + 1 }, (_, at) => first + at);
      const pages = await Promise.all(numbers.map((number) => source.fetchPage(number)));
      const known = new Set(first > 1 ? get().items.map(source.keyOf) : []);
      const bringsNothing = () =>
        pages.every(({ items }) => items.every((item) => known.has(source.keyOf(item))));
      // A filter on the device may leave nothing of a page: nobody would scroll on from there.
      while (pages.length < MOST_EMPTY_PAGES && pages.at(-1)!.hasMore && bringsNothing()) {
        pages.push(await source.fetchPage(first + pages.length));
      }
      return pages;
    }
    async function load(first: number, last: number, indicator: Partial<PagedItems<T>>) {
      if (!enabled) return;
      set({ loadingMore: false, ...indicator });
      await requests.run(
        () => fetchPages(first, last),
        (pages) => show(first, pages),
        (error) =>
          set(({ items }) => ({
            ...settled,
            items: lastPage === 0 && items === previous ? [] : items,
            error: errorText(error, '加载失败'),
            missing: isNotFound(error),
            moreFailed: first > 1,
          })),
      );
    }
    // All that is shown, so that the list keeps its length, and the reader their place in it.
    const renew = (indicator: Partial<PagedItems<T>>) => load(1, Math.max(lastPage, 1), indicator);
    return {
      ...settled,
      items: previous,
      total: undefined,
      hasMore: false,
      loading: enabled,
      error: '',
      async loadMore() {
        const next = lastPage + 1;
        if (get().hasMore && !requests.isBusy()) await load(next, next, { loadingMore: true });
      },
      reload: () => renew(get().error && get().items.length === 0 ? { loading: true, error: '' } : {}),
      refresh: () => load(1, 1, { refreshing: true }),
      setItems(change) {
        set(({ items }) => ({ items: change(items) }));
        if (requests.isBusy() && !get().loadingMore) void renew({});
      },
    };
  });

  function open() {
    requests.start();
    void store.getState().reload();
    if (enabled) {
      void source.restore()?.then((items) => {
        if (items?.length && lastPage === 0) store.setState({ items, loading: false });
      });
    }
    return requests.stop;
  }
  return { store, open };
}

/** A list that grows page by page, from 1. It starts anew whenever `key` changes, and is renewed on each return. */
export function usePagedList<T>(
  fetchPage: (page: number) => Promise<ListPage<T>>,
  key: LoadKey,
  options: PagedListOptions<T>,
): PagedItems<T> {
  const { enabled = true, keepPrevious = false, reloadOnFocus = true } = options;
  const source: Source<T> = {
    fetchPage: useLatest(fetchPage),
    keyOf: useLatest(options.keyOf),
    restore: useLatest(() => options.restore?.()),
    onFirstPage: useLatest((items: T[]) => options.onFirstPage?.(items)),
  };
  const { store, open } = usePerKey<ReturnType<typeof createPager<T>>>([enabled, ...key], (previous) =>
    createPager(source, enabled, enabled && keepPrevious && previous ? previous.store.getState().items : []),
  );

  useEffect(() => open(), [open]);

  useReload(() => store.getState().reload(), { ...options, reloadOnFocus });

  return useStore(store);
}
