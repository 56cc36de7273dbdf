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
  /** The id of a record. One that has moved to a later page meanwhile is shown once. */
  keyOf: (item: T) => string | number;
  enabled?: boolean;
  /** Keeps the rows of the previous key until the first page of the new one has arrived. */
  keepPrevious?: boolean;
  /** Rows kept from an earlier visit, shown until the first page arrives. */
  restore?: () => Promise<T[] | null>;
  onFirstPage?: (items: T[]) => void;
}

export interface PagedItems<T> {
  items: T[];
  total: number | undefined;
  hasMore: boolean;
  /** True while the first page of this key is under way and there is nothing to show. */
  loading: boolean;
  refreshing: boolean;
  loadingMore: boolean;
  /** Why the latest request failed; empty when it did not. */
  error: string;
  /** True if the backend has no record to which these items could belong, so that a retry cannot help. */
  missing: boolean;
  /** True if the request that failed was for a later page than the first. */
  moreFailed: boolean;
  loadMore(): Promise<void>;
  /** Loads all pages that are shown again. They stay until the reply. */
  reload(): Promise<void>;
  /** Loads the first page alone, with `refreshing` on, for a pull to refresh. */
  refresh(): Promise<void>;
  /** Changes the rows. A first page that is under way is requested anew, since it would undo this. */
  setItems(change: (items: T[]) => T[]): void;
}

/** After so many pages in a row without a new item the list ends, even if the backend says that there is more. */
const MOST_EMPTY_PAGES = 50;

/** A reload of a long list requests so many pages at once. */
const PAGES_AT_ONCE = 4;

interface Source<T> {
  fetchPage(page: number): Promise<ListPage<T>>;
  keyOf(item: T): string | number;
  restore(): Promise<T[] | null> | undefined;
  onFirstPage(items: T[]): void;
}

/** The list without a screen, for one that several screens share. It requests nothing before `start`. */
export function createPager<T>(source: Source<T>, enabled = true, previous: T[] = []) {
  const requests = newestOnly();
  const settled = {
    loading: false,
    refreshing: false,
    loadingMore: false,
    moreFailed: false,
    missing: false,
  };
  let lastPage = 0;
  /**
   * The first page of the latest request. It is 1 for a reload, which may have replaced the request for a next page.
   */
  let firstAsked = 1;

  const store = createStore<PagedItems<T>>((set, get) => {
    function show(first: number, pages: ListPage<T>[]) {
      const shown = get().items;
      const all = [...(first > 1 ? shown : []), ...pages.flatMap(({ items }) => items)];
      const distinct = [...new Map(all.map((item) => [source.keyOf(item), item])).values()];
      const { hasMore, total } = pages.at(-1)!;
      const wantsMore = first === 1 && get().loadingMore;
      lastPage = first + pages.length - 1;
      set({ ...settled, items: sameData(shown, distinct) ? shown : distinct, hasMore, total, error: '' });
      if (first === 1) source.onFirstPage(distinct);
      if (wantsMore) void get().loadMore();
    }
    async function fetchPages(first: number, last: number) {
      const pages: ListPage<T>[] = [];
      while (first + pages.length <= last) {
        const next = first + pages.length;
        const length = Math.min(PAGES_AT_ONCE, last - next + 1);
        pages.push(...(await Promise.all(Array.from({ length }, (_, at) => source.fetchPage(next + at)))));
      }
      const known = new Set(first > 1 ? get().items.map(source.keyOf) : []);
      const bringsNothing = () =>
        pages.every(({ items }) => items.every((item) => known.has(source.keyOf(item))));
      // A filter on the device may leave no row of a page. The next one is loaded here, since nobody can scroll to it.
      while (pages.at(-1)!.hasMore && bringsNothing()) {
        const page = await source.fetchPage(first + pages.length);
        pages.push(pages.length < MOST_EMPTY_PAGES ? page : { ...page, hasMore: false });
      }
      return pages;
    }
    async function load(first: number, last: number, indicator: Partial<PagedItems<T>>) {
      if (!enabled) return;
      firstAsked = first;
      set(indicator);
      await requests.run(
        () => fetchPages(first, last),
        (pages) => show(first, pages),
        (error) =>
          set(({ items, loadingMore }) => ({
            ...settled,
            items: lastPage === 0 && items === previous ? [] : items,
            error: errorText(error, '加载失败'),
            missing: isNotFound(error),
            moreFailed: first > 1 || loadingMore,
          })),
      );
    }
    // A reload covers all pages that are shown, so that the reader keeps their place in the list.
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
        if (!get().hasMore || get().refreshing) return;
        if (!requests.isBusy()) await load(next, next, { loadingMore: true });
        // `show` loads it when the reload that is under way has ended.
        else set({ loadingMore: true });
      },
      reload: () => renew(get().error && get().items.length === 0 ? { loading: true, error: '' } : {}),
      refresh: () => load(1, 1, { refreshing: true, loadingMore: false }),
      setItems(change) {
        set(({ items }) => ({ items: change(items) }));
        if (requests.isBusy() && firstAsked === 1) void renew({});
      },
    };
  });

  function start() {
    requests.start();
    const loaded = store.getState().reload();
    if (enabled) {
      void source.restore()?.then((items) => {
        if (items?.length && lastPage === 0) store.setState({ items, loading: false, hasMore: true });
      });
    }
    return loaded;
  }
  return { store, start, stop: requests.stop };
}

/**
 * Loads a list page by page, from 1. It starts anew whenever `key` changes, and reloads whenever the user returns to
 * the screen.
 */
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
  const { store, start, stop } = usePerKey<ReturnType<typeof createPager<T>>>([enabled, ...key], (previous) =>
    createPager(source, enabled, enabled && keepPrevious && previous ? previous.store.getState().items : []),
  );

  useEffect(() => {
    void start();
    return stop;
  }, [start, stop]);

  useReload(() => store.getState().reload(), {
    ...options,
    reloadOnFocus,
    hasFailed: () => store.getState().error !== '',
  });

  return useStore(store);
}
