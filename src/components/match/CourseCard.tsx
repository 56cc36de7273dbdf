/*
 * Draws one lesson as a card with its time, course, place, quota, coach and price, and opens that
 * lesson when pressed. On request it also folds the other lessons of the same record underneath.
 * Both the card and the folded rows go through one open function, which hands the lesson over and
 * navigates; a row's schedule id is first turned into a listing by campusListing.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Card, colors, spacing, textStyles } from '@/components/ui';
import { handOverCourse } from '@/lib/course/handOver';
import { lessonPrice } from '@/lib/course/labels';
import type { CourseListing } from '@/lib/course/types';
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { campusListing, campusOverview, isSoldOut, lessonRows, quotaText } from '@/lib/match/cards';
import { courseDateLabel } from '@/lib/match/dates';

import { cardStyles } from './cardStyles';
import { TimeColumn } from './TimeColumn';
import { Fold } from './Fold';

interface CourseCardProps {
  c: CourseListing;
  today: Date;
  /** Folds the lessons that came with the record under it. */
  withSessions?: boolean;
}

export function CourseCard({ c, today, withSessions = false }: CourseCardProps) {
  // Left empty unless asked for, and Fold draws nothing for an empty list.
  const others = withSessions ? campusOverview(c).others : [];
  // With other lessons the card contains the fold's own button and links, so its role changes from
  // link to article and it is labelled with the course name. It also drops the plain "另有 … 个时段"
  // note, since the fold states its own count. Without a fold, a sessionCount of 4 reads "另有 3
  // 个时段", because this lesson is one of the four.
  const hasOthers = others.length > 0;
  const open = (lesson: CourseListing) => router.push(handOverCourse(lesson));

  return (
    <Card
      role={hasOthers ? 'article' : 'link'}
      aria-label={hasOthers ? c.name : undefined}
      onPress={() => open(c)}
    >
      <View style={cardStyles.body}>
        <View style={cardStyles.row}>
          <TimeColumn start={c.startTime} end={c.endTime} />
          <View style={cardStyles.column}>
            <Text numberOfLines={2} style={textStyles.title}>
              {c.name}
            </Text>
            <Text numberOfLines={1} style={textStyles.captionMuted}>
              {c.stadiumName}
            </Text>
            <Text style={textStyles.captionFaint}>
              {joined([courseDateLabel(c.date, today), distanceText(c.distanceKm)])}
            </Text>
          </View>
          <Text style={[textStyles.link, isSoldOut(c) && styles.soldOut]}>{quotaText(c)}</Text>
        </View>
        <View style={[cardStyles.line, styles.foot]}>
          <Avatar size={22} uri={c.coachAvatar} name={c.coachName} />
          <Text numberOfLines={1} style={cardStyles.note}>
            {c.coachName || '专业教练'}
          </Text>
          {c.sessionCount > 1 && !hasOthers && (
            <Text style={textStyles.captionFaint}>{`另有 ${c.sessionCount - 1} 个时段`}</Text>
          )}
          <Text style={[cardStyles.price, styles.end]}>{lessonPrice(c.price)}</Text>
        </View>
      </View>
      <Fold
        key={c.scheduleId}
        rows={lessonRows(others, today)}
        unit="个时段"
        onOpen={(scheduleId) => open(campusListing(c, scheduleId))}
      />
    </Card>
  );
}

/**
 * The automatic left margin of `end` takes up the free space in the foot, which keeps the price at
 * the right edge whether or not the note about other lessons is there.
 */
const styles = StyleSheet.create({
  soldOut: { color: colors.inkDisabled },
  foot: { paddingTop: spacing.sm, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  end: { marginLeft: 'auto' },
});
