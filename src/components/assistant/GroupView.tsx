/*
 * Turns a group of results from the assistant into a column of numbered cards. The kind of the
 * group decides both which card draws its items and which hint about booking stands below them.
 * Coaches, venues, courses and plays use the cards of the rest of the app, while posts and the
 * offer to start a play have rows of their own here. Lines that come with the group stand above
 * the cards.
 */
import { router } from 'expo-router';
import type { ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { UGCPlayCard } from '@/components/groupplay/UGCPlayCard';
import { cardStyles } from '@/components/match/cardStyles';
import { CoachCard } from '@/components/match/CoachCard';
import { CourseCard } from '@/components/match/CourseCard';
import { MatchCard } from '@/components/match/MatchCard';
import { VenueCard } from '@/components/match/VenueCard';
import { Card, colors, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { resolveSport } from '@/lib/assistant/resolvers';
import type { AgentCardGroup } from '@/lib/assistant/types';
import { postHref } from '@/lib/community/rules';
import type { CommunityPost } from '@/lib/community/types';
import { joined } from '@/lib/format/text';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import { qs } from '@/lib/http/qs';
import { useArea } from '@/lib/location/store';
import { isOffline } from '@/lib/match/cards';
import { courseDateLabel } from '@/lib/match/dates';

/**
 * Shared by venues, courses and plays; coaches have their own text, because there the coach must
 * accept before the member pays.
 */
const STEPS = '能订的点卡片下单，付款后才算订好';

/** What the member still has to do. */
function stepsFor(group: AgentCardGroup): string {
  if (group.kind === 'coaches') return '点卡片选时间提交，教练接受后再付款';
  // One venue that isn't offline is enough to show the hint. It is left out if all are offline,
  // and for an empty list too, since every is true of no items.
  if (group.kind === 'venues') return group.items.every(isOffline) ? '' : STEPS;
  // Posts and the offer to start a play get an empty string, which GroupView doesn't draw.
  return ['courses', 'groups'].includes(group.kind) ? STEPS : '';
}

/** The cards have the numbers by which the assistant counts them, since members speak of "the second one". */
export function GroupView({ group, today }: { group: AgentCardGroup; today: Date }) {
  // A group may continue an earlier count: with first = 4, three cards get 4, 5 and 6. Without it
  // the count begins at 1.
  const { first = 1, told = [] } = group;
  const cards = cardsOf(group, today);
  const steps = stepsFor(group);
  return (
    <>
      {told.length > 0 && <Text style={textStyles.captionMuted}>{told.join('\n')}</Text>}
      {cards.map((card, index) => (
        <View key={card.key}>
          {card}
          <Text style={styles.number}>{first + index}</Text>
        </View>
      ))}
      {!!steps && <Text style={textStyles.captionFaint}>{steps}</Text>}
    </>
  );
}

/**
 * GroupView puts each card's key on the view around it, so every element returned here needs a key
 * that is unique within its group.
 */
function cardsOf(group: AgentCardGroup, today: Date): ReactElement[] {
  switch (group.kind) {
    case 'coaches':
      return group.items.map((coach) => {
        // Without free times for this coach, runs is undefined and so is the card's free prop.
        // Otherwise the card gets them together with today.
        const runs = group.free?.[coach.coachId];
        return <CoachCard key={coach.coachId} c={coach} free={runs && { runs, today }} />;
      });
    case 'venues':
      return group.items.map((venue) => (
        <VenueCard key={venue.stadiumId} v={venue} today={today} book={group.book} />
      ));
    case 'courses':
      return group.items.map((course) => (
        <CourseCard key={course.scheduleId} c={course} today={today} withSessions />
      ));
    case 'groups':
      // Plays of members and of the platform can stand in one list with the same id. The prefix m
      // keeps their keys apart: 12 and m12.
      return group.items.map((play) =>
        play.byMember ? (
          <MemberPlay key={`m${play.id}`} play={play.byMember} />
        ) : (
          <MatchCard key={play.id} g={play} today={today} />
        ),
      );
    case 'posts':
      return group.items.map((post) => <PostRow key={post.postId} post={post} />);
    case 'create_group':
      return [<CreateRow key="create" {...group} today={today} />];
    // A kind not listed above draws no cards, but the lines in told still appear.
    default:
      return [];
  }
}

/**
 * A component of its own because of the hook: cardsOf is a plain function that reaches this case
 * only for some groups, and hooks must run in the same order on every render.
 */
function MemberPlay({ play }: { play: UserGroupPlay }) {
  const { lat, lon } = useArea();
  return <UGCPlayCard item={play} userLat={lat} userLon={lon} />;
}

interface CreateRowProps {
  sport: string;
  date?: string;
  start?: string;
  today: Date;
}

/**
 * The row only opens the form with these wishes filled in; nothing is created by the press itself.
 */
function CreateRow({ sport, date, start, today }: CreateRowProps) {
  // The form gets the resolved sport, while the line below shows the sport as the assistant gave
  // it.
  const wish = qs({ sport: resolveSport(sport), date, start });
  // A missing date is passed on as it is, so courseDateLabel is called only with a real one.
  const filledIn = joined([sport, date && courseDateLabel(date, today), start]);
  return (
    <Card onPress={() => router.push(`/ai/group${wish}`)} style={styles.row}>
      <Icon name="add-circle" size={28} color={colors.primary} />
      <View style={cardStyles.fill}>
        <Text style={textStyles.title}>去发起球局</Text>
        {!!filledIn && <Text style={textStyles.captionMuted}>{filledIn}</Text>}
      </View>
      <Icon name="arrow-forward" size={18} color={colors.primary} />
    </Card>
  );
}

function PostRow({ post }: { post: CommunityPost }) {
  // The cover wins over the first image. An empty cover string also falls through to the images,
  // and with neither the icon is drawn.
  const picture = post.coverImage || post.images[0];
  return (
    <Card onPress={() => router.push(postHref(post))} style={styles.row}>
      <View style={styles.thumbnail}>
        {picture ? (
          <Picture uri={picture} style={StyleSheet.absoluteFill} />
        ) : (
          <Icon name="document-text-outline" size={24} color={colors.inkTertiary} />
        )}
        {!!post.videoUrl && (
          <View role="img" aria-label="视频" style={styles.play}>
            <Icon name="play" size={12} color={colors.white} />
          </View>
        )}
      </View>
      <View style={cardStyles.column}>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {post.title || post.content}
        </Text>
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {joined([post.authorName || '球友', post.likeCount > 0 && `${post.likeCount} 赞`])}
        </Text>
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Card>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * Height and line height must stay equal to centre the digit. As a minimum width it gives a circle
 * for one digit and lets longer numbers grow.
 */
const NUMBER_SIZE = 20;

/**
 * The number lies over the card's corner, so it lets touches through; otherwise a press there
 * would not reach the card.
 */
const styles = StyleSheet.create({
  number: {
    ...textStyles.tag,
    position: 'absolute',
    top: -6,
    left: -6,
    minWidth: NUMBER_SIZE,
    height: NUMBER_SIZE,
    lineHeight: NUMBER_SIZE,
    borderRadius: radius.pill,
    textAlign: 'center',
    color: colors.white,
    backgroundColor: colors.primary,
    pointerEvents: 'none',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, padding: spacing.md },
  thumbnail: {
    ...centred,
    width: 60,
    height: 60,
    overflow: 'hidden',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  play: {
    ...centred,
    position: 'absolute',
    width: 24,
    height: 24,
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
});
