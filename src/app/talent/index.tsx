/*
 * Lists talents with a keyword and city filter that works on the loaded items, without a new
 * request. The API result is treated as one complete page, and a cached copy is offered for
 * restoring it. Filtered results drive the rows, while the unfiltered items drive the automatic
 * opening in a split view.
 */
import { useState } from 'react';

import { TalentRow } from '@/components/community/talent/TalentRow';
import { CitySearch } from '@/components/location/CitySearch';
import { withSplitView } from '@/components/shell/withSplitView';
import { AppHeader, Button, Empty, Loading, Screen } from '@/components/ui';
import { readFeedCache, writeFeedCache } from '@/lib/community/feedCache';
import { listTalents, MOST_TALENTS } from '@/lib/community/talentApi';
import { findTalents, TALENT_CITIES, type Talent } from '@/lib/community/talents';
import { usePagedList } from '@/lib/load/usePagedList';
import { useSplitAutoOpen } from '@/lib/navigation/pane';

/**
 * Reading and writing must use the same key and scope, or the saved list would not be found again.
 */
const CACHE = { key: 'talent_list_v1', scope: 'all' };

function TalentListScreen() {
  const [keyword, setKeyword] = useState('');
  const [city, setCity] = useState('all');

  const { items, loading, error, refreshing, refresh, reload } = usePagedList(
    async () => ({ items: await listTalents(), hasMore: false }),
    [],
    {
      keyOf,
      restore: () => readFeedCache<Talent>(CACHE.key, CACHE.scope),
      onFirstPage: (talents) => void writeFeedCache(CACHE.key, CACHE.scope, talents, MOST_TALENTS),
    },
  );
  // Skips entries without a positive id, which have no detail address. Ids 0, 0, 7 give
  // '/talent/7'. Taking it from items keeps the choice independent of the search.
  const first = items.find(({ id }) => id > 0);
  useSplitAutoOpen(first && `/talent/${first.id}`, !loading);
  const found = findTalents(items, city, keyword);

  // The load error appears when there are no items at all. If items exist but the filter removes
  // them all, the no-match text is shown even after a failed refresh.
  function placeholder() {
    if (loading) return <Loading />;
    if (error && items.length === 0) {
      return (
        <Empty icon="person-circle-outline" title={error} text="下拉刷新再试一次">
          <Button title="重试" variant="soft" size="sm" onPress={reload} />
        </Empty>
      );
    }
    return <Empty icon="person-circle-outline" title="暂无匹配的达人" text="换个城市或关键词看看" />;
  }

  return (
    <Screen
      scroll
      scrollProps={{ keyboardDismissMode: 'on-drag' }}
      refreshing={refreshing}
      onRefresh={refresh}
      header={<AppHeader back title="达人" subtitle="认证球友与内容创作者" />}
    >
      <CitySearch
        placeholder="搜索姓名、城市、运动内容"
        keyword={keyword}
        onKeyword={setKeyword}
        cities={TALENT_CITIES}
        city={city}
        onCity={setCity}
      />
      {found.length === 0 && placeholder()}
      {found.map((talent) => (
        <TalentRow key={keyOf(talent)} item={talent} />
      ))}
    </Screen>
  );
}

export default withSplitView(TalentListScreen);

/**
 * An id of 0 falls back to the name, so unnumbered entries need distinct names. The function is
 * declared below its uses, which works because it is read during rendering, after the module has
 * finished loading.
 */
const keyOf = ({ id, name }: Talent) => id || name;
