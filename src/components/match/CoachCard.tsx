/*
 * Draws a coach's card with rating, hourly price, skills, place and, if given, free hours.
 * Pressing it stores the listing under the coach's id and then opens the coach's page, with the
 * slots of the first free run in the query. The same card serves two kinds of list, and `listed`
 * decides how unknown values appear.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Card, colors, Icon, IconLine, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import type { CoachRun } from '@/lib/coach/rules';
import type { CoachListing } from '@/lib/coach/types';
import { distanceText, rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { qs } from '@/lib/http/qs';
import { coachFacts, coachHours } from '@/lib/match/cards';
import { setHandoff } from '@/lib/navigation/handoff';

import { cardStyles } from './cardStyles';

/**
 * Further skills are cut off without a hint.
 */
const SHOWN_SKILLS = 4;
const SHOWN_HOURS = 2;

interface CoachCardProps {
  c: CoachListing;
  /** For the list of all coaches, where every card has the same fields, even unknown ones, and no distance. */
  listed?: boolean;
  /** Hours of one day. The first is chosen when the member books. */
  free?: { runs: readonly CoachRun[]; today: Date };
}

/**
 * `listed` changes three things: the rating appears even with no votes, the price appears even
 * when it is 0 instead of "价格面议", and the distance is left out.
 */
export function CoachCard({ c, listed = false, free }: CoachCardProps) {
  // Undefined when no hours are given or the list of runs is empty. The line of hours is then
  // missing and no slot is passed on.
  const first = free?.runs[0];
  const showsRating = listed || c.ratingCount > 0;

  function open() {
    // Stored before the navigation, so that it is already there when the page opens. The key holds
    // the same id as the route.
    setHandoff(`coach:${c.coachId}`, c);
    // A run with several slots sends them all, so ids 12 and 13 become "12,13". A run without
    // slotIds sends its single slotId.
    router.push(`/coach/${c.coachId}${qs({ slot: first?.slotIds?.join(',') ?? first?.slotId })}`);
  }

  return (
    <Card onPress={open} style={cardStyles.body}>
      <View style={cardStyles.row}>
        <Avatar size={56} uri={c.avatar} name={c.nickname} />
        <View style={cardStyles.column}>
          <View style={cardStyles.line}>
            <Text numberOfLines={1} style={cardStyles.name}>
              {c.nickname}
            </Text>
            {!!c.levelLabel && <Tag text={`Lv.${c.levelLabel}`} color={colors.primary} />}
          </View>
          <Text numberOfLines={1} style={textStyles.captionMuted}>
            {coachFacts(c)}
          </Text>
          <View style={cardStyles.line}>
            <Icon name="star" size={12} color={colors.star} />
            {showsRating && <Text style={cardStyles.score}>{rating(c.avgRating)}</Text>}
            <Text style={textStyles.captionFaint}>{showsRating ? `(${c.ratingCount})` : '暂无评分'}</Text>
          </View>
        </View>
        {listed || c.pricePerHour > 0 ? (
          <View style={styles.rate}>
            <Text style={cardStyles.price}>{yuan(c.pricePerHour)}</Text>
            <Text style={cardStyles.unit}>/ 小时</Text>
          </View>
        ) : (
          <Text style={textStyles.detailMuted}>价格面议</Text>
        )}
      </View>
      {c.skillTags.length > 0 && (
        <View style={[cardStyles.line, styles.skills]}>
          {c.skillTags.slice(0, SHOWN_SKILLS).map((skill) => (
            <Tag key={skill} text={skill} color={colors.inkSecondary} />
          ))}
        </View>
      )}
      {!!c.serviceLocationName && (
        <IconLine
          icon="location-outline"
          text={joined([c.serviceLocationName, !listed && distanceText(c.distance)])}
        />
      )}
      {free && first && (
        <IconLine icon="time-outline" text={coachHours(free.runs, free.today, SHOWN_HOURS)} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  rate: { alignItems: 'flex-end' },
  skills: { flexWrap: 'wrap' },
});
