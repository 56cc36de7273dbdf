/*
 * A card that leads to the stadium map, with a preview picture and a one-line summary of the
 * districts. It is drawn and can be pressed at once: until the load brings data, the picture has
 * no source and the summary is made from an empty list. The query that arrives as props feeds both
 * the request and the link.
 */
import { router, type Href } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, FallbackImage, font, Icon, radius, spacing, textStyles } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { getStadiumDistricts } from '@/lib/rank/api';
import { districtSummary } from '@/lib/rank/rules';
import type { DistrictQuery } from '@/lib/rank/types';

export function StadiumMapCard(query: DistrictQuery) {
  const { cityCode, sportTypeId, lat, lon } = query;
  // The four fields are listed instead of query, because the props object is a new one whenever
  // the parent renders. A field added to the request belongs in this list too.
  const { data } = useLoad(() => getStadiumDistricts(query), [cityCode, sportTypeId, lat, lon]);
  // City and sport go along to the map, the coordinates do not. A missing sport becomes an empty
  // string, while 0 would stay "0", since ?? replaces only null and undefined.
  const map: Href = {
    pathname: '/stadium-map',
    params: { city: cityCode, sport: String(sportTypeId ?? '') },
  };

  return (
    <Card onPress={() => router.push(map)} style={styles.card}>
      <FallbackImage
        sources={[data?.imageUrl]}
        transition={150}
        style={styles.thumbnail}
        fallback={
          <View style={styles.thumbnail}>
            <Icon name="map" color={colors.primary} />
          </View>
        }
      />
      <View style={styles.texts}>
        <Text style={textStyles.title}>场馆都分布在哪</Text>
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {districtSummary(data?.districts ?? [])}
        </Text>
      </View>
      <View style={styles.pill}>
        <Text style={styles.pillText}>查看地图</Text>
        <Icon name="chevron-forward" size={12} color={colors.primary} />
      </View>
    </Card>
  );
}

/**
 * The thumbnail style serves both the picture and its fallback, so the 44 by 44 square keeps its
 * place whichever is drawn.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: spacing.md,
    marginBottom: spacing.xs,
    marginHorizontal: spacing.lg,
    padding: 10,
  },
  thumbnail: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.primarySoft,
  },
  texts: { flex: 1, gap: 2 },
  pill: {
    height: 26,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.sm,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  pillText: { ...textStyles.caption, fontWeight: font.weight.semibold, color: colors.primary },
});
