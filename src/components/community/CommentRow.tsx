/*
 * Renders one comment with its author, text, date and a heart. Whether the heart is filled comes
 * from the caller, and a press only passes the comment back through onMark. Reporting is handled
 * here, by a long press on the row or by the small button, both of which call promptReport.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, HIT_SLOP_TEXT, IconButton, Pressable, spacing, textStyles } from '@/components/ui';
import { promptReport } from '@/lib/community/moderation';
import type { PostComment } from '@/lib/community/types';

/**
 * Also enters the separator's left margin, so the line starts where the text does, past the row's
 * padding, the avatar and the gap.
 */
const AVATAR = 38;

interface CommentRowProps {
  comment: PostComment;
  marked: boolean;
  onMark: (comment: PostComment) => void;
}

export function CommentRow({ comment, marked, onMark }: CommentRowProps) {
  // Only a comment with a positive id can be reported. For others report is undefined, which turns
  // off the long press and hides the button together.
  const report = comment.commentId > 0 ? () => promptReport('comment', comment.commentId) : undefined;
  // The row responds to long presses alone, so tabIndex -1 keeps it out of the keyboard's tab
  // order on the web, and the cursor style stops it from looking clickable. The date is the first
  // 10 characters of createdAt, the length of a year-month-day date.
  return (
    <Pressable role="listitem" tabIndex={-1} delayLongPress={280} onLongPress={report} style={styles.row}>
      <Avatar uri={comment.authorAvatar} name={comment.authorName} size={AVATAR} />
      <View style={styles.body}>
        <Text numberOfLines={1} style={textStyles.detailFaint}>
          {comment.authorName}
        </Text>
        <Text style={styles.content}>{comment.content}</Text>
        <View style={styles.meta}>
          <Text style={textStyles.captionFaint}>{comment.createdAt.slice(0, 10)}</Text>
          <Text style={textStyles.captionFaint}>回复</Text>
          {report && (
            <Pressable role="button" hitSlop={HIT_SLOP_TEXT} onPress={report}>
              <Text style={textStyles.captionMuted}>举报</Text>
            </Pressable>
          )}
        </View>
      </View>
      <IconButton
        icon={marked ? 'heart' : 'heart-outline'}
        label={marked ? '取消喜欢' : '喜欢'}
        size={17}
        color={marked ? colors.accent : colors.inkTertiary}
        onPress={() => onMark(comment)}
        style={styles.heart}
      />
    </Pressable>
  );
}

export function CommentSeparator() {
  return <View style={styles.separator} />;
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    cursor: 'auto',
  },
  body: { flex: 1, gap: spacing.xs },
  content: { ...textStyles.body, lineHeight: 22 },
  meta: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.md },
  heart: { width: 24, height: 24 },
  separator: {
    height: StyleSheet.hairlineWidth,
    marginLeft: spacing.lg + AVATAR + spacing.md,
    backgroundColor: colors.border,
  },
});
