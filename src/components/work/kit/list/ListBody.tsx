/*
 * Lays out a list from the caller's props in `list` and the loader's results in `state`. It loads
 * nothing itself: a pull goes back up through `refresh`, and reaching the end through
 * `onEndReached`. `ListFace` gets the same two objects to fill the place of absent rows.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { List, spacing, type ListHandle } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { useSplitAutoOpen } from '@/lib/navigation/pane';

import { ListFace, type ListState } from './ListFace';
import type { WorkListProps } from './types';

interface ListBodyProps<T> {
  list: WorkListProps<T>;
  /**
   * `refreshing` is for the pull indicator only, while `loading` covers other loads as well.
   * `total` is undefined as long as it is not known.
   */
  state: ListState & { items: T[]; total?: number; refreshing: boolean; refresh: () => unknown };
  footer?: ReactNode;
  onEndReached?: () => void;
  listRef?: Ref<ListHandle>;
}

/**
 * Also the margin of the header and the footer, so they stand as far from the rows as the rows
 * from each other.
 */
const GAP = 10;

/** What both kinds of `WorkList` draw: the header, the rows or a face in their place, and a footer. */
export function ListBody<T>({ list, state, footer, onEndReached, listRef }: ListBodyProps<T>) {
  const { renderItem, keyExtractor, contentPadding = spacing.md, splitOpen } = list;
  const total = state.total === undefined ? '—' : formatNumber(state.total);
  const header = typeof list.header === 'function' ? list.header(total) : list.header;
  const [first] = state.items;
  // Called on every render, as a hook must be, with null when there is no first row. The second
  // argument is true only if the caller gave `splitOpen` and nothing is loading.
  useSplitAutoOpen(first === undefined ? null : splitOpen?.(first), !!splitOpen && !state.loading);

  return (
    <List
      listRef={listRef}
      data={state.items}
      renderItem={({ item }) => <>{renderItem(item)}</>}
      keyExtractor={(item) => keyExtractor(item)}
      gap={GAP}
      contentContainerStyle={{ padding: contentPadding }}
      refreshing={state.refreshing}
      onRefresh={state.refresh}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.4}
      ListHeaderComponent={header ? <View style={styles.header}>{header}</View> : undefined}
      ListEmptyComponent={<ListFace list={list} state={state} />}
      ListFooterComponent={footer ? <View style={styles.footer}>{footer}</View> : undefined}
    />
  );
}

const styles = StyleSheet.create({
  header: { marginBottom: GAP },
  footer: { marginTop: GAP },
});
