/*
 * Draws the head of a lesson's page: course, time and place, and the coach if one is named.
 */
import { StyleSheet, Text } from 'react-native';

import { CoachRow } from '@/components/course/CoachRow';
import { Card, InfoLine, spacing, textStyles } from '@/components/ui';
import { joined } from '@/lib/format/text';
import type { TaughtLesson } from '@/lib/training/types';

export function LessonHead({
  lesson,
  spaceName,
  coachNote = '',
}: {
  lesson: TaughtLesson;
  /**
   * Joined to the date and times on the calendar line.
   */
  spaceName?: string;
  /**
   * Shown only within the coach's row, so it is dropped when the lesson has no coach name.
   */
  coachNote?: string;
}) {
  return (
    <Card padded style={styles.card}>
      <Text role="heading" style={textStyles.headline}>
        {lesson.courseName}
      </Text>
      <InfoLine icon="calendar-outline" text={joined([`${lesson.date} ${lesson.times}`.trim(), spaceName])} />
      <InfoLine icon="location-outline" text={lesson.stadiumName} />
      {!!lesson.coachName && (
        <CoachRow size={40} name={lesson.coachName} avatar={lesson.coachAvatar} note={coachNote} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: spacing.md } });
