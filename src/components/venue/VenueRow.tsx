/*
 * One venue in a list, as a card: cover, brand and branch, rating, place, bookable kinds and
 * lowest price. Values that are missing or zero drop out of their line or are replaced by a short
 * text, so a sparse venue still makes a proper row. A press records the click and then opens the
 * venue through the pane's own navigation, with the venue handed over. The layout changes with
 * useOneColumn, which decides where the branch name goes.
 */
import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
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
  useOneColumn,
} from '@/components/ui';
import { formatCount, rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { usePaneNav } from '@/lib/navigation/pane';
import { useListCover } from '@/lib/sports/cover';
import { handOverVenue } from '@/lib/venue/handOver';
import { splitBranch, whereText } from '@/lib/venue/rules';
import { StadiumEvent, trackStadium } from '@/lib/venue/trackApi';
import type { Venue } from '@/lib/venue/types';

import { Tag } from './Tag';

export function VenueRow({ v, favorite = false }: { v: Venue; favorite?: boolean }) {
  const { push } = usePaneNav();
  // Comes last in the card's style list, so what it sets wins over the row's own style.
  const outline = useSplitSelectStyle('/venue/[id]', v.stadiumId);
  // When this is empty, the whole line goes, pin icon included.
  const where = whereText(v);
  const { brand, branch } = splitBranch(v.name);
  const oneColumn = useOneColumn();
  const cover = useListCover();
  // Built once and placed in one of two spots: on the title line beside the brand, or on a line of
  // its own when there is one column. The double negation turns an empty branch into false,
  // because React Native does not accept a bare string outside Text.
  const branchName = !!branch && (
    <Text numberOfLines={1} style={[styles.branch, !oneColumn && styles.beside]}>
      {branch}
    </Text>
  );

  // The click is recorded before the push, and nothing waits for its result. handOverVenue returns
  // the route that push takes.
  function open() {
    trackStadium(v.stadiumId, StadiumEvent.Click);
    push(handOverVenue(v));
  }

  // Rating and review count are tested separately, so a venue with reviews but a score of 0 shows
  // both "no rating" and its count. The price needs a value above 0, while the chevron beside it
  // is drawn in either case.
  return (
    <Card onPress={open} style={[styles.card, outline]}>
      <View>
        <Picture uri={v.coverImage} style={[styles.cover, cover]} />
        {favorite && (
          <View style={styles.mark}>
            <Tag text="已收藏" icon="bookmark" color={colors.amber} />
          </View>
        )}
      </View>
      <View style={styles.lines}>
        <View style={styles.title}>
          <Text numberOfLines={1} style={styles.brand}>
            {brand}
          </Text>
          {!oneColumn && branchName}
          {v.isAuthorized && <Icon name="shield-checkmark" size={14} color={colors.primary} />}
        </View>
        {oneColumn && branchName}
        <View style={styles.line}>
          {v.ratingScore > 0 ? (
            <>
              <RatingStars score={v.ratingScore} size={11} />
              <Text style={styles.score}>{rating(v.ratingScore)}</Text>
            </>
          ) : (
            <Text style={styles.quiet}>暂无评分</Text>
          )}
          {v.reviewCount > 0 && (
            <Text numberOfLines={1} style={styles.quiet}>{`${formatCount(v.reviewCount)} 条点评`}</Text>
          )}
        </View>
        {!!where && (
          <View style={styles.line}>
            <Icon name="location-outline" size={12} color={colors.inkTertiary} />
            <Text numberOfLines={1} style={styles.where}>
              {where}
            </Text>
          </View>
        )}
        <View style={[styles.line, styles.foot]}>
          {v.bookableSpace && <Tag text="可订场" color={colors.primary} />}
          {v.bookableCourse && <Tag text="可约课" color={colors.teal} />}
          <View style={[styles.line, styles.end]}>
            {v.minPrice > 0 && (
              <Text style={styles.price}>
                {yuan(v.minPrice)}
                <Text style={styles.quiet}> 起</Text>
              </Text>
            )}
            <Icon name="chevron-forward" size={13} color={colors.inkDisabled} />
          </View>
        </View>
      </View>
    </Card>
  );
}

/**
 * The mark lays a surface-coloured ground under the favourite tag and repeats the tag's corner
 * radius of 4, so that no corner sticks out over the cover. The beside style lets the branch keep
 * its width up to 60% of the line, which leaves the shrinking to the brand. The end style grows to
 * fill its line, which keeps the price at the right edge even after it has wrapped.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: spacing.sm, padding: spacing.sm },
  cover: { borderRadius: radius.sm + 2 },
  lines: { flex: 1, justifyContent: 'space-between', paddingVertical: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  mark: { position: 'absolute', top: 6, left: 6, borderRadius: 4, backgroundColor: colors.surface },
  title: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  // The branch tells a chain's venues apart, so the brand is cut first.
  brand: { flexShrink: 1, fontSize: 14, fontWeight: font.weight.bold, color: colors.ink },
  branch: textStyles.tag,
  beside: { flexShrink: 0, maxWidth: '60%' },
  score: { ...textStyles.caption, fontWeight: font.weight.bold, color: colors.rating },
  quiet: { ...textStyles.microFaint, flexShrink: 1, fontWeight: font.weight.regular },
  where: { ...textStyles.captionMuted, flexShrink: 1 },
  // On a narrow phone the price takes a line of its own rather than being cut.
  foot: { flexWrap: 'wrap' },
  end: { flexGrow: 1, justifyContent: 'flex-end' },
  price: { fontSize: 14, fontWeight: font.weight.heavy, color: colors.accent },
});
