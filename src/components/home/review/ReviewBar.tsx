/*
 * The bar at the foot of a review, where a member writes a reply, marks the review as useful or
 * goes to the place or coach it is about. The trimmed draft decides what stands beside the field:
 * a send button once there is text, otherwise the like and target buttons. The draft lives here,
 * while the reply target and the sending state belong to the parent.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  BareInput,
  BottomBar,
  Button,
  colors,
  Icon,
  IconButton,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { formatCount } from '@/lib/format/display';
import { isCoachReview } from '@/lib/home/review';
import type { FeedReview, ReviewReply } from '@/lib/home/types';
import { useReviewLike } from '@/lib/home/useReviewLike';
import { unlessChanged } from '@/lib/load/unlessChanged';

interface ReviewBarProps {
  review: FeedReview;
  /**
   * Changes the placeholder and adds the clear button, nothing more. The onSend call carries just
   * the text, so the parent must attach the reply it answers.
   */
  replyTo?: ReviewReply;
  sending: boolean;
  /** Answers whether the reply was sent. */
  onSend: (content: string) => Promise<boolean>;
  /**
   * Drops the target but leaves the draft as it is.
   */
  onClearReplyTo: () => void;
  onOpenTarget: () => void;
}

export function ReviewBar({
  review,
  replyTo,
  sending,
  onSend,
  onClearReplyTo,
  onOpenTarget,
}: ReviewBarProps) {
  const [draft, setDraft] = useState('');
  const { liked, likeCount, toggle } = useReviewLike(review);
  // Spaces alone count as empty, so the like button stays and nothing can be sent. The limit of
  // 500 applies to the draft before it is trimmed.
  const content = draft.trim();
  const likeTint = liked ? colors.accent : colors.inkSecondary;

  // The draft is cleared only after onSend answers true; on false the text stays, ready for
  // another try. Here draft is the text as it was when the send began, however long the wait, and
  // unlessChanged is given that value along with the empty one.
  async function send() {
    if (content && (await onSend(content))) setDraft(unlessChanged(draft, ''));
  }

  return (
    <BottomBar row>
      <View style={styles.field}>
        <BareInput
          aria-label="回复"
          placeholder={replyTo ? `回复 ${replyTo.authorName}` : '说点什么…'}
          value={draft}
          onChangeText={setDraft}
          onSubmitEditing={send}
          maxLength={500}
          returnKeyType="send"
          style={styles.input}
        />
        {replyTo && (
          <IconButton
            icon="close-circle"
            label="取消回复"
            size={16}
            color={colors.inkTertiary}
            onPress={onClearReplyTo}
            style={styles.clear}
          />
        )}
      </View>
      {content ? (
        <Button size="sm" title={sending ? '发送中' : '发送'} disabled={sending} onPress={send} />
      ) : (
        <>
          <Pressable
            role="button"
            aria-label={liked ? '取消有用' : '有用'}
            hitSlop={8}
            onPress={toggle}
            style={styles.like}
          >
            <Icon name={liked ? 'heart' : 'heart-outline'} size={22} color={likeTint} />
            <Text style={[textStyles.detail, { color: likeTint }]}>
              {likeCount > 0 ? formatCount(likeCount) : '有用'}
            </Text>
          </Pressable>
          {review.targetId !== 0 && (
            <Button size="sm" title={isCoachReview(review) ? '看教练' : '去这家店'} onPress={onOpenTarget} />
          )}
        </>
      )}
    </BottomBar>
  );
}

/**
 * The input's minWidth of 0 lets it shrink inside the row on the web, where a text input otherwise
 * keeps its default width and would push the clear button out.
 */
const styles = StyleSheet.create({
  field: {
    flex: 1,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  input: { ...textStyles.detail, flex: 1, minWidth: 0, height: '100%' },
  clear: { width: 20, height: 28 },
  like: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
