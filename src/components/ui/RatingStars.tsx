import { StyleSheet, View } from 'react-native';

import { tenthsText } from '@/lib/format/display';
import { colors } from '@/lib/theme/tokens';

import { Icon } from './Icon';

/** `score` runs from 0 to 50. */
export function RatingStars({ score, size = 12 }: { score: number; size?: number }) {
  const side = size + 2;
  const tileSize = { width: side, height: side, lineHeight: side };

  function tile(star: number) {
    const filled = score / 10 - star;
    const isPart = filled > 0 && filled < 1;
    // The tile is drawn by its own background, since lists hold hundreds of stars. Only a partly filled star needs
    // more.
    const icon = (
      <Icon
        key={star}
        name="star"
        size={size - 2}
        color={colors.white}
        style={[styles.tile, tileSize, filled >= 1 && styles.full, isPart && styles.clear]}
      />
    );
    if (!isPart) return icon;
    return (
      <View key={star} style={styles.tile}>
        <View style={[styles.part, styles.full, { width: side * filled }]} />
        {icon}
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
  tile: { borderRadius: 2, backgroundColor: colors.ratingEmpty, textAlign: 'center' },
  full: { backgroundColor: colors.rating },
  clear: { backgroundColor: 'transparent' },
  part: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    borderTopLeftRadius: 2,
    borderBottomLeftRadius: 2,
  },
});
