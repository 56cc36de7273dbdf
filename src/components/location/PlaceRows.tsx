import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';
import type { PlaceSuggestion } from '@/lib/location/types';
import type { PlaceSearch } from '@/lib/location/usePlaceSearch';

import { ColumnHint, ColumnSpinner } from './PickerColumns';

interface PlaceRowsProps {
  search: PlaceSearch;
  /** The search words, quoted when nothing was found. Without them an empty result shows nothing. */
  quote?: string;
  onPick: (place: PlaceSuggestion) => void;
}

export function PlaceRows({ search: { places, searching }, quote, onPick }: PlaceRowsProps) {
  if (searching) return <ColumnSpinner />;
  if (places.length === 0) return quote ? <ColumnHint text={`没有找到「${quote}」`} /> : null;

  return places.map((place, index) => (
    <Pressable key={place.id || index} role="button" onPress={() => onPick(place)} style={styles.row}>
      <Icon name="location-outline" size={18} color={colors.inkTertiary} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.body}>
          {place.title}
        </Text>
        {place.address !== '' && (
          <Text numberOfLines={1} style={textStyles.captionFaint}>
            {place.address}
          </Text>
        )}
      </View>
    </Pressable>
  ));
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  texts: { flex: 1, gap: 2 },
});
