/*
 * Grows a list page by page as it is scrolled. `usePull` turns the filters and `reloadKey` into
 * one `start` value, `usePagedList` loads by it, and `ListBody` draws the result.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import { usePagedList } from '@/lib/load/usePagedList';

import { ListBody } from './ListBody';
import type { WorkListProps } from './types';
import { usePull } from './usePull';

export function EndlessList<T>(list: WorkListProps<T>) {
  const { fetcher, keyExtractor, filters = [], reloadKey, reloadOn, reloadOnFocus } = list;
  const { start, pulled, refresh } = usePull([reloadKey, ...filters]);
  const rows = usePagedList(fetcher, [start], { keyOf: keyExtractor, reloadOn, reloadOnFocus });

  // `refreshing` needs `pulled` too, so a load started by a filter does not show the pull
  // indicator. Without `hasMore` no `onEndReached` is passed, and reaching the end asks for
  // nothing.
  return (
    <ListBody
      list={list}
      state={{ ...rows, refreshing: rows.loading && pulled, refresh }}
      onEndReached={rows.hasMore ? rows.loadMore : undefined}
      footer={
        rows.items.length > 0 && (
          <View style={styles.footer}>
            {rows.loadingMore && <ActivityIndicator aria-label="加载中" color={colors.inkTertiary} />}
            {!rows.hasMore && <Text style={textStyles.captionFaint}>没有更多了</Text>}
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  // The height is fixed. A change would count as reaching the end again, and request a failing page over and over.
  footer: { height: 32, alignItems: 'center', justifyContent: 'center' },
});
