import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import { usePagedList } from '@/lib/load/usePagedList';
import { usePerKey } from '@/lib/load/usePerKey';

import { ListBody } from './ListBody';
import type { WorkListProps } from './types';

export function EndlessList<T>(list: WorkListProps<T>) {
  const { fetcher, keyExtractor, filters = [], reloadKey, reloadOn, reloadOnFocus } = list;
  const key = usePerKey([reloadKey, ...filters], () => Symbol());
  // A pull starts the list anew like a new key does, and its indicator belongs to the key that was pulled.
  const [pull, setPull] = useState<{ key: symbol } | null>(null);
  const rows = usePagedList(fetcher, [key, pull], { keyOf: keyExtractor, reloadOn, reloadOnFocus });
  const refreshing = rows.loading && pull?.key === key;

  return (
    <ListBody
      list={list}
      state={{ ...rows, refreshing, refresh: () => setPull({ key }) }}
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
  // A footer that changed its height would reach the end anew, and ask for a failing page without pause.
  footer: { height: 32, alignItems: 'center', justifyContent: 'center' },
});
