import { useEffect } from 'react';
import { createStore, useStore } from 'zustand';

import { errorText } from '@/lib/load/errorText';
import { newestOnly } from '@/lib/load/newestOnly';
import { useLatest } from '@/lib/load/useLatest';
import { usePerKey, type LoadKey } from '@/lib/load/usePerKey';

import { existingPage, type WorkListPage } from './paging';

export interface PageTurns<T> {
  /** The rows of `page`. A failed turn leaves both as they are. */
  items: T[];
  page: number;
  total: number | undefined;
  hasMore: boolean;
  loading: boolean;
  refreshing: boolean;
  turning: boolean;
  error: string;
  /** Answers whether a page has arrived. Does nothing while a load is under way. */
  turnTo(page: number): Promise<boolean>;
  /** Drops the rows and asks for their page again. */
  reload(): Promise<void>;
  /** The same with `refreshing` on, for a pull to refresh. */
  refresh(): Promise<void>;
  /** Asks for the page again behind its rows. A page that is being turned to is new anyway. */
  renew(): Promise<void>;
}

type FetchPage<T> = (page: number) => Promise<WorkListPage<T>>;

function createBook<T>(fetchPage: FetchPage<T>, pageSize: () => number, firstPage: number) {
  const requests = newestOnly();
  const settled = { loading: false, refreshing: false, turning: false };

  const store = createStore<PageTurns<T>>((set, get) => {
    async function load(page: number): Promise<boolean> {
      let arrived: boolean | Promise<boolean> = false;
      await requests.run(
        () => fetchPage(page),
        (reply) => {
          const existing = existingPage(page, reply, pageSize());
          arrived = existing === page || load(existing);
          if (existing === page) {
            set({ ...settled, page, items: reply.items, hasMore: reply.hasMore, total: reply.total });
          }
        },
        (error) => set({ ...settled, error: errorText(error, '加载失败') }),
      );
      return arrived;
    }
    async function restart(refreshing: boolean) {
      set({ items: [], error: '', loading: true, refreshing, turning: false });
      await load(get().page);
    }
    return {
      ...settled,
      items: [],
      page: firstPage,
      total: undefined,
      hasMore: true,
      loading: true,
      error: '',
      async turnTo(page) {
        if (requests.isBusy() || page === get().page) return false;
        set({ turning: true, error: '' });
        return load(page);
      },
      reload: () => restart(false),
      refresh: () => restart(true),
      async renew() {
        if (get().turning) return;
        if (get().error && get().items.length === 0) return restart(false);
        set({ error: '' });
        await load(get().page);
      },
    };
  });
  return { store, requests };
}

type Book<T> = ReturnType<typeof createBook<T>> & { filtered: symbol };

/** A list that shows one page at a time, from 1. New `filters` start at page 1; a new `reloadKey` stays on its page. */
export function usePageTurns<T>(
  fetchPage: FetchPage<T>,
  pageSize: number,
  filters: LoadKey,
  reloadKey: unknown,
): PageTurns<T> {
  const latestFetchPage = useLatest(fetchPage);
  const latestPageSize = useLatest(() => pageSize);
  const filtered = usePerKey(filters, () => Symbol());
  const { store, requests } = usePerKey<Book<T>>([filtered, reloadKey], (previous) => {
    const page = previous?.filtered === filtered ? previous.store.getState().page : 1;
    return { ...createBook(latestFetchPage, latestPageSize, page), filtered };
  });

  useEffect(() => {
    requests.start();
    void store.getState().reload();
    return requests.stop;
  }, [store, requests]);

  return useStore(store);
}
