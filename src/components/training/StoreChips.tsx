import { StyleSheet } from 'react-native';

import { Chip, ChipRow, spacing } from '@/components/ui';
import type { StoreChoice } from '@/lib/training/useStoreChoice';

/** Runs from edge to edge of a padded page. Draws nothing for a single store, since there is nothing to choose. */
export function StoreChips({ choice: { stores, store, choose } }: { choice: StoreChoice }) {
  if (stores.length < 2) return null;
  return (
    <ChipRow inset={spacing.lg} style={styles.row}>
      {stores.map(({ stadiumId, stadiumName, businessName }) => (
        <Chip
          key={stadiumId}
          size="sm"
          label={stadiumName || businessName}
          selected={stadiumId === store?.stadiumId}
          onPress={() => choose(stadiumId)}
        />
      ))}
    </ChipRow>
  );
}

const styles = StyleSheet.create({
  row: { marginHorizontal: -spacing.lg },
});
