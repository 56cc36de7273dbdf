/*
 * Shows how the venues of a city are spread over its districts: a map picture when there is one,
 * then a card with a row and a bar for each district. City and sport can come from the address,
 * while position and the default city come from the stored area. The load's result feeds the list
 * and, through a separate total, the subtitle. Tapping a district opens the venue directory for
 * it.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  AppHeader,
  Card,
  colors,
  Icon,
  LoadFace,
  Picture,
  ProgressBar,
  radius,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { useLoad } from '@/lib/load/useLoad';
import { useArea } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { getStadiumDistricts } from '@/lib/rank/api';
import { barPercent, venueTotal } from '@/lib/rank/rules';
import type { StadiumDistrict } from '@/lib/rank/types';
import { num } from '@/lib/read/fields';

export default function StadiumMapScreen() {
  const params = useScreenParams();
  const { lat, lon, hydrated, ...area } = useArea();
  // A city in the address wins over the reader's own. The check is for a truthy value, so an empty
  // parameter also falls back to the stored city.
  const cityCode = params.city || area.cityCode;
  const sportTypeId = num(params.sport);

  // Kept apart from the loaded data so that the subtitle holds its last figure while another load
  // runs. It changes only when a load succeeds or fails.
  const [total, setTotal] = useState(0);
  // Held back until the stored area is available, since position and city would otherwise be those
  // of an area not yet read. The render below shows this wait as loading, so it can't be mistaken
  // for a city without venues.
  const load = useLoad(
    () => getStadiumDistricts({ lat, lon, cityCode, sportTypeId }),
    [lat, lon, cityCode, sportTypeId],
    {
      enabled: hydrated,
      onLoaded: ({ districts }) => setTotal(venueTotal(districts)),
      // A figure left over from the previous city or sport would be wrong beside an error, so it
      // goes back to 0.
      onFailed: () => setTotal(0),
    },
  );
  // Every row hands its own count together with this whole list to the bar's calculation, so the
  // list has to cover all loaded districts. It is empty until data arrives, when no rows are drawn
  // either.
  const counts = load.data?.districts.map(({ stadiumCount }) => stadiumCount) ?? [];
  // A total of 42 reads 附近 42 家场馆. Zero covers not loaded yet, failed and nothing found alike, so
  // it gets a neutral line instead of a claim that there are 0 venues.
  const subtitle = total > 0 ? `附近 ${total} 家场馆` : '各区都有哪些场馆';

  // The picture is optional and the list doesn't depend on it: an empty address leaves out the
  // picture alone. The double negation keeps that empty string from being rendered as text.
  return (
    <Screen
      scroll
      scrollProps={{ showsVerticalScrollIndicator: false }}
      header={<AppHeader back title="场馆分布" subtitle={subtitle} />}
    >
      <LoadFace
        load={{ ...load, loading: load.loading || !hydrated }}
        loadingText="正在统计各区场馆"
        isEmpty={({ districts }) => districts.length === 0}
        empty={{ icon: 'map-outline', title: '附近还没有场馆', text: '换个城市或稍后再看看' }}
      >
        {({ imageUrl, districts }) => (
          <>
            {!!imageUrl && <Picture uri={imageUrl} alt="场馆分布图" transition={150} style={styles.map} />}
            <Text style={textStyles.captionFaint}>
              地图上的点是各区场馆的聚集位置。点下面的区可以只看这个区的场馆。
            </Text>
            <Card style={styles.card}>
              {districts.map((district, index) => (
                <View key={district.code} style={index > 0 && styles.divided}>
                  <DistrictRow district={district} percent={barPercent(district.stadiumCount, counts)} />
                </View>
              ))}
            </Card>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * Hides what would say nothing: with 0 bookable venues there is no tag, and a distance of 0 puts
 * false in place of the text handed to the joining helper. A district with 12 venues, 3 of them
 * bookable, shows 3 家可订 beside its name and 12 家场馆 below the bar.
 */
function DistrictRow({ district, percent }: { district: StadiumDistrict; percent: number }) {
  const { code, name, stadiumCount, bookableCount, distanceKm } = district;
  // Passes the district as a param object and not inside a hand-built address, which leaves the
  // encoding to the router.
  const open = () => router.push({ pathname: '/venue-directory', params: { district: code } });
  return (
    <Pressable role="link" onPress={open} style={styles.row}>
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={textStyles.title}>
            {name}
          </Text>
          {bookableCount > 0 && <Tag text={`${bookableCount} 家可订`} color={colors.teal} />}
        </View>
        <ProgressBar percent={percent} />
        <Text style={textStyles.captionMuted}>
          {joined([`${stadiumCount} 家场馆`, distanceKm > 0 && `约 ${distanceText(distanceKm)}`])}
        </Text>
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />
    </Pressable>
  );
}

/**
 * The name line has a gap but no fixed widths, so the name and the tag share the space that the
 * arrow leaves.
 */
const styles = StyleSheet.create({
  map: { width: '100%', aspectRatio: 2, borderRadius: radius.lg },
  card: { paddingHorizontal: spacing.lg },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.md },
  texts: { flex: 1, gap: 6 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
