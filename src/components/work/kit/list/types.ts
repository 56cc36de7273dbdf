import type { Href } from 'expo-router';
import type { ReactNode } from 'react';

import type { IconName } from '@/components/ui';
import type { LoadKey } from '@/lib/load/usePerKey';
import type { ReloadOptions } from '@/lib/load/useReload';
import type { WorkListPage } from '@/lib/work/kit/paging';

export interface WorkListProps<T> extends Pick<ReloadOptions, 'reloadOn' | 'reloadOnFocus'> {
  /** Loads one page, counted from 1. A new fetcher alone reloads nothing. */
  fetcher: (page: number) => Promise<WorkListPage<T>>;
  renderItem: (item: T) => ReactNode;
  keyExtractor: (item: T) => string;
  /**
   * The values that the fetcher's request depends on. When they change the list starts anew, as it does for another
   * business or store.
   */
  filters?: LoadKey;
  /** A new value drops the rows and reloads. A paged list stays on its page. */
  reloadKey?: unknown;
  /**
   * Scrolls with the rows, and stands above the loading, empty and failed faces too. As a function it gets the list's
   * total, "—" while that is not known.
   */
  header?: ReactNode | ((total: string) => ReactNode);
  emptyTitle?: string;
  emptyText?: string;
  emptyIcon?: IconName;
  contentPadding?: number;
  /** Must be the size that the fetcher asks for. */
  pageSize?: number;
  /** Adds a box to jump to a page, and pins the pager under a full page. */
  pageJump?: boolean;
  /** The detail of a row; the first row's opens beside the list on a wide window. */
  splitOpen?: (item: T) => Href;
}
