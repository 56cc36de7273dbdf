/*
 * Lists the signed-in member's own posts page by page, with their publishing state and the actions
 * that fit it. OwnListPage hands over the owner's id, and MyPosts loads a page for it and draws a
 * card for each post. Checking progress patches the one post in the loaded page, while withdrawing
 * announces postsChanged and so reloads it. Both actions share one busy flag, which locks the
 * cards' progress and withdraw buttons and the paging until they are done.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { OwnListPage, ReloadNotice } from '@/components/community/OwnListPage';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AboveBar,
  Button,
  Card,
  Empty,
  List,
  Loading,
  showAlert,
  spacing,
  textStyles,
  useBottomInset,
} from '@/components/ui';
import { deleteCommunityPost, getMemberPosts, getOwnPostProgress } from '@/lib/community/api';
import { postsChanged } from '@/lib/community/changes';
import { ownPostStatus, postProgressText } from '@/lib/community/labels';
import { isPublished, memberPostHref, withChanges } from '@/lib/community/rules';
import type { CommunityPost, PostPage } from '@/lib/community/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { usePaneNav } from '@/lib/navigation/pane';
import { useListState } from '@/lib/navigation/showInList';
import { splitSharePages } from '@/lib/startup/linkRules';

function MyPostsScreen() {
  return (
    <OwnListPage
      back
      title="我的发布"
      hint="查看已提交帖子的发布进度。未提交的内容保存在草稿箱。"
      signInText="登录后查看"
    >
      {(owner) => <MyPosts owner={owner} />}
    </OwnListPage>
  );
}

export default withSplitView(MyPostsScreen, { collapsible: true });

/**
 * Posts by other authors are taken out after the fetch, so a page can be shorter than the server's
 * or even empty. hasMore is passed on unchanged: if filtering leaves none of a page's posts, the
 * next page can still be reached.
 */
async function getOwnPosts(owner: number, page: number): Promise<PostPage> {
  const { posts, hasMore } = await getMemberPosts(owner, page);
  return { posts: posts.filter((post) => post.authorId === owner), hasMore };
}

function MyPosts({ owner }: { owner: number }) {
  // The page that was left stays on screen until the new one has answered.
  const [{ page, left }, setPaging] = useListState<{ page: number; left?: PostPage }>('/my-posts', {
    page: 1,
  });
  // page is the dependency, so turning the page is what starts a load. A change to the posts
  // reloads the page in view.
  const load = useLoad(() => getOwnPosts(owner, page), [page], {
    reloadOn: postsChanged,
    fallbackError: '读取失败',
  });
  // Fresh data comes first, then the page that was left, then an empty page on the very first
  // load. If a new page fails, the old posts therefore stay in view with the reload notice above
  // them.
  const { posts, hasMore } = load.data ?? left ?? { posts: [], hasMore: false };
  // From page 2, a step of 1 stores page 3 together with the posts of page 2. The callers check
  // the bounds by disabling their buttons; turn itself does not.
  const turn = (step: number) => setPaging({ page: page + step, left: { posts, hasMore } });
  const { busy, run } = useAction();
  const bottomInset = useBottomInset();
  // While page 2 loads, hasMore still belongs to page 1. A second quick press would go to page 3
  // even if page 2 turned out to be the last, so both buttons wait for the answer.
  const pagingLocked = busy || load.loading || load.refreshing;

  const checkProgress = ({ postId }: CommunityPost) =>
    run({
      request: () => getOwnPostProgress(postId),
      onDone(progress) {
        // The status is written into the loaded page directly, which spares a reload and leaves
        // the scroll position alone. If no page is loaded there is nothing to patch, and the value
        // stays as it is.
        load.setData(
          (held) => held && { ...held, posts: withChanges(held.posts, postId, { status: progress.status }) },
        );
        // Not awaited, so onDone finishes without waiting for the user to close the alert.
        void showAlert('发布进度', postProgressText(progress));
      },
      onError: '读取失败',
    });

  // Withdrawing deletes the post on the server and keeps no draft, hence the explicit question
  // first.
  const withdraw = ({ postId }: CommunityPost) =>
    run({
      confirm: {
        title: '撤回这篇帖子？',
        message: '撤回后这篇帖子将被删除，不会继续发布。此操作不会自动保存为草稿。',
        confirmText: '撤回',
        destructive: true,
      },
      request: () => deleteCommunityPost(postId),
      announces: postsChanged,
      onError: '撤回失败',
    });

  // Tells a list that is still loading from one that is really empty. After an error neither is
  // shown, since "no posts" could be false then.
  const placeholder = load.loading ? (
    <Loading />
  ) : (
    <Empty icon="document-text-outline" title="还没有提交的帖子" text="发布后可在这里查看审核进度" />
  );

  // The page number is the list's key, so a new page gets a new list that starts at the top
  // instead of the old scroll position. The refresh spinner also covers a page change while old
  // posts are on screen. The pager stays visible on any page after the first, so an empty later
  // page still has a way back.
  return (
    <>
      <ReloadNotice error={load.error} onReload={load.reload} />
      <AboveBar>
        <List
          key={page}
          data={posts}
          keyExtractor={(post) => String(post.postId)}
          renderItem={({ item }) => (
            <OwnPostCard post={item} locked={busy} onCheck={checkProgress} onWithdraw={withdraw} />
          )}
          ListEmptyComponent={load.error ? undefined : placeholder}
          refreshing={load.refreshing || (load.loading && posts.length > 0)}
          onRefresh={load.refresh}
          gap={spacing.md}
          contentContainerStyle={styles.list}
        />
      </AboveBar>
      <View style={[styles.buttonsBar, { paddingBottom: bottomInset + spacing.md }]}>
        {(page > 1 || hasMore) && (
          <View style={styles.row}>
            <Text style={[textStyles.detailMuted, styles.fill]}>{`第 ${page} 页`}</Text>
            <Button
              title="上一页"
              variant="outline"
              size="sm"
              disabled={page <= 1 || pagingLocked}
              onPress={() => turn(-1)}
            />
            <Button
              title="下一页"
              variant="outline"
              size="sm"
              disabled={!hasMore || pagingLocked}
              onPress={() => turn(1)}
            />
          </View>
        )}
        <View style={styles.row}>
          <Button title="写一篇" onPress={() => router.push('/publish')} style={styles.fill} />
          <Button title="草稿箱" variant="ghost" onPress={() => router.push('/drafts')} style={styles.fill} />
        </View>
      </View>
    </>
  );
}

interface OwnPostCardProps {
  post: CommunityPost;
  /**
   * True while an action runs for any post in the list, not just this one.
   */
  locked: boolean;
  onCheck: (post: CommunityPost) => void;
  onWithdraw: (post: CommunityPost) => void;
}

function OwnPostCard({ post, locked, onCheck, onWithdraw }: OwnPostCardProps) {
  const { push } = usePaneNav();
  // An empty title counts as missing too, and the card's spoken label uses the same fallback.
  const title = post.title || '运动笔记';
  // Shows just the words that splitSharePages separates from the content. If there are none, the
  // text block is left out and its gap with it.
  const { words } = splitSharePages(post.content);
  const status = ownPostStatus(post.status);
  // A published post offers just the way to its page; the others offer the progress check and
  // withdrawal. After a check has patched the status, the card picks its buttons again, so they
  // can change without a reload.
  return (
    <Card padded role="article" aria-label={title} style={styles.card}>
      <Text style={[textStyles.label, { color: status.tint }]}>{status.text}</Text>
      <Text style={textStyles.title}>{title}</Text>
      {!!words && (
        <Text numberOfLines={4} style={styles.content}>
          {words}
        </Text>
      )}
      <Text style={textStyles.captionFaint}>{post.createdAt}</Text>
      <View style={[styles.row, styles.buttons]}>
        {isPublished(post) ? (
          <Button
            title="查看帖子"
            variant="outline"
            size="sm"
            onPress={() => push(memberPostHref(post, post.authorId))}
          />
        ) : (
          <>
            <Button
              title="查看审核进度"
              variant="outline"
              size="sm"
              disabled={locked}
              onPress={() => onCheck(post)}
            />
            <Button
              title="撤回帖子"
              variant="ghost"
              size="sm"
              disabled={locked}
              onPress={() => onWithdraw(post)}
            />
          </>
        )}
      </View>
    </Card>
  );
}

/**
 * fill does two jobs: it lets the page number push the paging buttons to the right, and it gives
 * the two buttons at the bottom equal widths.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  list: { paddingHorizontal: spacing.lg, paddingBottom: spacing.lg },
  buttonsBar: { gap: spacing.md, paddingTop: spacing.md, paddingHorizontal: spacing.lg },
  card: { gap: 6 },
  content: { ...textStyles.detailMuted, lineHeight: 20 },
  buttons: { marginTop: spacing.xs },
});
