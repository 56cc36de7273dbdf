/*
 * Draws one store's card from a single course record: a head that leads to the store, the record's
 * own lesson as the featured one, and the remaining lessons in a fold. campusOverview splits the
 * record into these parts. A folded row reports only its schedule id, so campusListing first makes
 * a listing for that lesson out of the record, and handOverCourse then gives the route to open.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { handOverCourse } from '@/lib/course/handOver';
import { lessonPrice } from '@/lib/course/labels';
import type { CourseListing } from '@/lib/course/types';
import { distanceText } from '@/lib/format/display';
import { campusListing, campusOverview, lessonRows, quotaText } from '@/lib/match/cards';
import { venuePage } from '@/lib/venue/handOver';

import { cardStyles } from './cardStyles';
import { Featured } from './Featured';
import { StoreHead } from './StoreHead';
import { Fold } from './Fold';

/** A store with one lesson put forward and its others folded. */
export function CampusCourseCard({ c, today }: { c: CourseListing; today: Date }) {
  // `others` become the rows of the fold, while `hidden` is the number of lessons announced after
  // them in a link to the store.
  const { summary, others, hidden } = campusOverview(c);
  const name = c.stadiumName || '门店';
  // Shared by the head and the link at the end of the fold. The record's date goes along with the
  // store's id.
  const openStore = () => router.push(venuePage(c.stadiumId, c.date));

  return (
    <Card role="article" aria-label={name}>
      <StoreHead
        club={c}
        name={name}
        sport={c.sportType}
        summary={summary}
        distance={distanceText(c.distanceKm)}
        onPress={openStore}
      />
      <Featured
        session={c}
        today={today}
        title={c.name}
        price={lessonPrice(c.price)}
        quota={quotaText(c)}
        onPress={() => router.push(handOverCourse(c))}
      >
        <View style={[cardStyles.line, styles.coach]}>
          <Avatar size={18} uri={c.coachAvatar} name={c.coachName} />
          <Text numberOfLines={1} style={cardStyles.note}>
            {c.coachName || '专业教练'}
          </Text>
          <Tag text="授课教练" color={colors.teal} />
        </View>
      </Featured>
      <Fold
        key={c.stadiumId}
        rows={lessonRows(others, today)}
        unit="个时段"
        onOpen={(scheduleId) => router.push(handOverCourse(campusListing(c, scheduleId)))}
        end={
          hidden > 0 && (
            <Pressable role="link" onPress={openStore} style={[cardStyles.line, styles.rest]}>
              <Text style={textStyles.captionMuted}>{`还有 ${hidden} 个时段，去门店看全部`}</Text>
              <Icon name="arrow-forward" size={13} color={colors.inkSecondary} />
            </Pressable>
          )
        }
      />
    </Card>
  );
}

/**
 * The coach's line may wrap, so a long name can push the tag onto a second line.
 */
const styles = StyleSheet.create({
  coach: { flexWrap: 'wrap' },
  rest: { justifyContent: 'center', paddingVertical: spacing.sm },
});
