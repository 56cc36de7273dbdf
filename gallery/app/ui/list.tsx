import { useState } from 'react';

import {
  AppHeader,
  BottomBar,
  Card,
  Empty,
  List,
  PagedListView,
  Screen,
  Segmented,
  SettingRow,
  spacing,
} from '@/components/ui';
import { sleep } from '@/lib/load/sleep';
import { usePagedList } from '@/lib/load/usePagedList';

const COUNTS = [0, 1, 25, 2000, 5000].map((value) => ({ value, label: String(value) }));
const KINDS = ['List', 'PagedListView'].map((value) => ({ value, label: value }));
const PAGE_SIZE = 20;

const ranks = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

const rows = {
  gap: spacing.sm,
  contentContainerStyle: { padding: spacing.lg },
  keyExtractor: (rank: number) => String(rank),
  renderItem: ({ item: rank }: { item: number }) => (
    <Card flat>
      <SettingRow icon="trophy-outline" label={`第 ${rank} 名`} value={`${6000 - rank} 分`} />
    </Card>
  ),
};

export default function Lists() {
  const [kind, setKind] = useState('List');
  const [count, setCount] = useState(25);
  return (
    <Screen
      header={<AppHeader back title="列表" />}
      footer={
        <BottomBar>
          <Segmented options={KINDS} value={kind} onChange={setKind} />
          <Segmented options={COUNTS} value={count} onChange={setCount} />
        </BottomBar>
      }
    >
      {kind === 'List' ? (
        <List {...rows} data={ranks(count)} ListEmptyComponent={<Empty title="暂无排名" />} />
      ) : (
        <Paged count={count} />
      )}
    </Screen>
  );
}

function Paged({ count }: { count: number }) {
  async function fetchPage(page: number) {
    await sleep(300);
    const end = page * PAGE_SIZE;
    return { items: ranks(count).slice(end - PAGE_SIZE, end), hasMore: end < count };
  }
  const list = usePagedList(fetchPage, [count], { keyOf: (rank) => rank });
  return <PagedListView {...rows} list={list} empty={{ title: '暂无排名' }} endText="没有更多了" />;
}
