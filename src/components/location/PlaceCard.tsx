import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, InlineFacts, radius, spacing, TextPill, textStyles } from '@/components/ui';
import { distanceText } from '@/lib/format/display';
import { haversineKm } from '@/lib/location/coordinates';
import { openNavigation } from '@/lib/location/openNavigation';
import { useLocationStore } from '@/lib/location/store';

interface PlaceCardProps {
  label: string;
  court?: string;
  place: { name: string; address: string; lat: number; lon: number };
}

/** Where a lesson or a play is held. A tap opens the way there. */
export function PlaceCard({ label, court = '', place }: PlaceCardProps) {
  const km = useLocationStore(({ lat, lon }) => haversineKm(lat, lon, place.lat, place.lon));
  const distance = distanceText(km);
  return (
    <Pressable role="button" onPress={() => openNavigation(place)} style={styles.card}>
      <Icon name="location" size={18} color={colors.primary} />
      <View style={styles.words}>
        <InlineFacts facts={[label, court].filter(Boolean)} style={textStyles.label} />
        {!!place.address && (
          <Text numberOfLines={1} style={textStyles.captionMuted}>
            {place.address}
          </Text>
        )}
        {!!distance && <Text style={textStyles.captionFaint}>{distance}</Text>}
      </View>
      <TextPill icon="navigate" text="导航" tint={colors.primary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  words: { flex: 1, gap: 2 },
});
