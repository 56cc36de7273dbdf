import { StyleSheet, View } from 'react-native';

import { tenthsText } from '@/lib/format/display';
import { colors } from '@/lib/theme/tokens';

import { Icon } from './Icon';

/** `score` runs from 0 to 50. */
export function RatingStars({ score, size = 12 }: { score: number; size?: number }) {
  const side = size + 2;

  function tile(star: number) {
    const filled = score / 10 - star;
    return (
      <View key={star} style={[styles.tile, filled >= 1 && styles.full, { width: side, height: side }]}>
        {filled > 0 && filled < 1 && <View style={[styles.part, styles.full, { width: side * filled }]} />}
        <Icon name="star" size={size - 2} color={colors.white} style={styles.star} />
      </View>
    );
  }

  return (
    <View accessible role="img" aria-label={`${tenthsText(score)} 分`} style={styles.row}>
      {[0, 1, 2, 3, 4].map(tile)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2 },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    backgroundColor: colors.ratingEmpty,
  },
  full: { backgroundColor: colors.rating },
  part: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    borderTopLeftRadius: 2,
    borderBottomLeftRadius: 2,
  },
  // Keeps the star above the partial fill in a browser.
  star: { position: 'relative' },
});
