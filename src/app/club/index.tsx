/*
 * Lists clubs for the current area, narrowed by a search box. Typing changes the query, its
 * debounced form becomes the keyword, and a changed keyword, city or position changes the reload
 * key of the list.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ClubCard } from '@/components/club/ClubCard';
import { AIListView } from '@/components/match/AIListView';
import { withSplitView } from '@/components/shell/withSplitView';
import { AppHeader, colors, radius, Screen, SearchBox, spacing } from '@/components/ui';
import { getClubs } from '@/lib/club/api';
import { useDebounced } from '@/lib/load/useDebounced';
import { useArea } from '@/lib/location/store';

function ClubListScreen() {
  // The list is told to wait until `hydrated` is set, so that it does not ask with a city and
  // position that are not yet restored.
  const { cityCode, lat, lon, hydrated } = useArea();
  const [query, setQuery] = useState('');
  // Trimming makes "abc" and "abc " the same keyword and so the same reload key. A query of spaces
  // alone counts as no search, which also selects the general empty title.
  const keyword = useDebounced(query, 350).trim();

  return (
    <Screen header={<AppHeader title="俱乐部" subtitle="发现优质运动俱乐部" back />}>
      <SearchBox
        query={query}
        onChange={setQuery}
        placeholder="搜索俱乐部名称、场馆、地址"
        style={styles.search}
      />
      <AIListView
        fetcher={(page) => getClubs(cityCode, page, lat, lon, keyword)}
        reloadKey={[cityCode, lat, lon, keyword].join('-')}
        waiting={!hydrated}
        cacheKey="club_list_v1"
        keyExtractor={(club) => String(club.id)}
        renderItem={(club) => <ClubCard club={club} />}
        splitOpen={(club) => `/club/${club.id}`}
        emptyTitle={keyword ? '没有找到相关俱乐部' : '暂无俱乐部'}
        gap={spacing.md}
        contentContainerStyle={styles.list}
      />
    </Screen>
  );
}

export default withSplitView(ClubListScreen);

const styles = StyleSheet.create({
  search: { marginHorizontal: spacing.md, borderRadius: radius.pill, backgroundColor: colors.surface },
  list: { paddingHorizontal: spacing.md, paddingBottom: spacing.xxl },
});
