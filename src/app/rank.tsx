/*
 * Shows the top venues of an area on one of two boards, by rating or by heat, optionally narrowed
 * to one sport. The chosen tab selects a record that supplies both the request and the texts
 * around the list. Tab, sport and area are the inputs of a single load, so a change to one of them
 * fetches the list again. Each loaded list is reported as impressions, and a tap on a card is
 * reported as a click before the venue opens.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { SportChips } from '@/components/match/SportChips';
import { RankCard } from '@/components/rank/RankCard';
import {
  AppHeader,
  colors,
  LoadFace,
  readableColumn,
  Screen,
  spacing,
  TabRow,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { useArea } from '@/lib/location/store';
import { getHeatRank, getRatingRank } from '@/lib/rank/api';
import type { RankItem } from '@/lib/rank/types';
import { StadiumEvent, trackImpressions, trackStadium } from '@/lib/venue/trackApi';

const TABS = [
  { value: 'rating', label: '好评榜' },
  { value: 'heat', label: '热门榜' },
] as const;

/**
 * The keys must equal the tab values above, because the value a tab reports is used directly as
 * the key into this record.
 */
const BOARDS = {
  rating: {
    request: getRatingRank,
    subtitle: '按评分与点评量综合排序',
    emptyText: '这个项目还没有足够的点评，换个项目看看',
    note: '好评榜按评分与点评量综合计算，点评越多排名越稳',
  },
  heat: {
    request: getHeatRank,
    subtitle: '按近 30 天真实到店量排序',
    emptyText: '最近还没有足够的到店记录，过几天再来看看',
    note: '热门榜按近 30 天的浏览、收藏、下单与点评加权计算，下单权重最高',
  },
};

export default function RankScreen() {
  const [board, setBoard] = useState<keyof typeof BOARDS>('rating');
  const [sportTypeId, setSportTypeId] = useState<number>();
  // Holds the title that came with the last loaded board, so it changes when a load arrives, while
  // subtitle and note follow the tab at once.
  const [title, setTitle] = useState('好评榜');
  const { cityCode, lat, lon, hydrated } = useArea();
  const { request, subtitle, emptyText, note } = BOARDS[board];

  // Waits for the stored area, so that no list is requested or counted as seen for a place the
  // reader is not in. While that wait lasts, the render below forces loading to true; a disabled
  // load has nothing to show yet and should not pass for an empty board. Every input that can vary
  // is in the dependency list; the limit of 30 is fixed.
  const load = useLoad(
    () => request({ cityCode, sportTypeId, lat, lon, limit: 30 }),
    [board, sportTypeId, cityCode, lat, lon],
    {
      enabled: hydrated,
      onLoaded(loaded) {
        setTitle(loaded.title);
        trackImpressions(loaded.items.map(({ stadiumId }) => stadiumId));
      },
    },
  );

  // The click is reported without being awaited, so tracking never delays the navigation.
  function open({ stadiumId }: RankItem) {
    trackStadium(stadiumId, StadiumEvent.Click);
    router.push(`/venue/${stadiumId}`);
  }

  const header = (
    <View style={styles.header}>
      <AppHeader back borderless title={title} subtitle={subtitle} />
      <TabRow options={TABS} value={board} onChange={setBoard} />
      <View style={[readableColumn, styles.sports]}>
        <SportChips inset={spacing.md} sport={sportTypeId} onSport={setSportTypeId} />
      </View>
    </View>
  );

  return (
    <Screen
      scroll
      scrollProps={{ showsVerticalScrollIndicator: false }}
      header={header}
      contentStyle={styles.page}
    >
      <LoadFace
        load={{ ...load, loading: load.loading || !hydrated }}
        loadingText="正在生成榜单"
        isEmpty={({ items }) => items.length === 0}
        empty={{ icon: 'trophy-outline', title: '暂无上榜场馆', text: emptyText }}
      >
        {({ items }) => (
          <>
            {items.map((item) => (
              <RankCard key={item.stadiumId} item={item} onPress={open} />
            ))}
            <Text style={styles.note}>{note}</Text>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

const styles = StyleSheet.create({
  header: { backgroundColor: colors.surface },
  sports: { paddingVertical: 10 },
  page: { gap: spacing.sm, padding: spacing.md },
  note: { ...textStyles.captionFaint, marginTop: spacing.sm, textAlign: 'center' },
});
