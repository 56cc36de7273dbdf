import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Empty, spacing, textStyles } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { usePaneNav } from '@/lib/navigation/pane';
import { groupOrderHref } from '@/lib/work/groupbuy/links';
import type { TeamView } from '@/lib/work/groupbuy/loads';
import { filterGroupOrders, GROUP_PAGE_SIZE, pageSlice } from '@/lib/work/groupbuy/teams';
import { orderRow } from '@/lib/work/groupbuy/texts';
import { pageCountOf } from '@/lib/work/kit/paging';

import { GroupBuyRow } from './GroupBuyRow';

export function TeamOrders({ group, config }: TeamView) {
  const nav = usePaneNav();
  const [chosenPage, setPage] = useState(1);
  const listed = filterGroupOrders(group.members);
  const pageCount = pageCountOf(listed.length, GROUP_PAGE_SIZE);
  const page = Math.min(chosenPage, pageCount);
  const { items, hasMore } = pageSlice(listed, page);

  return (
    <>
      <Text style={styles.caption}>{`参团购买记录（${formatNumber(listed.length)}）`}</Text>
      {items.map((order) => (
        <GroupBuyRow
          key={order.id}
          {...orderRow(order, config)}
          onPress={() => nav.push(groupOrderHref(order))}
        />
      ))}
      {listed.length === 0 && <Empty icon="people-outline" title="还没有人参团" />}
      {pageCount > 1 && (
        <View style={styles.pager}>
          <PagerButton title="上一页" disabled={page === 1} onPress={() => setPage(page - 1)} />
          <Text style={textStyles.captionMuted}>{`第 ${page} / ${pageCount} 页`}</Text>
          <PagerButton title="下一页" disabled={!hasMore} onPress={() => setPage(page + 1)} />
        </View>
      )}
    </>
  );
}

function PagerButton(props: { title: string; disabled: boolean; onPress: () => void }) {
  return <Button variant="outline" size="sm" {...props} />;
}

const styles = StyleSheet.create({
  caption: { ...textStyles.captionFaint, marginLeft: spacing.xs, marginBottom: -spacing.xs },
  pager: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
