/*
 * Draws the column of buttons over the lower right of a video: the author's picture on top, then
 * like, comment, favourite and share, with more at the end. The column holds no state of its own.
 * A press hands the whole post to one of the handlers from the parent, and the result shows once
 * the parent passes a post with new flags and counts.
 */
import { StyleSheet, Text, View } from 'react-native';

import {
  colors,
  Icon,
  type IconName,
  Picture,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import type { CommunityPost } from '@/lib/community/types';
import { formatCount } from '@/lib/format/display';
import { authorInitial } from '@/lib/format/text';

/**
 * Tints the heart of a liked post and also fills the small badge under the author's picture.
 */
const LIKED = '#FE2C55';

type Handler = (post: CommunityPost) => void;

export interface VideoHandlers {
  onOpenProfile: Handler;
  onLike: Handler;
  onComment: Handler;
  onFavorite: Handler;
  onShare: Handler;
  /**
   * Without this handler the last button is left out.
   */
  onMore?: Handler;
}

interface VideoActionsProps extends VideoHandlers {
  post: CommunityPost;
  /**
   * Distance from the parent's lower edge to the column, which is placed absolutely.
   */
  bottom: number;
  /** The space for the column. On a phone held sideways it shrinks to that. */
  room: number;
}

/**
 * The room at which the column is drawn at full size. A room of 300 gives a scale of 300 / 400 =
 * 0.75, while 700 is held at 1, so the column never grows. The scaling starts from the bottom
 * right corner, so a smaller column keeps its place at the edge.
 */
const FULL_HEIGHT = 400;

export function VideoActions({
  post,
  bottom,
  room,
  onOpenProfile,
  onLike,
  onComment,
  onFavorite,
  onShare,
  onMore,
}: VideoActionsProps) {
  return (
    <View style={[styles.column, { bottom, transform: [{ scale: Math.min(1, room / FULL_HEIGHT) }] }]}>
      <Pressable
        role="link"
        aria-label={post.authorName}
        hitSlop={6}
        onPress={() => onOpenProfile(post)}
        style={styles.author}
      >
        {post.authorAvatar ? (
          <Picture uri={post.authorAvatar} style={styles.avatar} />
        ) : (
          <View style={styles.avatar}>
            <Text style={styles.initial}>{authorInitial(post.authorName)}</Text>
          </View>
        )}
        <View style={styles.badge}>
          <Icon name="add" size={14} color={colors.white} />
        </View>
      </Pressable>
      <Action
        icon="heart"
        label={post.liked ? '取消点赞' : '点赞'}
        count={post.likeCount}
        tint={post.liked ? LIKED : undefined}
        onPress={() => onLike(post)}
      />
      <Action
        icon="chatbubble-ellipses"
        label="评论"
        count={post.commentCount}
        onPress={() => onComment(post)}
      />
      <Action
        icon="star"
        label={post.favorited ? '取消收藏' : '收藏'}
        count={post.favoriteCount}
        tint={post.favorited ? colors.star : undefined}
        onPress={() => onFavorite(post)}
      />
      <Action icon="arrow-redo" label="分享" onPress={() => onShare(post)} />
      {onMore && <Action icon="ellipsis-horizontal" label="更多" onPress={() => onMore(post)} />}
    </View>
  );
}

interface ActionProps {
  icon: IconName;
  /** Shown where there is no count. */
  label: string;
  /**
   * Zero is a count like any other and goes through formatCount; only undefined brings the label
   * out as the caption.
   */
  count?: number;
  /**
   * Undefined falls back to white, which is how a post that is not liked gets a plain heart.
   */
  tint?: string;
  onPress: () => void;
}

function Action({ icon, label, count, tint = colors.white, onPress }: ActionProps) {
  return (
    <Pressable role="button" aria-label={label} hitSlop={6} onPress={onPress} style={styles.action}>
      <Icon name={icon} size={31} color={tint} />
      <Text style={styles.caption}>{count === undefined ? label : formatCount(count)}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  column: {
    position: 'absolute',
    right: 10,
    width: 60,
    gap: spacing.lg,
    transformOrigin: 'bottom right',
  },
  author: { alignItems: 'center' },
  avatar: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.white,
    borderRadius: radius.pill,
    backgroundColor: colors.inkSecondary,
  },
  initial: { ...textStyles.heading, color: colors.white },
  badge: {
    width: 20,
    height: 20,
    marginTop: -10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: LIKED,
  },
  action: { alignItems: 'center', gap: 2 },
  caption: { ...textStyles.caption, color: colors.white },
});
