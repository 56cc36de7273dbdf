/*
 * Draws a rank number on a small round disc.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, textStyles } from '@/components/ui';

/**
 * Ordered by place: rank 1 takes the first colour.
 */
const MEDALS = ['#F5B301', '#A8B3C2', '#CD8B52'];

/** A place on a board; the first three wear a medal's colour. */
export function RankBadge({ rank }: { rank: number }) {
  // Rank 4 reads index 3, which is undefined, so the disc turns to the plain surface colour and
  // the number to grey instead of white.
  const medal = MEDALS[rank - 1];
  return (
    <View style={[styles.disc, { backgroundColor: medal ?? colors.surfaceAlt }]}>
      <Text style={[styles.number, { color: medal ? colors.white : colors.inkTertiary }]}>{rank}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: radius.pill },
  number: { ...textStyles.caption, fontWeight: font.weight.heavy },
});
