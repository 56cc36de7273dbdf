/*
 * Draws one stadium of a club as a card that can be pressed, with a booking button where bookingOf
 * offers one. A press on the card goes to the caller's onPress, while the button hands over the
 * venue's name and pushes the booking's own route. Distance, rating and price are each left out
 * when there is no figure for them.
 */
import type { Href } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { cardStyles } from '@/components/match/cardStyles';
import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Button, Card, colors, Picture, radius, RatingStars, spacing, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { bookingOf } from '@/lib/club/rules';
import type { ClubStadium } from '@/lib/club/types';
import { distanceText, rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { usePaneBack, usePaneNav } from '@/lib/navigation/pane';
import { useListCover } from '@/lib/sports/cover';
import { handOverVenueName } from '@/lib/venue/handOver';

interface StadiumRowProps {
  stadium: ClubStadium;
  /**
   * Comes from the caller, not from the stadium; at 0 or below the distance tag is left out.
   */
  km: number;
  onPress: () => void;
}

export function StadiumRow({ stadium, km, onPress }: StadiumRowProps) {
  const { push } = usePaneNav();
  // Inside a pane the selection outline is not applied, though the hook that makes it still runs,
  // as hooks must run on every render.
  const { inPane } = usePaneBack();
  const outline = useSplitSelectStyle('/venue/[id]', stadium.stadiumId);
  // Without a booking there is no button, and the figures take the whole foot of the card.
  const booking = bookingOf(stadium);
  const cover = useListCover();

  // The name is handed over before the push, so that the booking page can find it from its first
  // render. The button lies inside the pressable card, and the inner one takes the touch, so
  // onPress does not run as well.
  function book(href: Href) {
    handOverVenueName(stadium.stadiumId, stadium.name);
    push(href);
  }

  return (
    <Card onPress={onPress} style={[styles.card, !inPane && outline]}>
      <Picture uri={stadium.coverImage} style={[styles.cover, cover]} />
      <View style={styles.lines}>
        <View style={styles.title}>
          {/* Two lines, since the name ends with the branch, by which a club's venues differ. */}
          <Text numberOfLines={2} style={styles.name}>
            {stadium.name}
          </Text>
          {km > 0 && <Tag icon="navigate" text={distanceText(km)} color={colors.primary} />}
        </View>
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {stadium.address}
        </Text>
        <View style={styles.foot}>
          <View style={styles.figures}>
            {stadium.ratingScore !== 0 && (
              <View style={styles.line}>
                <RatingStars score={stadium.ratingScore} size={11} />
                <Text style={cardStyles.score}>{rating(stadium.ratingScore)}</Text>
              </View>
            )}
            {stadium.minPrice !== 0 && (
              <Text style={cardStyles.price}>
                {yuan(stadium.minPrice)}
                <Text style={cardStyles.unit}> 起</Text>
              </Text>
            )}
          </View>
          {booking && <Button title={booking.label} size="sm" onPress={() => book(booking.href)} />}
        </View>
      </View>
    </Card>
  );
}

/**
 * The transparent border reserves its 1.5 at all times, so an outline that merely colours it moves
 * nothing. The auto top margin pushes the foot to the bottom when the cover is taller than the
 * text.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: spacing.sm,
    marginHorizontal: spacing.md,
    padding: spacing.sm,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  cover: { borderRadius: radius.sm + 2 },
  lines: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  title: { flexDirection: 'row', gap: spacing.xs },
  name: { ...textStyles.labelBold, flex: 1 },
  foot: { flexDirection: 'row', alignItems: 'flex-end', marginTop: 'auto' },
  figures: { flex: 1, gap: 2 },
});
