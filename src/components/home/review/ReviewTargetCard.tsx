/*
 * A card that names the venue or coach a review is about and opens it when pressed. It can be
 * drawn at once from the name and isCoach alone; the rating, facts and starting price join in when
 * a venue is passed. All the card's text apart from the name depends on that venue, so a coach's
 * card stays at the name and an icon.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, FallbackImage, Icon, radius, spacing, textStyles } from '@/components/ui';
import { rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { venueMetaText } from '@/lib/home/review';
import type { StadiumDetail } from '@/lib/venue/types';

interface ReviewTargetCardProps {
  name: string;
  /**
   * Picks the fallback icon. It is separate from venue because a null venue may also be one that
   * is still loading.
   */
  isCoach: boolean;
  /** Null for a coach, and until it has loaded. */
  venue: StadiumDetail | null;
  onPress: () => void;
}

/**
 * A rating or lowest price of 0 counts as unknown and is left out, so the card never shows a score
 * of zero or a price from nothing. The facts line has no such check and appears with any venue.
 */
export function ReviewTargetCard({ name, isCoach, venue, onPress }: ReviewTargetCardProps) {
  return (
    <Card flat aria-label={name} onPress={onPress} style={styles.card}>
      <FallbackImage
        sources={[venue?.coverImage]}
        style={styles.cover}
        fallback={
          <View style={styles.cover}>
            <Icon name={isCoach ? 'person-outline' : 'storefront-outline'} color={colors.inkTertiary} />
          </View>
        }
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.title}>
          {name}
        </Text>
        {venue && (
          <View style={styles.meta}>
            {venue.ratingScore > 0 && (
              <>
                <Icon name="star" size={12} color={colors.star} />
                <Text style={styles.score}>{rating(venue.ratingScore)}</Text>
              </>
            )}
            <Text numberOfLines={1} style={styles.facts}>
              {venueMetaText(venue)}
            </Text>
          </View>
        )}
        {venue && venue.minPrice > 0 && <Text style={styles.price}>{`${yuan(venue.minPrice)} 起`}</Text>}
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />
    </Card>
  );
}

/**
 * The cover style serves both the image and the box behind the fallback icon, so the card keeps
 * its shape whichever is drawn. Its centring is there for the icon.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: 10,
    backgroundColor: colors.bg,
  },
  cover: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.border,
  },
  texts: { flex: 1, gap: 3 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  score: { ...textStyles.caption, marginRight: spacing.xs },
  facts: { ...textStyles.captionMuted, flex: 1 },
  price: { ...textStyles.labelBold, color: colors.accent },
});
