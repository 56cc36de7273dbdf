/*
 * Draws one lesson as a card to tap: the coach's picture, the course, the time, and up to two
 * further texts. The caller supplies those texts and the route, so lists of different kinds can
 * share the card.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Card, colors, Icon, spacing, textStyles, useLines } from '@/components/ui';
import { joined } from '@/lib/format/text';
import type { TaughtLesson } from '@/lib/training/types';

interface FollowUpCardProps {
  lesson: TaughtLesson;
  /** Stands after the lesson's time. */
  aside?: string;
  /**
   * Cut to one line, while `snippet` gets two. Either is left out when empty, so it adds no gap.
   */
  line?: string;
  snippet?: string;
  /**
   * Pushed as it is, so it has to be a complete route.
   */
  href: string;
}

/** Something that a coach wrote after a lesson, in its list. */
export function FollowUpCard({ lesson, aside, line, snippet, href }: FollowUpCardProps) {
  // `useLines` is a hook, although it is called inside the markup, so it must stay outside the
  // conditional parts. `trim` removes the space that remains when the date or the times are empty.
  return (
    <Card padded onPress={() => router.push(href)} style={styles.card}>
      <Avatar size={42} uri={lesson.coachAvatar} name={lesson.coachName || '教练'} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.title}>
          {lesson.courseName}
        </Text>
        <Text numberOfLines={useLines(1)} style={textStyles.captionFaint}>
          {joined([`${lesson.date} ${lesson.times}`.trim(), aside])}
        </Text>
        {!!line && (
          <Text numberOfLines={1} style={textStyles.captionFaint}>
            {line}
          </Text>
        )}
        {!!snippet && (
          <Text numberOfLines={2} style={textStyles.detailMuted}>
            {snippet}
          </Text>
        )}
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: spacing.xs },
});
