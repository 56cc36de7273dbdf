import { use, useState, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';

import { CommentsPanel } from '@/components/community/CommentsPanel';
import { CommentsSheet } from '@/components/community/CommentsSheet';
import { PostActionRow } from '@/components/community/PostActionRow';
import { PostHeader } from '@/components/community/PostHeader';
import { PostMoreSheet } from '@/components/community/PostMoreSheet';
import { PostPager } from '@/components/community/PostPager';
import { PostText } from '@/components/community/PostText';
import { RoundBackButton } from '@/components/community/RoundBackButton';
import {
  AboveBar,
  AppHeader,
  colors,
  Icon,
  LoadError,
  PageTitle,
  radius,
  RaisedTabContext,
  Screen,
  spacing,
  textStyles,
  useBottomInset,
} from '@/components/ui';
import { findCommunityPost } from '@/lib/community/api';
import { postsChanged, readerChanged } from '@/lib/community/changes';
import { useFeedStore } from '@/lib/community/feedStore';
import { tellBlocked } from '@/lib/community/moderation';
import { toggleReaction, useReactions } from '@/lib/community/reactions';
import { commentsTitle } from '@/lib/community/labels';
import { postPictures } from '@/lib/community/rules';
import type { CommunityPost, ReactionKind } from '@/lib/community/types';
import { useLoad } from '@/lib/load/useLoad';
import { usePaneBack, useScreenParams } from '@/lib/navigation/pane';
import { isWideWidth, SPLIT_SIDE_WIDTH } from '@/lib/navigation/wide';
import { num } from '@/lib/read/fields';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

const COLUMN_WIDTH = 640;
const STAGE = '#0B0B0F';

export default function PostDetailScreen() {
  const id = num(useScreenParams().id);
  const {
    data: post,
    loading,
    error,
    reload,
    setData,
  } = useLoad(() => findCommunityPost(id), [id], {
    enabled: id !== 0,
    reloadOn: [postsChanged, readerChanged],
  });

  const change = (changes: Partial<CommunityPost>) => setData((held) => held && { ...held, ...changes });
  useReactions((postId, changes) => postId === id && change(changes));

  if (post) return <Post key={id} post={post} onCount={(commentCount) => change({ commentCount })} />;
  return (
    <Screen background={colors.surface} header={<AppHeader back />}>
      {error ? (
        <LoadError error={error} onRetry={reload} />
      ) : (
        <View style={styles.blank}>
          <Text style={textStyles.bodyFaint}>{loading ? '加载中…' : '内容不存在'}</Text>
        </View>
      )}
    </Screen>
  );
}

function Post({ post, onCount }: { post: CommunityPost; onCount: (count: number) => void }) {
  const { width } = useSafeAreaFrame();
  const { back } = usePaneBack();
  const isOwner = useAuthStore((state) => state.user?.userId === post.authorId);
  const refreshFeed = useFeedStore((state) => state.refresh);
  const [moreOpen, setMoreOpen] = useState(false);
  const twoColumns = isWideWidth(width) && postPictures(post).length > 0;
  const Layout = twoColumns ? TwoColumns : OneColumn;

  function onDeleted() {
    void refreshFeed();
    back();
  }

  function onBlocked() {
    void refreshFeed();
    void tellBlocked('好的').then(back);
  }

  return (
    <Screen fullWidth background={colors.surface}>
      <PageTitle text={post.title || '笔记'} />
      <Layout
        post={post}
        header={
          <PostHeader
            post={post}
            isOwner={isOwner}
            onBack={twoColumns ? undefined : back}
            onMore={() => setMoreOpen(true)}
          />
        }
        onToggle={(kind) => requireAuth() && toggleReaction(kind, post)}
        onCount={onCount}
      />
      <PostMoreSheet
        visible={moreOpen}
        onClose={() => setMoreOpen(false)}
        postId={post.postId}
        authorId={post.authorId}
        isOwner={isOwner}
        onDeleted={onDeleted}
        onBlocked={onBlocked}
      />
    </Screen>
  );
}

interface LayoutProps {
  post: CommunityPost;
  header: ReactNode;
  onToggle: (kind: ReactionKind) => void;
  onCount: (count: number) => void;
}

function OneColumn({ post, header, onToggle, onCount }: LayoutProps) {
  const frameWidth = useSafeAreaFrame().width;
  const width = isWideWidth(frameWidth) ? COLUMN_WIDTH : frameWidth;
  const bottomInset = useBottomInset();
  const [comments, setComments] = useState<'closed' | 'reading' | 'writing'>('closed');
  const openComments = () => setComments('reading');
  const pictures = postPictures(post);

  return (
    <View style={[styles.column, { width }]}>
      {header}
      <ScrollView>
        {pictures.length > 0 && <PostPager pictures={pictures} width={width} />}
        <PostText post={post} />
        <Pressable role="button" onPress={openComments} style={styles.commentsRow}>
          <Text style={textStyles.subtitle}>{commentsTitle(post.commentCount)}</Text>
          <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
        </Pressable>
      </ScrollView>
      <View style={[styles.bar, { paddingBottom: bottomInset + spacing.sm }]}>
        <Pressable role="button" onPress={() => setComments('writing')} style={styles.falseInput}>
          <Text style={textStyles.bodyFaint}>说点什么…</Text>
        </Pressable>
        <PostActionRow post={post} onToggle={onToggle} onComments={openComments} />
      </View>
      <CommentsSheet
        postId={post.postId}
        visible={comments !== 'closed'}
        writing={comments === 'writing'}
        onClose={() => setComments('closed')}
        count={post.commentCount}
        onCount={onCount}
      />
    </View>
  );
}

function TwoColumns({ post, header, onToggle, onCount }: LayoutProps) {
  const { top } = useSafeAreaInsets();
  const bottomInset = useBottomInset();
  const raisedTab = use(RaisedTabContext);
  const { back } = usePaneBack();
  const [box, setBox] = useState({ width: 0, height: 0 });

  return (
    <View style={styles.columns}>
      <View
        style={styles.stage}
        onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setBox(layout)}
      >
        {box.width > 0 && (
          <PostPager
            pictures={postPictures(post)}
            width={box.width}
            height={box.height}
            background={STAGE}
            dotsBottom={bottomInset + raisedTab + spacing.md}
          />
        )}
        <RoundBackButton topInset={top} onPress={back} />
      </View>
      <View style={styles.side}>
        {header}
        <AboveBar>
          <CommentsPanel
            postId={post.postId}
            count={post.commentCount}
            onCount={onCount}
            bottomInset={bottomInset}
            header={
              <>
                <PostText post={post} />
                <Text style={styles.commentsTitle}>{commentsTitle(post.commentCount)}</Text>
              </>
            }
            actions={<PostActionRow post={post} onToggle={onToggle} />}
          />
        </AboveBar>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  blank: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  column: { flex: 1, alignSelf: 'center' },
  commentsRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: spacing.lg,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingTop: spacing.sm,
    paddingHorizontal: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  falseInput: {
    flex: 1,
    height: 38,
    justifyContent: 'center',
    paddingHorizontal: spacing.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  columns: { flex: 1, flexDirection: 'row' },
  stage: { flex: 1, overflow: 'hidden', backgroundColor: STAGE },
  side: {
    width: SPLIT_SIDE_WIDTH,
    borderLeftWidth: StyleSheet.hairlineWidth,
    borderLeftColor: colors.border,
  },
  commentsTitle: { ...textStyles.subtitle, paddingTop: spacing.lg, paddingHorizontal: spacing.lg },
});
