import { StyleSheet, Text, View } from 'react-native';

import {
  Avatar,
  Card,
  colors,
  font,
  Icon,
  Picture,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { POST_CARD, postCoverHeight } from '@/lib/community/masonry';
import { postTitle } from '@/lib/community/labels';
import type { CommunityPost, RoleType } from '@/lib/community/types';
import { formatCount } from '@/lib/format/display';

const BLURHASH = 'L6Pj0^jE.AyE_3t7t7R**0o#DgR4';
const LIKED = '#F2555D';
const UNLIKED = '#8A8F98';

const STATUS_TEXT: Record<number, string> = { 3: '审核中', 4: '未通过审核' };

const ROLE_TINT: Record<RoleType, string> = {
  star: 'rgba(242,85,93,0.92)',
  talent: 'rgba(242,85,93,0.92)',
  coach: 'rgba(34,142,134,0.92)',
  caddie: 'rgba(37,99,235,0.9)',
  user: 'rgba(35,38,47,0.72)',
};

export interface PostHandlers {
  onPress: (post: CommunityPost) => void;
  /** Without it the likes are only shown. */
  onLike?: (post: CommunityPost) => void;
  onAuthor?: (post: CommunityPost) => void;
}

interface PostCardProps extends PostHandlers {
  post: CommunityPost;
  width: number;
}

export function PostCard({ post, width, onPress, onLike, onAuthor }: PostCardProps) {
  const title = postTitle(post);
  const likeTint = post.liked ? LIKED : UNLIKED;
  return (
    <Card
      flat
      role="article"
      aria-label={title}
      onPress={() => onPress(post)}
      style={[styles.card, { width }]}
    >
      <Cover post={post} height={Math.round(postCoverHeight(post, width))} />
      <View style={styles.body}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <View style={styles.footer}>
          <Pressable
            role={onAuthor && 'link'}
            disabled={!onAuthor}
            hitSlop={6}
            onPress={() => onAuthor?.(post)}
            style={styles.author}
          >
            <Avatar uri={post.authorAvatar} name={post.authorName} size={POST_CARD.avatar} />
            <Text numberOfLines={1} style={styles.authorName}>
              {post.authorName}
            </Text>
          </Pressable>
          <Pressable
            role={onLike && 'button'}
            aria-label={onLike && (post.liked ? '取消点赞' : '点赞')}
            disabled={!onLike}
            hitSlop={8}
            onPress={() => onLike?.(post)}
            style={styles.like}
          >
            <Icon name={post.liked ? 'heart' : 'heart-outline'} size={15} color={likeTint} />
            <Text style={[textStyles.caption, { color: likeTint }]}>{formatCount(post.likeCount)}</Text>
          </Pressable>
        </View>
      </View>
    </Card>
  );
}

function Cover({ post, height }: { post: CommunityPost; height: number }) {
  const statusText = STATUS_TEXT[post.status];
  return (
    <View style={[styles.cover, { height }]}>
      {post.coverImage ? (
        <Picture
          uri={post.coverImage}
          placeholder={{ blurhash: BLURHASH }}
          transition={180}
          recyclingKey={String(post.postId)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Icon name="image-outline" size={28} color={colors.inkDisabled} />
      )}
      <View style={styles.marks}>
        {!!statusText && <Text style={[styles.pill, styles.pillText]}>{statusText}</Text>}
        {!!post.authorRoleLabel && (
          <Text style={[styles.pill, styles.pillText, { backgroundColor: ROLE_TINT[post.authorRoleType] }]}>
            {post.authorRoleLabel}
          </Text>
        )}
      </View>
      {!!post.videoUrl && (
        <View style={[styles.corner, styles.play]}>
          <Icon name="play" size={12} color={colors.white} />
        </View>
      )}
      {!post.videoUrl && post.images.length > 1 && (
        <View style={[styles.corner, styles.pill]}>
          <Icon name="images" size={11} color={colors.white} />
          <Text style={styles.pillText}>{post.images.length}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: spacing.sm, borderRadius: 10, overflow: 'hidden' },
  cover: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.surfaceAlt },
  marks: {
    position: 'absolute',
    top: spacing.sm,
    left: spacing.sm,
    alignItems: 'flex-start',
    gap: spacing.xs,
  },
  corner: {
    position: 'absolute',
    top: spacing.sm,
    right: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
  },
  pill: {
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
  pillText: { ...textStyles.tag, color: colors.white },
  play: {
    width: 24,
    height: 24,
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
  body: {
    gap: POST_CARD.authorGap,
    paddingTop: POST_CARD.top,
    paddingBottom: POST_CARD.bottom,
    paddingHorizontal: POST_CARD.side,
  },
  title: {
    fontSize: POST_CARD.titleSize,
    lineHeight: POST_CARD.titleLine,
    fontWeight: font.weight.medium,
    color: colors.ink,
  },
  footer: {
    height: POST_CARD.avatar,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: spacing.sm,
  },
  author: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 5 },
  authorName: { ...textStyles.microMuted, flexShrink: 1 },
  like: { flexDirection: 'row', alignItems: 'center', gap: 3 },
});
