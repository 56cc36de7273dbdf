/*
 * Draws one club of the directory as a card, with a row below for each stadium in matchedStadiums.
 * The upper part opens the club's page and each row opens its venue's page, all through the push
 * of the current pane. ClubLines decides which facts are worth showing: zero figures are mostly
 * left out instead of printed.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { cardStyles } from '@/components/match/cardStyles';
import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Card, colors, Icon, Picture, radius, RatingStars, spacing, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { sportChips } from '@/lib/club/rules';
import type { Club, MatchedStadium } from '@/lib/club/types';
import { distanceText, formatCount, rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { setHandoff } from '@/lib/navigation/handoff';
import { usePaneNav } from '@/lib/navigation/pane';
import { useListCover } from '@/lib/sports/cover';

import { ClubCover } from './ClubCover';
import { Fact } from './Fact';

/** A club in the directory, and under it those of its stadiums that the search found. */
export function ClubCard({ club }: { club: Club }) {
  const { push } = usePaneNav();
  // Ties the card's outline to the route and the club's id, the same id that open puts into the
  // path.
  const outline = useSplitSelectStyle('/club/[id]', club.id);
  const cover = useListCover();

  // A club with id 7 is handed off under the key "club:7" and opened at "/club/7". The handoff
  // comes before the push, so that the data is already in place when the page first renders.
  function open() {
    setHandoff(`club:${club.id}`, club);
    push(`/club/${club.id}`);
  }

  // The matched rows are siblings of the club's Pressable, not children. A press on a row
  // therefore opens only the venue, and the pressed style of one part leaves the others alone.
  return (
    <Card style={outline}>
      <Pressable
        role="link"
        onPress={open}
        style={({ pressed }) => [styles.club, pressed && cardStyles.pressed]}
      >
        <ClubCover club={club} style={[styles.cover, cover]} />
        <ClubLines club={club} />
      </Pressable>
      {club.matchedStadiums.map((stadium) => (
        <MatchedRow
          key={stadium.stadiumId}
          stadium={stadium}
          onPress={() => push(`/venue/${stadium.stadiumId}`)}
        />
      ))}
    </Card>
  );
}

/**
 * The text lines beside the cover. Conditions are written as !! or > 0 so that they yield false: a
 * bare 0 or string would otherwise become a child of a View, and React Native takes text only
 * inside Text.
 */
function ClubLines({ club }: { club: Club }) {
  const { ratingScore, reviewCount, minPrice, stadiumCount, coachCount, nearestDistance } = club;
  // A score of 0 counts as unrated. The line below the stars starts with "暂无评价" for an unrated
  // club, or with the review count when there is one, and the price follows after a dot. A rated
  // club with 0 reviews has nothing before its price, so follows is false and no dot is drawn. The
  // stadium count further down is shown even at 0 and always comes first on its line, so the facts
  // after it can take a dot unconditionally.
  const isRated = ratingScore > 0;
  return (
    <View style={styles.lines}>
      <View style={styles.title}>
        {!!club.logo && <Picture uri={club.logo} style={styles.logo} />}
        <Text numberOfLines={1} style={cardStyles.name}>
          {club.name}
        </Text>
        {club.isAuthorized && stadiumCount > 0 && (
          <Icon name="shield-checkmark" size={14} color={colors.primary} />
        )}
      </View>
      {(club.hasCard || club.payEnabled) && (
        <View style={styles.line}>
          {club.hasCard && <Tag text="有卡" icon="card" color={colors.accent} />}
          {club.payEnabled && <Tag text="交易保障" icon="checkmark-circle" color={colors.teal} />}
        </View>
      )}
      {isRated && (
        <View style={styles.line}>
          <RatingStars score={ratingScore} size={11} />
          <Text style={cardStyles.score}>{rating(ratingScore)}</Text>
        </View>
      )}
      {/* A line of their own: beside the stars they fit on some cards only. */}
      <View style={styles.line}>
        {!isRated && <Fact text="暂无评价" />}
        {isRated && reviewCount > 0 && <Fact text={`${formatCount(reviewCount)}条点评`} />}
        {minPrice > 0 && (
          <Fact follows={!isRated || reviewCount > 0} text={`${yuan(minPrice)}起`} color={colors.accent} />
        )}
      </View>
      {club.sports.length > 0 && (
        <View style={styles.line}>
          {sportChips(club).map((sport) => (
            <Tag key={sport} text={sport} color={colors.inkSecondary} />
          ))}
        </View>
      )}
      <View style={styles.line}>
        <Fact icon="business-outline" text={`${stadiumCount} 家场馆`} />
        {coachCount > 0 && <Fact follows icon="person-outline" text={`${coachCount} 教练`} />}
        {nearestDistance > 0 && (
          <Fact follows icon="navigate" text={distanceText(nearestDistance)} color={colors.primary} />
        )}
      </View>
    </View>
  );
}

/**
 * The address and the distance are optional: an empty address leaves the name alone in the row,
 * and a distance of 0 is not shown.
 */
function MatchedRow({ stadium, onPress }: { stadium: MatchedStadium; onPress: () => void }) {
  return (
    <Pressable
      role="link"
      onPress={onPress}
      style={({ pressed }) => [styles.matched, pressed && cardStyles.pressed]}
    >
      <Icon name="location-outline" size={16} color={colors.primary} />
      <View style={cardStyles.fill}>
        <Text numberOfLines={1} style={textStyles.label}>
          {stadium.name}
        </Text>
        {!!stadium.address && (
          <Text numberOfLines={1} style={textStyles.captionMuted}>
            {stadium.address}
          </Text>
        )}
      </View>
      {stadium.distance > 0 && <Text style={textStyles.captionMuted}>{distanceText(stadium.distance)}</Text>}
      <Icon name="chevron-forward" size={14} color={colors.inkTertiary} />
    </Pressable>
  );
}

/**
 * The lines wrap, so tags that do not fit move to a new row. The lines column takes flex 1, which
 * gives the one-line name a width to be cut at.
 */
const styles = StyleSheet.create({
  club: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: spacing.sm },
  cover: { borderRadius: radius.sm + 2 },
  lines: { flex: 1, gap: 3 },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  logo: { width: 18, height: 18, borderRadius: radius.pill },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 3, rowGap: 2 },
  matched: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    marginHorizontal: spacing.md,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
});
