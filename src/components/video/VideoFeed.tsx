/*
 * Runs the full-screen video feed. Posts come from the source, those of authors blocked here are
 * dropped, and indexAt finds the place of the present position in what is left. That index steers
 * the pager, the player pool and the loading of more posts, and a swipe returns from the pager as
 * a new position. The two sheets exist once for the whole feed and are told by one piece of state
 * which of them is open and for which post.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import { CommentsSheet } from '@/components/community/CommentsSheet';
import { openAuthor, share } from '@/components/community/postActions';
import { PostMoreSheet } from '@/components/community/PostMoreSheet';
import { RoundBackButton } from '@/components/community/RoundBackButton';
import { Button, colors, spacing, textStyles } from '@/components/ui';
import { useFeedStore } from '@/lib/community/feedStore';
import { tellBlocked } from '@/lib/community/moderation';
import type { CommunityPost } from '@/lib/community/types';
import { goBack } from '@/lib/navigation/goBack';
import { useAuthStore } from '@/lib/session/authStore';
import { indexAt, type Position } from '@/lib/video/rules';
import type { VideoSource } from '@/lib/video/sources';
import { usePlayerPool } from '@/lib/video/usePlayerPool';

import { VideoItem } from './VideoItem';
import { VideoPager } from './VideoPager';

export function VideoFeed({ source, startId }: { source: VideoSource; startId: number }) {
  const { height } = useSafeAreaFrame();
  const insets = useSafeAreaInsets();
  const readerId = useAuthStore((state) => state.user?.userId);

  // Blocking hides an author's posts through this list at once, without waiting for the source to
  // change.
  const [blockedIds, setBlockedIds] = useState<number[]>([]);
  const videos = source.videos.filter((post) => !blockedIds.includes(post.authorId));
  // Opens at the wanted post. The index of 0 is only a start and is corrected below if indexAt
  // puts that post elsewhere.
  const [position, setPosition] = useState<Position>({ postId: startId, index: 0 });
  const index = indexAt(videos, position);
  const current = videos[index];
  // Setting state while rendering makes React render again before it draws the children, so they
  // don't see a stale position. The comparison is what ends the loop. With an empty list there is
  // no current post and the position is left alone, so startId is still there when the posts
  // arrive.
  if (current && (current.postId !== position.postId || index !== position.index)) {
    setPosition({ postId: current.postId, index });
  }
  const { players, failed, paused, togglePlay } = usePlayerPool(videos, index);

  // Calls the latest loadMore without making it a dependency; otherwise a source that passes a new
  // function on each render would run the effect each time.
  const loadMore = useEffectEvent(source.loadMore);
  useEffect(() => {
    // Asks for more from the last but one post on: with 10 videos that is index 8, and with 2 it
    // is at once. Blocking an author shortens the list and can set this off too.
    if (!source.loading && index >= videos.length - 2) loadMore();
  }, [index, videos.length, source.loading]);

  // The post is kept after its sheet has closed, because the reasons for a report are asked for only then.
  const [sheet, setSheet] = useState<{ open?: 'comments' | 'more'; post?: CommunityPost }>({});
  const closeSheet = () => setSheet(({ post }) => ({ post }));

  const like = (post: CommunityPost) => source.toggle('like', post);
  const favorite = (post: CommunityPost) => source.toggle('favorite', post);
  const openComments = (post: CommunityPost) => setSheet({ open: 'comments', post });
  const openMore = (post: CommunityPost) => setSheet({ open: 'more', post });

  // The refresh is not waited for, so the reader leaves the deleted post straight away.
  function onDeleted() {
    void useFeedStore.getState().refresh();
    goBack();
  }

  function onBlocked(authorId: number) {
    setBlockedIds([...blockedIds, authorId]);
    void tellBlocked();
  }

  // Has to stay below the hooks, which must run in the same order whether or not there is a video.
  // It also catches the case where blocking has emptied the list.
  if (!current) return <NoVideo source={source} topInset={insets.top} />;

  // Until a sheet has been opened there is no kept post, and the one in view stands in. After that
  // the sheets stay with the post they were opened for, even if the list moves underneath.
  const { post: sheetPost = current } = sheet;
  return (
    <View style={styles.screen}>
      <VideoPager
        posts={videos}
        index={index}
        height={height}
        onIndex={(next) => setPosition({ postId: videos[next]?.postId ?? 0, index: next })}
        renderPage={(post, isActive) => (
          <VideoItem
            post={post}
            player={players.get(post.postId)}
            failed={failed.has(post.postId)}
            isActive={isActive}
            paused={isActive && paused}
            height={height}
            topInset={insets.top}
            bottomInset={insets.bottom}
            onBack={goBack}
            onTogglePlay={togglePlay}
            onOpenProfile={openAuthor}
            onLike={like}
            onFavorite={favorite}
            onComment={openComments}
            onShare={share}
            onMore={openMore}
          />
        )}
      />
      <CommentsSheet
        postId={sheetPost.postId}
        count={sheetPost.commentCount}
        visible={sheet.open === 'comments'}
        onClose={closeSheet}
      />
      <PostMoreSheet
        postId={sheetPost.postId}
        authorId={sheetPost.authorId}
        isOwner={sheetPost.authorId === readerId}
        visible={sheet.open === 'more'}
        onClose={closeSheet}
        onDeleted={onDeleted}
        onBlocked={() => onBlocked(sheetPost.authorId)}
      />
    </View>
  );
}

/**
 * Loading comes before an error, so a retry that is under way shows the spinner and not the old
 * message. The retry button appears only with an error; an empty list without one just gets the
 * notice.
 */
function NoVideo({ source, topInset }: { source: VideoSource; topInset: number }) {
  if (source.loading || source.loadingMore) {
    return (
      <View style={[styles.screen, styles.centred]}>
        <ActivityIndicator aria-label="加载中" color={colors.white} />
        <Text style={styles.notice}>正在加载视频</Text>
      </View>
    );
  }
  return (
    <View style={[styles.screen, styles.centred]}>
      <Text style={styles.notice}>{source.error || '暂时没有可看的视频'}</Text>
      {!!source.error && <Button title="重试" variant="soft" size="sm" onPress={source.reload} />}
      <RoundBackButton topInset={topInset} onPress={goBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.black },
  centred: { alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  notice: { ...textStyles.body, color: colors.white },
});
