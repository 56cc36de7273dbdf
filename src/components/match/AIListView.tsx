import type { Href } from 'expo-router';
import type { ReactElement } from 'react';

import { PagedListView, type ListProps } from '@/components/ui';
import { readFeedCache, writeFeedCache } from '@/lib/community/feedCache';
import { usePagedList, type ListPage } from '@/lib/load/usePagedList';
import type { ReloadOptions } from '@/lib/load/useReload';
import { useSplitAutoOpen } from '@/lib/navigation/pane';

export type AIListPage<T> = ListPage<T>;

export interface AIListViewProps<T>
  extends
    Pick<ListProps<T>, 'role' | 'numColumns' | 'gap' | 'contentContainerStyle'>,
    Pick<ReloadOptions, 'reloadOn' | 'reloadOnFocus'> {
  fetcher: (page: number) => Promise<AIListPage<T>>;
  renderItem: (item: T) => ReactElement | null;
  keyExtractor: (item: T) => string;
  /** The filters as one text: a change starts again from page 1. Also the scope of the cached page. */
  reloadKey: string;
  /** Set while some filters are not known yet: the list shows its loading face and requests nothing. */
  waiting?: boolean;
  /** Without it nothing is cached. */
  cacheKey?: string;
  header?: ReactElement;
  emptyTitle?: string;
  emptyText?: string;
  /** An item's detail: on a wide window the first one opens beside the list by itself. */
  splitOpen?: (item: T) => Href;
}

/** A filtered list that shows the last visit's first page at once, while the fresh one loads. */
export function AIListView<T>({
  fetcher,
  renderItem,
  keyExtractor,
  reloadKey,
  waiting = false,
  cacheKey,
  header,
  emptyTitle = '暂无结果',
  emptyText = '换个条件再试试',
  splitOpen,
  reloadOn,
  reloadOnFocus,
  ...layout
}: AIListViewProps<T>) {
  const list = usePagedList(fetcher, [reloadKey], {
    keyOf: keyExtractor,
    enabled: !waiting,
    keepPrevious: true,
    reloadOn,
    reloadOnFocus,
    restore: async () => (cacheKey ? readFeedCache<T>(cacheKey, reloadKey) : null),
    onFirstPage(items) {
      if (cacheKey) void writeFeedCache(cacheKey, reloadKey, items);
    },
  });

  const loading = waiting || list.loading;
  const first = list.items[0];
  useSplitAutoOpen(
    first === undefined || !splitOpen ? null : () => splitOpen(first),
    splitOpen !== undefined && !loading,
  );

  return (
    <PagedListView
      {...layout}
      list={{ ...list, loading }}
      renderItem={({ item }) => renderItem(item)}
      keyExtractor={keyExtractor}
      onEndReachedThreshold={0.4}
      ListHeaderComponent={header}
      loadingText="正在为你智能匹配"
      empty={{ title: emptyTitle, text: emptyText }}
    />
  );
}
