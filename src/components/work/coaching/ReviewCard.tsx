import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, radius, spacing, textStyles } from '@/components/ui';
import { humanDate, humanDateTime, Pill, Stars } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { reviewOverall, reviewPill } from '@/lib/work/coaching/reviews';
import type { LessonReview } from '@/lib/work/coaching/types';

import { AuthorHead } from './AuthorRows';

interface ReviewCardProps {
  review: LessonReview;
  today: Date;
  withCoach: boolean;
  mayReply: boolean;
  onPress: () => void;
}

export function ReviewCard({ review, today, withCoach, mayReply, onPress }: ReviewCardProps) {
  const { coachName, scheduleName, content, reply, handleStatus } = review;
  return (
    <Card padded role="button" onPress={onPress} style={styles.card}>
      <AuthorHead author={review}>
        <View style={styles.line}>
          {withCoach && !!coachName && (
            <Text numberOfLines={1} style={styles.coach}>
              {coachName}
            </Text>
          )}
          <Stars value={reviewOverall(review)} />
        </View>
        <Text style={textStyles.captionFaint}>{humanDateTime(review.createdAt, true)}</Text>
      </AuthorHead>
      {!!scheduleName && (
        <Text style={textStyles.captionMuted}>
          {joined([scheduleName, humanDate(review.scheduleDate, today), review.stadiumName])}
        </Text>
      )}
      <Text numberOfLines={3} style={[content ? textStyles.body : textStyles.bodyFaint, styles.prose]}>
        {content || '未填写评价内容'}
      </Text>
      {!!reply && (
        <View style={styles.reply}>
          <Text style={textStyles.captionFaint}>回复</Text>
          <Text numberOfLines={2} style={textStyles.detailMuted}>
            {reply}
          </Text>
        </View>
      )}
      <View style={styles.line}>
        {handleStatus !== 0 && <Pill {...reviewPill(handleStatus)} />}
        {!reply && mayReply && <Text style={styles.prompt}>未回复，点开回复</Text>}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  coach: { ...textStyles.captionMuted, flexShrink: 1 },
  prose: { lineHeight: 21 },
  reply: { gap: 2, padding: 10, borderRadius: radius.sm, backgroundColor: colors.bg },
  prompt: { ...textStyles.link, marginLeft: 'auto' },
});
