import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useShallow } from 'zustand/react/shallow';

import { AIFilterHeader } from '@/components/match/AIFilterHeader';
import { AIListView } from '@/components/match/AIListView';
import { withSplitView } from '@/components/shell/withSplitView';
import { AppHeader, colors, Screen, SearchBox, spacing } from '@/components/ui';
import { StadiumMapCard } from '@/components/venue/StadiumMapCard';
import { VenueRow } from '@/components/venue/VenueRow';
import { useDebounced } from '@/lib/load/useDebounced';
import { useLoad } from '@/lib/load/useLoad';
import { shortCityName } from '@/lib/location/cities';
import { useLocationStore } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { useAuthStore } from '@/lib/session/authStore';
import { getFavoriteVenues, searchVenues } from '@/lib/venue/api';
import { favoritesFirst } from '@/lib/venue/rules';
import type { Venue } from '@/lib/venue/types';

const TYPING_PAUSE_MS = 350;

const detailOf = (venue: Venue) => `/venue/${venue.stadiumId}`;

function VenueDirectoryScreen() {
  const { district, districtName } = useScreenParams();
  const { located, city, cityCode, pickedDistrict, lat, lon } = useWhereabouts();
  const districtCode = district || pickedDistrict;

  const [sportTypeId, setSportTypeId] = useState<number>();
  const [typed, setTyped] = useState('');
  const keyword = useDebounced(typed, TYPING_PAUSE_MS).trim();
  const { favoriteIds, favoritesKnown } = useFavoriteIds();
  const { bottom } = useSafeAreaInsets();

  async function fetchPage(page: number) {
    const query = { cityCode, districtCode, sportTypeId, keyword, lat, lon };
    const { items, hasMore } = await searchVenues({ ...query, sortBy: 'distance', page });
    return { items: page === 1 ? favoritesFirst(items, favoriteIds) : items, hasMore };
  }

  const subtitle = shortCityName(city) + (districtName ? ' · 该区场馆' : ' · 运动场馆目录');
  return (
    <Screen
      header={
        <View style={styles.top}>
          <AppHeader title={districtName || '场馆'} subtitle={subtitle} back borderless />
          <View style={styles.search}>
            <SearchBox query={typed} placeholder="搜索场馆名称、地址" onChange={setTyped} />
          </View>
        </View>
      }
    >
      {located && !district && (
        <StadiumMapCard cityCode={cityCode} sportTypeId={sportTypeId} lat={lat} lon={lon} />
      )}
      {located && (
        <AIListView
          cacheKey="venue_directory_v1"
          reloadKey={[cityCode, districtCode, lat, lon, sportTypeId ?? 0, keyword, favoriteIds.length].join(
            '-',
          )}
          fetcher={fetchPage}
          header={<AIFilterHeader sport={sportTypeId} onSport={setSportTypeId} />}
          keyExtractor={(venue) => String(venue.stadiumId)}
          renderItem={(venue) => <VenueRow v={venue} favorite={favoriteIds.includes(venue.stadiumId)} />}
          // Which venue is the first is not settled before the favourites are in.
          splitOpen={favoritesKnown ? detailOf : undefined}
          emptyTitle={keyword ? `没有找到「${keyword}」相关场馆` : '附近暂无场馆'}
          gap={10}
          contentContainerStyle={{ paddingBottom: bottom + spacing.xxl }}
        />
      )}
    </Screen>
  );
}

export default withSplitView(VenueDirectoryScreen);

/** A district narrows the list only when the member picked it by hand. */
const useWhereabouts = () =>
  useLocationStore(
    useShallow(({ hydrated, city, cityCode, districtCode, manual, lat, lon }) => ({
      located: hydrated,
      city,
      cityCode,
      pickedDistrict: manual ? districtCode : '',
      lat,
      lon,
    })),
  );

/** Read once a visit, so that the list does not shift under a member who follows a venue beside it. */
function useFavoriteIds() {
  const sessionKnown = useAuthStore((state) => state.hydrated);
  const userId = useAuthStore((state) => state.user?.userId);
  const { data, loading } = useLoad(() => getFavoriteVenues(), [userId], { enabled: userId !== undefined });
  return {
    favoriteIds: data?.items.map((venue) => venue.stadiumId) ?? [],
    favoritesKnown: sessionKnown && !loading,
  };
}

const styles = StyleSheet.create({
  top: { backgroundColor: colors.surface },
  search: { marginTop: -spacing.md, paddingHorizontal: spacing.md },
});
