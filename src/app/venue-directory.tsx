/*
 * Lists venues by distance for the current city, with search by keyword and a filter by sport. A
 * district in the address turns the page into that district's list, with its name as the title and
 * no map card. AIListView asks fetchPage for pages and is given the joined filters as its reload
 * key, so a filter read by fetchPage also belongs in that key. Each page is combined with the
 * member's favourite ids, which are read once and shared between pages.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';

import { AIFilterHeader } from '@/components/match/AIFilterHeader';
import { AIListView } from '@/components/match/AIListView';
import { withSplitView } from '@/components/shell/withSplitView';
import { AppHeader, colors, readableColumn, Screen, SearchBox, spacing } from '@/components/ui';
import { StadiumMapCard } from '@/components/venue/StadiumMapCard';
import { VenueRow } from '@/components/venue/VenueRow';
import { useDebounced } from '@/lib/load/useDebounced';
import { useLoad } from '@/lib/load/useLoad';
import { usePerKey } from '@/lib/load/usePerKey';
import { getDistricts } from '@/lib/location/api';
import { shortCityName } from '@/lib/location/cities';
import { useLocationStore } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { useAuthStore } from '@/lib/session/authStore';
import { getFavoriteVenues, searchVenues } from '@/lib/venue/api';
import { handOverVenue } from '@/lib/venue/handOver';
import { favoritesFirst } from '@/lib/venue/rules';

const TYPING_PAUSE_MS = 350;

function VenueDirectoryScreen() {
  const { district } = useScreenParams();
  const { located, city, cityCode, pickedDistrict, lat, lon } = useSearchArea();
  // A district from the address wins over one the member picked, and with neither the list covers
  // the whole city.
  const districtCode = district || pickedDistrict;
  // The names are needed only to title a page opened for a district, so other visits skip the
  // request.
  const districts = useLoad(() => getDistricts(cityCode), [cityCode], { enabled: !!district });
  const districtName = districts.data?.find(({ code }) => code === district)?.name;

  const [sportTypeId, setSportTypeId] = useState<number>();
  const [typed, setTyped] = useState('');
  // Trimming after the pause means that a trailing space leaves the keyword, and so the reload
  // key, unchanged.
  const keyword = useDebounced(typed, TYPING_PAUSE_MS).trim();
  const sessionKnown = useAuthStore((state) => state.hydrated);
  const userId = useAuthStore((state) => state.user?.userId);
  // Keyed by user, so that another member never gets the ids kept for the previous one.
  const getFavoriteIds = usePerKey([userId], () => favoriteIdsOf(userId));

  // A missing sport is written as 0, which keeps each value in its own place in the key.
  const filters = [cityCode, districtCode, lat, lon, sportTypeId ?? 0, keyword].join('-');

  async function fetchPage(page: number) {
    // Both are asked at once, so the favourites add no second wait after the venues. A failed read
    // of favourites yields no ids and does not fail the page.
    const [{ items, hasMore }, favoriteIds] = await Promise.all([
      searchVenues({ cityCode, districtCode, sportTypeId, keyword, lat, lon, sortBy: 'distance', page }),
      getFavoriteIds(),
    ]);
    // Only the first page is reordered. Later pages keep the order of the reply, since their
    // venues are appended below ones already on screen.
    const venues = page === 1 ? favoritesFirst(items, favoriteIds) : items;
    // Marks venues on every page: with favourite ids [9], venue 9 gets true and venue 5 gets
    // false.
    const marked = venues.map((venue) => ({ ...venue, favorite: favoriteIds.includes(venue.stadiumId) }));
    return { items: marked, hasMore };
  }

  const subtitle = shortCityName(city) + (district ? ' · 该区场馆' : ' · 运动场馆目录');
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
      {located && (
        <AIListView
          cacheKey="venue_directory_v1"
          reloadKey={filters}
          waiting={!sessionKnown}
          fetcher={fetchPage}
          header={
            <>
              {!district && (
                <StadiumMapCard cityCode={cityCode} sportTypeId={sportTypeId} lat={lat} lon={lon} />
              )}
              <AIFilterHeader sport={sportTypeId} onSport={setSportTypeId} />
            </>
          }
          keyExtractor={(venue) => String(venue.stadiumId)}
          renderItem={(venue) => (
            <View style={styles.venue}>
              <VenueRow v={venue} favorite={venue.favorite} />
            </View>
          )}
          splitOpen={handOverVenue}
          emptyTitle={keyword ? `没有找到「${keyword}」相关场馆` : '附近暂无场馆'}
          gap={10}
          contentContainerStyle={{ paddingBottom: spacing.xxl }}
        />
      )}
    </Screen>
  );
}

export default withSplitView(VenueDirectoryScreen);

/** A district narrows the list only when the member picked it by hand. */
const useSearchArea = () =>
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

/** Reads them once a visit, so that the list does not shift under a member who follows a venue beside it. */
function favoriteIdsOf(userId: number | undefined) {
  // Holds the promise and not its result, so pages that ask while the read is still running share
  // one request.
  let ids: Promise<number[]> | undefined;
  async function read() {
    // Without a user there is nothing to ask for, so the list works signed out.
    if (userId === undefined) return [];
    const { items } = await getFavoriteVenues();
    return items.map((venue) => venue.stadiumId);
  }
  // The first call stores its promise and later calls return that same one.
  return () =>
    (ids ??= read().catch(() => {
      // Forgetting the failed read lets the next page try again, while the current page goes on
      // with no favourites.
      ids = undefined;
      return [];
    }));
}

const styles = StyleSheet.create({
  top: { backgroundColor: colors.surface },
  search: {
    ...readableColumn,
    marginTop: -spacing.md,
    paddingHorizontal: spacing.lg,
  },
  venue: { paddingHorizontal: spacing.lg },
});
