import { ActivityIndicator, StyleSheet, Text } from 'react-native';

import type { PagedItems } from '@/lib/load/usePagedList';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { List, type ListProps } from './List';
import { Placeholder, RetryLine, type FaceTexts } from './LoadFace';

interface PagedListViewProps<T>
  extends Omit<ListProps<T>, 'data' | 'refreshing' | 'onEndReached' | 'ListFooterComponent'>, FaceTexts {
  list: PagedItems<T>;
  /** Shown below the last row of the last page. */
  endText?: string;
}

/** The rows of `usePagedList`, with its faces and its way to the next page. */
export function PagedListView<T>({
  list,
  empty,
  loadingText,
  errorTitle,
  endText,
  ListHeaderComponent,
  ListEmptyComponent,
  ...rows
}: PagedListViewProps<T>) {
  const { items, hasMore, error, moreFailed } = list;
  const hasRows = items.length > 0;

  function footer() {
    if (list.loadingMore) {
      return <ActivityIndicator aria-label="加载中" color={colors.primary} style={styles.footer} />;
    }
    if (moreFailed) return <RetryLine error={error} onRetry={list.loadMore} />;
    return endText && !hasMore && !list.loading ? (
      <Text style={[styles.footer, styles.end]}>{endText}</Text>
    ) : undefined;
  }

  return (
    <List
      onRefresh={list.refresh}
      {...rows}
      data={items}
      refreshing={list.refreshing}
      // After a failed page, only the retry button loads it. The changing footer would request it again and again.
      onEndReached={() => !moreFailed && void list.loadMore()}
      ListHeaderComponent={
        <>
          {ListHeaderComponent}
          {hasRows && !!error && !moreFailed && <RetryLine error={error} onRetry={list.refresh} />}
        </>
      }
      ListEmptyComponent={
        (!list.loading && !error && ListEmptyComponent) || (
          <Placeholder load={list} empty={empty} loadingText={loadingText} errorTitle={errorTitle} />
        )
      }
      ListFooterComponent={hasRows ? footer() : undefined}
    />
  );
}

const styles = StyleSheet.create({
  footer: { paddingVertical: spacing.lg },
  end: { ...textStyles.captionFaint, textAlign: 'center' },
});
