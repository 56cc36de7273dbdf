import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { hotspotsLine } from '@/lib/buddy/labels';
import { useHotspots } from '@/lib/buddy/useHotspots';

export function BuddyMapCard({ sportTypeId, lat, lon }: { sportTypeId?: number; lat: number; lon: number }) {
  const { located, load } = useHotspots(lat, lon, sportTypeId);
  const open = () => router.push({ pathname: '/buddy-map', params: { sport: String(sportTypeId ?? '') } });

  return (
    <Card onPress={open} style={styles.card}>
      {load.data?.imageUrl ? (
        <Picture uri={load.data.imageUrl} transition={150} style={styles.square} />
      ) : (
        <View style={[styles.square, styles.blank]}>
          <Icon name="map-outline" size={22} color={colors.primary} />
        </View>
      )}
      <View style={styles.words}>
        <View style={styles.top}>
          <Text style={styles.title}>附近球友都在这儿打</Text>
          <Text style={textStyles.link}>查看地图</Text>
          <Icon name="chevron-forward" size={14} color={colors.primary} />
        </View>
        <Text numberOfLines={2} style={textStyles.captionMuted}>
          {hotspotsLine(load.data?.hotspots ?? [], located)}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: spacing.md },
  square: { width: 48, height: 48, borderRadius: radius.md },
  blank: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.primarySoft },
  words: { flex: 1, gap: 2 },
  top: { flexDirection: 'row', alignItems: 'center' },
  title: { ...textStyles.title, flex: 1 },
});
