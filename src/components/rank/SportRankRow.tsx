/*
 * Draws one member's row on a sport ranking: place, avatar, name, activity summary, score and a
 * like button. The avatar leads to the member, while a press on the heart hands the row to the
 * caller. The row keeps no like state, so the heart and count change only when the caller passes
 * an updated row.
 */
import { StyleSheet, Text, View } from 'react-native';

import { MemberLink } from '@/components/community/MemberLink';
import { Avatar, colors, font, Icon, Pressable, spacing, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { formatCount } from '@/lib/format/display';
import { activities } from '@/lib/rank/sportRank';
import type { SportRankItem } from '@/lib/rank/types';

import { RankBadge } from './RankBadge';

interface SportRankRowProps {
  row: SportRankItem;
  /**
   * Reduces the vertical padding to 10 and changes nothing else.
   */
  compact?: boolean;
  /**
   * Without it the heart is disabled, but the number of likes still shows.
   */
  onLike?: (row: SportRankItem) => void;
}

/**
 * Members can't like themselves: on their own row the heart is filled, grey and disabled. On other
 * rows it is filled when liked and outlined when not, and the spoken label switches between liking
 * and taking the like back. A count of 0 yields false, for which React draws nothing.
 */
export function SportRankRow({ row, compact, onLike }: SportRankRowProps) {
  const { nickname, likedByMe, isMe } = row;
  // Applies to other members' rows; the member's own row overrides it with the disabled colour.
  const heartTint = likedByMe ? colors.accent : colors.inkTertiary;
  return (
    <View style={[styles.row, compact && styles.compact]}>
      <RankBadge rank={row.rank} />
      <MemberLink memberId={row.memberId} name={nickname}>
        <Avatar uri={row.avatar} name={nickname} size={40} />
      </MemberLink>
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={styles.name}>
            {nickname}
          </Text>
          {isMe && <Tag text="我" color={colors.primary} />}
        </View>
        <Text numberOfLines={1} style={textStyles.microMuted}>
          {activities(row)}
        </Text>
      </View>
      <Text style={textStyles.figure}>
        {row.score}
        <Text style={styles.unit}>分</Text>
      </Text>
      <Pressable
        role="button"
        aria-label={likedByMe ? '取消点赞' : '点赞'}
        disabled={isMe || !onLike}
        hitSlop={6}
        onPress={() => onLike?.(row)}
        style={styles.like}
      >
        <Icon
          name={isMe || likedByMe ? 'heart' : 'heart-outline'}
          size={18}
          color={isMe ? colors.inkDisabled : heartTint}
        />
        <Text style={[styles.likes, likedByMe && styles.liked]}>
          {row.likeCount > 0 && formatCount(row.likeCount)}
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * The minimum width of the likes text holds its place when there is no count, so hearts line up
 * across rows with none and with a single digit. A long name shrinks first, which keeps the tag
 * beside it visible.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.md },
  compact: { paddingVertical: 10 },
  texts: { flex: 1, gap: 3 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...textStyles.title, flexShrink: 1 },
  unit: { ...textStyles.microFaint, fontWeight: font.weight.regular },
  like: { minWidth: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 3 },
  likes: { ...textStyles.captionFaint, minWidth: 15 },
  liked: { fontWeight: font.weight.semibold, color: colors.accent },
});
