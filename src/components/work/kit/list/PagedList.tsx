import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { AboveBar, colors, radius, useBottomInset, type ListHandle } from '@/components/ui';
import { useReload } from '@/lib/load/useReload';
import { usePageTurns } from '@/lib/work/kit/usePageTurns';

import { ListBody } from './ListBody';
import { Pager } from './Pager';
import type { WorkListProps } from './types';

export function PagedList<T>(list: WorkListProps<T> & { pageSize: number }) {
  const { fetcher, pageSize, filters = [], reloadKey, reloadOnFocus = true, pageJump = false } = list;
  const pages = usePageTurns(fetcher, pageSize, filters, reloadKey);
  useReload(pages.renew, { ...list, reloadOnFocus });
  const rows = useRef<ListHandle>(null);
  const inset = useBottomInset();

  const pinned = pageJump && pages.items.length >= pageSize;

  async function turnTo(page: number) {
    const arrived = await pages.turnTo(page);
    if (arrived) rows.current?.scrollToOffset({ offset: 0, animated: false });
    // The failure is told above the buttons, which stay where they were.
    else if (!pinned) rows.current?.scrollToEnd({ animated: false });
    return arrived;
  }

  const pager = (pages.items.length > 0 || pages.page > 1) && (
    <Pager pages={pages} pageSize={pageSize} withJump={pageJump} onTurn={turnTo} />
  );

  return (
    <View style={styles.fill}>
      <AboveBar when={pinned}>
        <ListBody
          list={list}
          state={{ ...pages, loading: pages.loading || pages.turning }}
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
