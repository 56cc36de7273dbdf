import { StyleSheet, View } from 'react-native';

import { tenthsText } from '@/lib/format/display';
import { colors } from '@/lib/theme/tokens';

import { Icon } from './Icon';

const GAP = 2;

/** `score` runs from 0 to 50. */
export function RatingStars({ score, size = 12 }: { score: number; size?: number }) {
  const side = size + 2;
  const width = side * 5 + GAP * 4;
  const filled = Math.min(1, Math.max(0, score / 50));

  const tiles = (backgroundColor: string) =>
    [1, 2, 3, 4, 5].map((star) => (
      <View key={star} style={[styles.tile, { width: side, height: side, backgroundColor }]}>
        <Icon name="star" size={size - 2} color={colors.white} />
      </View>
    ));

  return (
    <View accessible role="img" aria-label={`${tenthsText(score)} 分`} style={[styles.row, { width }]}>
      {tiles(colors.ratingEmpty)}
      <View style={[styles.row, styles.fill, { width: width * filled }]}>{tiles(colors.rating)}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP },
  fill: { position: 'absolute', top: 0, left: 0, overflow: 'hidden' },
  tile: { alignItems: 'center', justifyContent: 'center', borderRadius: 2 },
});
