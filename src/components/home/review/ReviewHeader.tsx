/*
 * The top bar of a review: back, the author with an optional score, and share. The author block is
 * a link to the member. For an anonymous review the link gets the id 0 instead of the author's,
 * and the name shown comes from reviewerName, not straight from the review.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { MemberLink } from '@/components/community/MemberLink';
import { Avatar, BackButton, colors, Icon, IconButton, spacing, textStyles } from '@/components/ui';
import { rating } from '@/lib/format/display';
import { reviewerName } from '@/lib/home/review';
import type { FeedReview } from '@/lib/home/types';
import { usePaneBack } from '@/lib/navigation/pane';

/** Without `onShare` there is nothing to share, and the button is off. */
export function ReviewHeader({ review, onShare }: { review: FeedReview; onShare?: () => void }) {
  // Added to 6 of padding, so an inset of 47 puts the content 53 from the top.
  const { top } = useSafeAreaInsets();
  const { back } = usePaneBack();
  // Used for both the avatar and the text, so that the two cannot disagree.
  const name = reviewerName(review);
  // A score of 0 means there is none to show. The check is written as a comparison because a bare
  // 0 before && would be rendered as text outside a Text, which React Native does not allow.
  return (
    <View style={[styles.bar, { paddingTop: top + 6 }]}>
      <BackButton onPress={back} />
      <MemberLink memberId={review.isAnonymous ? 0 : review.authorMemberId} style={styles.author}>
        <Avatar uri={review.authorAvatar} name={name} size={30} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={textStyles.label}>
            {name}
          </Text>
          {review.ratingScore > 0 && (
            <View style={styles.score}>
              <Icon name="star" size={11} color={colors.star} />
              <Text style={textStyles.microMuted}>{`${rating(review.ratingScore)} 分评价`}</Text>
            </View>
          )}
        </View>
      </MemberLink>
      <IconButton icon="share-social-outline" label="分享" disabled={!onShare} onPress={() => onShare?.()} />
    </View>
  );
}

/**
 * The author block has flex: 1, which keeps the share button at the right edge and makes a long
 * name end in dots.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.sm,
    paddingBottom: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1 },
  score: { flexDirection: 'row', alignItems: 'center', gap: 3 },
});
