import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { likeCommunityPost } from '@/lib/community/api';
import { masonryColumns, postCardBodyHeight, postCoverHeight, splitMasonry } from '@/lib/community/masonry';
import { withLikeFlipped } from '@/lib/community/rules';
import type { CommunityPost } from '@/lib/community/types';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { usePaneNav } from '@/lib/navigation/pane';
import { hasRoute } from '@/lib/navigation/routes';

import { PostCard } from './PostCard';

const SIDE_INSET = 10;
const GAP = 8;

const postHref = ({ postId, videoUrl }: CommunityPost) =>
  videoUrl ? `/video?postId=${postId}` : `/post?id=${postId}`;

const authorHref = ({ authorId }: CommunityPost) => `/member/${authorId}`;

const openAuthor = (post: CommunityPost) => router.push(authorHref(post));

interface PostMasonryProps {
  posts: readonly CommunityPost[];
  /** A post whose like has changed. */
  onChange: (post: CommunityPost) => void;
}

/** Posts in as many columns as the screen's frame has room for. */
export function PostMasonry({ posts, onChange }: PostMasonryProps) {
  const { count, colWidth } = masonryColumns(useSafeAreaFrame().width, SIDE_INSET, GAP);
  const columns = splitMasonry(
    posts,
    count,
    (post) => postCoverHeight(post, colWidth) + postCardBodyHeight(post, colWidth),
  );
  const { push } = usePaneNav();
  const flip = useOptimistic();

  const open = (post: CommunityPost) => push(postHref(post));

  const like = (post: CommunityPost) =>
    flip({
      id: post.postId,
      from: post,
      to: withLikeFlipped(post),
      show: onChange,
      request: async () => void (await likeCommunityPost(post.postId)),
    });

  return (
    <View style={styles.columns}>
      {columns.map((column, position) => (
        <View key={position}>
          {column.map((post) => (
            <PostCard
              key={post.postId}
              post={post}
              width={colWidth}
              onPress={hasRoute(postHref(post)) ? open : undefined}
              onLike={like}
              onAuthor={post.authorId > 0 && hasRoute(authorHref(post)) ? openAuthor : undefined}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: GAP, paddingHorizontal: SIDE_INSET },
});
