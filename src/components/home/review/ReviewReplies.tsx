/*
 * Lists the replies to a review, with a heading that counts them or invites the first one. The
 * states are tried in order: loading, then failed with nothing to show, then the list. Pressing a
 * reply hands it to onReply, and holding down one's own hands it to onDelete; this code changes no
 * data itself.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, Loading, RetryLine, spacing, textStyles } from '@/components/ui';
import type { ReviewReply } from '@/lib/home/types';
import type { Load } from '@/lib/load/useLoad';

interface ReplyHandlers {
  onReply: (reply: ReviewReply) => void;
  /**
   * The result is ignored, so a handler may be async, but it has to report its own errors.
   */
  onDelete: (reply: ReviewReply) => unknown;
}

export function ReviewReplies({ load, ...handlers }: ReplyHandlers & { load: Load<ReviewReply[]> }) {
  if (load.loading) return <Loading />;
  // The error line appears only when there is no data. If a reload fails while older replies are
  // at hand, those stay on screen.
  if (!load.data && load.error) return <RetryLine error="回复加载失败" onRetry={load.reload} />;
  // No data and no error is treated as an empty list.
  const replies = load.data ?? [];
  return (
    <View style={styles.block}>
      <Text role="heading" style={textStyles.title}>
        {replies.length > 0 ? `${replies.length} 条回复` : '还没有人回复'}
      </Text>
      {replies.length === 0 && <Text style={textStyles.detailFaint}>来说点什么，帮帮后面要去的人</Text>}
      {replies.map((reply) => (
        <ReplyRow key={reply.replyId} reply={reply} {...handlers} />
      ))}
    </View>
  );
}

/**
 * The long press checks isMine first, so holding down someone else's reply never reaches onDelete.
 * The time is cut from the text and not converted: in a string shaped YYYY-MM-DD HH:mm:ss,
 * slice(5, 16) leaves MM-DD HH:mm.
 */
function ReplyRow({ reply, onReply, onDelete }: ReplyHandlers & { reply: ReviewReply }) {
  return (
    <Pressable
      role="button"
      onPress={() => onReply(reply)}
      onLongPress={() => reply.isMine && onDelete(reply)}
      style={styles.row}
    >
      <Avatar uri={reply.authorAvatar} name={reply.authorName} size={28} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={styles.names}>
            {reply.authorName}
            {!!reply.replyToName && <Text style={textStyles.captionFaint}> 回复 </Text>}
            {reply.replyToName}
          </Text>
          <Text style={textStyles.microFaint}>{reply.createdAt.slice(5, 16)}</Text>
        </View>
        <Text style={styles.content}>{reply.content}</Text>
      </View>
    </Pressable>
  );
}

/**
 * Names take the free width and are cut when long, so the time beside them stays whole.
 */
const styles = StyleSheet.create({
  block: {
    gap: spacing.md,
    paddingTop: spacing.lg,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  row: { flexDirection: 'row', gap: 10, paddingVertical: 2 },
  texts: { flex: 1, gap: 3 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  names: { ...textStyles.captionMuted, flex: 1 },
  content: { ...textStyles.body, lineHeight: 22 },
});
