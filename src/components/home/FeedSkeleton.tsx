/*
 * Draws grey card shapes in columns while the feed has nothing to show yet. The number of columns
 * and their width come from masonryColumns, worked out from the width of the safe area's frame.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { colors, radius, spacing } from '@/components/ui';
import { masonryColumns } from '@/lib/community/masonry';

/**
 * Counted for each column, so two columns make six cards.
 */
const CARDS_IN_COLUMN = 3;

/** Stands where the feed's first cards will. */
export function FeedSkeleton() {
  // The two spacings must match the side padding and the gap in `styles.columns`; otherwise
  // colWidth would differ from the width the columns really get.
  const { count, colWidth } = masonryColumns(useSafeAreaFrame().width, spacing.md, spacing.sm);
  // A cover is three quarters as high as it is wide, so a column of 180 gives a block of 135.
  // Indexes will do as keys, as the shapes are all alike and are not reordered.
  return (
    <View role="progressbar" aria-label="加载中" style={styles.columns}>
      {Array.from({ length: count }, (_, column) => (
        <View key={column} style={styles.column}>
          {Array.from({ length: CARDS_IN_COLUMN }, (_, place) => (
            <View key={place} style={styles.card}>
              <View style={[styles.block, { height: colWidth * 0.75 }]} />
              <View style={[styles.bar, { width: '85%' }]} />
              <View style={[styles.bar, { width: '55%' }]} />
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: spacing.sm, paddingHorizontal: spacing.md },
  column: { flex: 1, gap: spacing.sm },
  card: {
    gap: spacing.sm,
    paddingBottom: spacing.md,
    borderRadius: radius.md,
    overflow: 'hidden',
    backgroundColor: colors.surface,
  },
  block: { backgroundColor: colors.border },
  bar: { height: 12, marginLeft: 10, borderRadius: radius.pill, backgroundColor: colors.border },
});
