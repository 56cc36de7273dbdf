/*
 * Draws one entry of a ranking as a pressable card with its place, a picture, the name and a few
 * facts. It has no state of its own beyond the line limit for the name. Facts that are missing or
 * zero are left out, so the card shrinks to what is known and shows no empty labels.
 */
import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  colors,
  font,
  Icon,
  Picture,
  radius,
  RatingStars,
  spacing,
  textStyles,
  useLines,
} from '@/components/ui';
import { distanceText, formatCount, rating } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import type { RankItem } from '@/lib/rank/types';

import { RankBadge } from './RankBadge';

/**
 * The whole item goes back to the caller, so a list can share one handler among its cards.
 */
export function RankCard({ item, onPress }: { item: RankItem; onPress: (item: RankItem) => void }) {
  // The cover falls back to the club's logo, for an empty string as well as for a missing one. The
  // small logo sits inside the club line, so it needs a club name to appear. A score of 0 hides
  // the stars, and 0 reviews pass false to joined instead of "0 条点评".
  const { name, clubName, clubLogo, ratingScore, reviewCount } = item;
  // The limit for the name comes from a hook, while the club name is fixed at one line.
  const nameLines = useLines(1);
  return (
    <Card role="article" aria-label={name} onPress={() => onPress(item)} style={styles.card}>
      <RankBadge rank={item.rank} />
      <Picture uri={item.coverImage || clubLogo} style={styles.cover} />
      <View style={styles.texts}>
        <Text numberOfLines={nameLines} style={textStyles.title}>
          {name}
        </Text>
        {!!clubName && (
          <View style={styles.line}>
            {!!clubLogo && <Picture uri={clubLogo} style={styles.logo} />}
            <Text numberOfLines={1} style={styles.club}>
              {clubName}
            </Text>
          </View>
        )}
        <View style={[styles.line, styles.wrapping]}>
          {ratingScore > 0 && (
            <>
              <RatingStars score={ratingScore} size={9} />
              <Text style={styles.score}>{rating(ratingScore)}</Text>
            </>
          )}
          <Text style={textStyles.microMuted}>
            {joined([reviewCount > 0 && `${formatCount(reviewCount)} 条点评`, distanceText(item.distanceKm)])}
          </Text>
        </View>
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />
    </Card>
  );
}

/**
 * flexShrink lets a long club name give way and be cut off beside its logo. The facts line wraps
 * instead, so its text can move below the stars.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.md,
    paddingRight: spacing.sm,
  },
  cover: { width: 72, height: 56, borderRadius: radius.sm },
  texts: { flex: 1, gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  wrapping: { flexWrap: 'wrap' },
  logo: { width: 14, height: 14, borderRadius: radius.pill },
  club: { ...textStyles.micro, flexShrink: 1, color: colors.primary },
  score: { ...textStyles.caption, fontWeight: font.weight.bold, color: colors.rating },
});
