/*
 * Shows one page at a time and keeps two numbers: `page`, which is on screen, and `target`, which
 * is being turned to. The pager sets `target`, an effect calls `reload`, and the load asks for
 * `target ?? page`. Success moves `page` and failure leaves it, and both clear `target`. New
 * filters reset both numbers, while a pull or a new `reloadKey` changes only `start` and so clears
 * just `target`.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { AboveBar, colors, radius, useBottomInset, type ListHandle } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { usePerKey } from '@/lib/load/usePerKey';
import { useStateOf } from '@/lib/load/useStateOf';
import { fetchExistingPage } from '@/lib/work/kit/paging';

import { ListBody } from './ListBody';
import { Pager } from './Pager';
import type { WorkListProps } from './types';
import { usePull } from './usePull';

export function PagedList<T>(list: WorkListProps<T> & { pageSize: number }) {
  const { fetcher, pageSize, filters = [], reloadKey, reloadOn, reloadOnFocus, pageJump = false } = list;
  const rows = useRef<ListHandle>(null);
  const inset = useBottomInset();

  // New filters start at page 1. A new `reloadKey` and a pull drop the rows, and stay on their page.
  const filtered = usePerKey(filters, () => Symbol());
  const { start, pulled, refresh } = usePull([filtered, reloadKey]);
  const [page, setPage] = useStateOf(filtered, 1);
  /** The page that is being turned to. Until it comes, and if it fails, the rows stay. */
  const [target, setTarget] = useStateOf<number | null>(start, null);
  const { data, loading, error, reload } = useLoad(
    () => fetchExistingPage(fetcher, target ?? page, pageSize),
    [start],
    {
      reloadOn,
      reloadOnFocus,
      onLoaded(read) {
        // Only a turn goes back to the top; renewing the same page leaves the scroll position
        // alone.
        if (target !== null) rows.current?.scrollToOffset({ offset: 0, animated: false });
        // Taken from the result and not from `target`, so the number always belongs to the rows
        // shown.
        setPage(read.page);
        setTarget(null);
      },
      onFailed() {
        // The error is shown above the buttons, which stay where they were.
        if (target !== null && !pinned) {
          requestAnimationFrame(() => rows.current?.scrollToEnd({ animated: false }));
        }
        setTarget(null);
      },
    },
  );
  // `target` is not among the load's keys, so setting it loads nothing by itself. Clearing it to
  // null does not load again.
  useEffect(() => {
    if (target !== null) void reload();
  }, [target, reload]);

  const turning = target !== null;
  const items = data?.items ?? [];
  // With a `pageSize` of 20, 20 rows pin the pager under the list and 19 leave it in the footer.
  const pinned = pageJump && items.length >= pageSize;
  // An empty page after the first keeps its pager, as the way back. Its error is left to the face
  // in the list, so it is not shown twice.
  const pager = (items.length > 0 || page > 1) && (
    <Pager
      page={page}
      pageSize={pageSize}
      total={data?.total}
      hasMore={data?.hasMore ?? true}
      error={items.length > 0 && !turning ? error : ''}
      loading={loading}
      turning={turning}
      withJump={pageJump}
      onTurn={setTarget}
    />
  );

  return (
    <View style={styles.fill}>
      <AboveBar when={pinned}>
        <ListBody
          list={list}
          state={{
            items,
            total: data?.total,
            loading: loading || turning,
            error,
            reload: refresh,
            refreshing: loading && pulled,
            refresh,
          }}
          listRef={rows}
          footer={!pinned && pager && <View style={pageJump && styles.inList}>{pager}</View>}
        />
      </AboveBar>
      {pinned && <View style={[styles.pinned, { paddingBottom: inset }]}>{pager}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  inList: { borderRadius: radius.lg, overflow: 'hidden' },
  pinned: { backgroundColor: colors.surface },
});
