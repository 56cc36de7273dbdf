import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Avatar, BackButton, colors, IconButton, radius, spacing, textStyles } from '@/components/ui';
import { followsChanged } from '@/lib/community/changes';
import { followCommunityMember, getCommunityMember } from '@/lib/community/memberApi';
import type { CommunityPost } from '@/lib/community/types';
import { forThisMember } from '@/lib/http/sender';
import { useLoad } from '@/lib/load/useLoad';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

import { openAuthor } from './postActions';

interface PostHeaderProps {
  post: CommunityPost;
  isOwner: boolean;
  onBack?: () => void;
  onMore: () => void;
}

export function PostHeader({ post, isOwner, onBack, onMore }: PostHeaderProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top + spacing.xs }, !onBack && styles.indented]}>
      {onBack && <BackButton onPress={onBack} />}
      <Pressable
        role="link"
        disabled={post.authorId <= 0}
        onPress={() => openAuthor(post)}
        style={styles.author}
      >
        <Avatar uri={post.authorAvatar} name={post.authorName} size={32} />
        <Text numberOfLines={1} style={styles.name}>
          {post.authorName}
        </Text>
      </Pressable>
      {!isOwner && <FollowButton authorId={post.authorId} />}
      <IconButton icon="ellipsis-horizontal" label="更多" onPress={onMore} />
    </View>
  );
}

// The request only toggles, so the button waits until the standing is known: "关注" could otherwise end a follow.
function FollowButton({ authorId }: { authorId: number }) {
  const readerId = useAuthStore((state) => state.user?.userId);
  const readStanding = async () => (await getCommunityMember(authorId)).followed;
  const standing = useLoad(readStanding, [authorId, readerId], {
    enabled: readerId !== undefined && authorId > 0,
    reloadOn: followsChanged,
  });
  const flip = useOptimistic();
  const following = standing.data ?? false;

  function toggle() {
    if (!requireAuth()) return;
    void flip({
      from: standing.data,
      to: !following,
      show: standing.setData,
      request: async () =>
        (standing.data === null && (await forThisMember(readStanding()))) || followCommunityMember(authorId),
      announces: followsChanged,
    });
  }

  return (
    <Pressable
      role="button"
      disabled={standing.loading}
      onPress={toggle}
      style={[styles.follow, following && styles.muted]}
    >
      <Text style={[textStyles.label, { color: following ? colors.inkSecondary : colors.white }]}>
        {following ? '已关注' : '关注'}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    paddingBottom: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  indented: { paddingLeft: spacing.lg },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.subtitle, flexShrink: 1 },
  follow: {
    width: 66,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
  muted: { backgroundColor: colors.surfaceAlt },
});
