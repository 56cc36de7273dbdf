/*
 * Draws a venue as a card that opens the venue's page or, with `book`, one of its slots. The slot
 * found for `book` decides the day and the price on the card; without it the venue's minimum price
 * is used. A press hands the venue over first and navigates after that.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, IconLine, Picture, radius, RatingStars, spacing, textStyles } from '@/components/ui';
import { rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { serverDate } from '@/lib/http/serverClock';
import { firstSlotHref, firstSlotOf, isOffline, venueSlotLine } from '@/lib/match/cards';
import { courseDateLabel } from '@/lib/match/dates';
import { handOverVenue } from '@/lib/venue/handOver';
import type { AvailableSpaceVenue, Venue } from '@/lib/venue/types';

import { cardStyles } from './cardStyles';

interface VenueCardProps {
  v: Venue | AvailableSpaceVenue;
  today: Date;
  /** Leads straight to the first free slot, on the day that is `dateIndex` days from today. */
  book?: { dateIndex: number };
}

export function VenueCard({ v, today, book }: VenueCardProps) {
  // A card that leads to a slot shows the day and the price of that slot.
  const slot = book && firstSlotOf(v);
  // Without `book` there is no slot, so no day label is made. The label counts from the `today`
  // passed in, while `open` asks for the server's date at the moment of the press.
  const slotLine = joined([slot && courseDateLabel(slot.date, today), venueSlotLine(v)], ' ');
  const slotPrice = slot?.price;
  // `||` rather than `??`, so that a slot price of 0 also falls back to the minimum. With a slot
  // at 80 and a minimum of 50 the card shows 80; without `book` it shows 50 followed by 起. If both
  // are 0, the words 查看价格 stand in for a price.
  const price = slotPrice || v.minPrice;

  function open() {
    // The hand-over runs whichever target is taken. Its result is the way out both without `book`
    // and when `firstSlotHref` yields null or undefined.
    const page = handOverVenue(v);
    router.push((book && firstSlotHref(v, book.dateIndex, serverDate())) ?? page);
  }

  return (
    <Card onPress={open} style={styles.card}>
      <Picture uri={v.coverImage} style={styles.cover} />
      <View style={cardStyles.column}>
        <Text numberOfLines={2} style={textStyles.title}>
          {v.name}
        </Text>
        <IconLine icon="location-outline" text={v.address} />
        {!!v.clubName && (
          <Text numberOfLines={1} style={textStyles.captionFaint}>
            {v.clubName}
          </Text>
        )}
        {!!slotLine && (
          <Text numberOfLines={2} style={styles.slot}>
            {slotLine}
          </Text>
        )}
        {isOffline(v) && <Text style={textStyles.captionMuted}>暂不能在线预订</Text>}
        <View style={[cardStyles.line, styles.foot]}>
          {v.ratingScore > 0 && (
            <>
              <RatingStars score={v.ratingScore} size={10} />
              <Text style={cardStyles.score}>{rating(v.ratingScore)}</Text>
            </>
          )}
          {price > 0 ? (
            <Text style={[cardStyles.price, styles.end]}>
              {yuan(price)}
              {!slotPrice && <Text style={cardStyles.unit}> 起</Text>}
            </Text>
          ) : (
            <Text style={[textStyles.link, styles.end]}>查看价格</Text>
          )}
        </View>
      </View>
    </Card>
  );
}

/**
 * The automatic margins push the foot to the bottom of the column and the price to the right edge,
 * even when there is no rating beside it.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: spacing.md, padding: spacing.md },
  cover: { width: 96, minHeight: 96, borderRadius: radius.md },
  slot: { ...textStyles.caption, color: colors.primary },
  foot: { flexWrap: 'wrap', marginTop: 'auto' },
  end: { marginLeft: 'auto' },
});
