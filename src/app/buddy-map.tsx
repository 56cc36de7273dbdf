/*
 * Shows where players nearby go to play: a map picture, a bar for each district and a ranked list
 * of venues that open on press. The position from the location store and the sport from the route
 * go into useHotspots, and LoadFace chooses between the loading, empty and filled states. The
 * reason for an empty page depends on whether there was a position to search from.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { RankBadge } from '@/components/rank/RankBadge';
import {
  AppHeader,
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
import { Section } from '@/components/venue/Section';
import { useHotspots } from '@/lib/buddy/useHotspots';
import { distanceText, formatCount } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { useArea } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { barPercent } from '@/lib/rank/rules';
import type { BuddyDistrict, BuddyHotspot } from '@/lib/rank/types';
import { num } from '@/lib/read/fields';

/**
 * Used when located is false: the user can act on this by allowing location access, so the text
 * says how.
 */
const NO_POSITION = {
  icon: 'location-outline',
  title: '还没有你的位置',
  text: '在系统设置里允许定位后，就能看到附近哪些球场有人在打',
} as const;

/**
 * Used when a position was known but no venue came back, where changing the location permission
 * would not help.
 */
const NO_HOTSPOTS = {
  icon: 'map-outline',
  title: '附近还没有热门球场',
  text: '等这一带有人开始约球，这里就会有数据了',
} as const;

export default function BuddyMapScreen() {
  const sportTypeId = num(useScreenParams().sport);
  // Until hydrated is true the page counts as loading. Without that, the "no position" face could
  // flash up before the location store is ready.
  const { lat, lon, hydrated } = useArea();
  // Only the list of venues decides whether the page is empty. If districts arrive but no
  // hotspots, the empty face is shown and the districts are not drawn.
  const { located, load } = useHotspots(lat, lon, sportTypeId);

  return (
    <Screen scroll header={<AppHeader back title="附近球友都在这儿打" subtitle="近 90 天的真实到店人数" />}>
      <LoadFace
        load={{ ...load, loading: load.loading || !hydrated }}
        loadingText="正在看看大家都在哪打"
        isEmpty={({ hotspots }) => hotspots.length === 0}
        empty={located ? NO_HOTSPOTS : NO_POSITION}
      >
        {({ imageUrl, districts, hotspots }) => (
          <>
            {!!imageUrl && <Picture uri={imageUrl} alt="球友分布图" transition={150} style={styles.map} />}
            <Text style={textStyles.captionFaint}>地图上的点是各区的球友聚集地，不是某个人的位置。</Text>
            {districts.length > 0 && <Districts districts={districts} />}
            <Section title="热门球场">
              {hotspots.map((hotspot, index) => (
                <HotspotRow key={hotspot.stadiumId} hotspot={hotspot} rank={index + 1} />
              ))}
            </Section>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

function Districts({ districts }: { districts: BuddyDistrict[] }) {
  // Each bar is worked out against the counts of the whole list, so the bars can be compared with
  // one another and adding a district may change the others.
  const counts = districts.map(({ buddyCount }) => buddyCount);
  // A district without a code uses its name as the key. A stadiumCount of 0 passes false to joined
  // instead of the text "0 场", so 30 players and no venues are given as "30 人" alone.
  return (
    <Section title="球友分布">
      {districts.map(({ code, name, buddyCount, stadiumCount }) => (
        <View key={code || name} style={styles.row}>
          <Text numberOfLines={1} style={styles.district}>
            {name}
          </Text>
          <ProgressBar percent={barPercent(buddyCount, counts)} style={styles.fill} />
          <Text style={styles.count}>
            {joined([`${buddyCount} 人`, stadiumCount > 0 && `${stadiumCount} 场`])}
          </Text>
        </View>
      ))}
    </Section>
  );
}

/**
 * The rank is the row's place in the list, counted from 1, so the badges are right only while the
 * hotspots stay in the order in which they were delivered.
 */
function HotspotRow({ hotspot, rank }: { hotspot: BuddyHotspot; rank: number }) {
  const { stadiumId, name, buddyCount, distanceKm } = hotspot;
  return (
    <Pressable role="link" onPress={() => router.push(`/venue/${stadiumId}`)} style={styles.row}>
      <RankBadge rank={rank} />
      <View style={styles.fill}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {name}
        </Text>
        <Text style={textStyles.captionMuted}>
          {joined([`${formatCount(buddyCount)} 位球友在这打`, distanceText(distanceKm)])}
        </Text>
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />
    </Pressable>
  );
}

/**
 * The fixed width for district names and the minimum width for counts line up the bars of
 * different rows. A longer name is cut to one line, while a count wider than 72 shortens its own
 * bar.
 */
const styles = StyleSheet.create({
  map: { width: '100%', aspectRatio: 2, borderRadius: radius.lg },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingTop: 14 },
  fill: { flex: 1, gap: 2 },
  district: { ...textStyles.detail, width: 56 },
  count: { ...textStyles.captionMuted, minWidth: 72, textAlign: 'right' },
});
