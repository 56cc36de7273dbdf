/*
 * Shows a community member's page: profile, follow and message buttons, notes, and a sheet to
 * report or block. Profile and notes are loaded separately under the same keys, and the body waits
 * for both. Following and blocking patch the held profile through change instead of reading it
 * again, and the buttons, the sheet and the empty text all follow from that profile.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { MemberHeader } from '@/components/community/MemberHeader';
import { PostWaterfall } from '@/components/community/PostWaterfall';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  ActionSheet,
  AppHeader,
  Button,
  colors,
  IconButton,
  LoadError,
  Loading,
  PageTitle,
  Placeholder,
  Screen,
  spacing,
  textStyles,
  type EmptyProps,
} from '@/components/ui';
import { handOverChat } from '@/lib/chat/target';
import { getMemberPosts } from '@/lib/community/api';
import { followsChanged, postsChanged } from '@/lib/community/changes';
import { followCommunityMember, getCommunityMember, unblockMember } from '@/lib/community/memberApi';
import { parseCommunityMember } from '@/lib/community/memberParse';
import { askToBlock, promptReport, tellBlocked } from '@/lib/community/moderation';
import { useReactions } from '@/lib/community/reactions';
import { memberPostHref, withChanges, withFollowFlipped } from '@/lib/community/rules';
import type { CommunityMember } from '@/lib/community/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { usePagedList } from '@/lib/load/usePagedList';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

/**
 * Stands in until a profile is there, so the rendering code can read fields without null checks.
 * Actions that need a real profile test profile.data instead.
 */
const NOBODY = parseCommunityMember({});

/**
 * Renames posts to items, the shape the paged list takes.
 */
async function loadPosts(memberId: number, page: number) {
  const { posts, hasMore } = await getMemberPosts(memberId, page);
  return { items: posts, hasMore };
}

function MemberScreen() {
  const id = num(useScreenParams().id);
  const readerId = useAuthStore((state) => state.user?.userId);
  const enabled = id !== 0;
  // The reader is part of the key, since follow and block states belong to the pair of reader and
  // member. Signing in or out therefore loads the page anew.
  const profile = useLoad(() => getCommunityMember(id), [id, readerId], {
    enabled,
    reloadOn: followsChanged,
  });
  const posts = usePagedList((page) => loadPosts(id, page), [id, readerId], {
    keyOf: (post) => post.postId,
    enabled,
    reloadOn: postsChanged,
  });
  // Writes reaction changes into the notes already loaded, without fetching the pages again.
  useReactions((postId, changes) => posts.setItems((all) => withChanges(all, postId, changes)));
  const member = profile.data ?? NOBODY;
  const isOwnPage = member.isMe || readerId === id;
  const [sheetOpen, setSheetOpen] = useState(false);
  const flip = useOptimistic();
  const { run } = useAction();

  // With no profile held this does nothing, so a few changed fields can't pass for a whole
  // profile.
  const change = (changes: Partial<CommunityMember>) =>
    profile.setData((held) => held && { ...held, ...changes });
  const refresh = () => Promise.all([profile.refresh(), posts.refresh()]);

  function toggleFollow() {
    if (!requireAuth() || !profile.data) return;
    const to = withFollowFlipped(member);
    void flip({
      from: member,
      to,
      // Shows just the two follow fields; writing the whole snapshot back could undo another
      // change made meanwhile, such as a block.
      show: ({ followed, followerCount }) => change({ followed, followerCount }),
      // The follow state comes from the reply, while the other fields, the follower count among
      // them, stay as worked out beforehand.
      request: async () => ({ ...to, followed: await followCommunityMember(id) }),
      announces: followsChanged,
    });
  }

  function message() {
    // Falls back to the route id when the profile gives no member id.
    const peerId = member.memberId || id;
    if (!requireAuth() || !peerId) return;
    router.push(handOverChat({ role: 'member', peerMemberId: peerId }, member.nickname));
  }

  async function block() {
    // The id goes along with the question and no request is made here; a refusal leaves the page
    // as it is.
    if (!(await askToBlock('拉黑用户', id))) return;
    change({ blocked: true, followed: false });
    // An empty list makes footer show the placeholder, whose text depends on the blocked flag set
    // just above.
    posts.setItems(() => []);
    void tellBlocked();
  }

  const unblock = () =>
    run({
      // The notes reload on postsChanged, which fills the list that blocking had emptied.
      request: () => unblockMember(id),
      announces: postsChanged,
      onDone: () => change({ blocked: false }),
      onError: '操作失败',
    });

  const header = (
    <>
      <View style={styles.profile}>
        <MemberHeader member={member}>
          {isOwnPage ? (
            <Button
              title="编辑资料"
              icon="create-outline"
              variant="outline"
              onPress={() => router.push('/profile/edit')}
              style={styles.button}
            />
          ) : (
            <>
              <Button
                title={member.followed ? '已关注' : '+ 关注'}
                variant={member.followed ? 'outline' : 'accent'}
                onPress={toggleFollow}
                style={styles.button}
              />
              <Button title="私信" variant="soft" onPress={message} style={styles.button} />
            </>
          )}
        </MemberHeader>
      </View>
      <Text style={styles.sectionTitle}>笔记</Text>
    </>
  );

  // With notes loaded, this is a strip of fixed height, so the list doesn't jump when the spinner
  // comes and goes. Without notes, it explains the empty page below the header.
  function footer() {
    if (posts.items.length > 0) {
      return (
        <View style={styles.end}>
          {posts.loadingMore && <ActivityIndicator aria-label="加载中" color={colors.primary} />}
        </View>
      );
    }
    return <Placeholder load={posts} empty={noPosts(member, isOwnPage)} />;
  }

  function body() {
    if (profile.loading || posts.loading) return <Loading />;
    // The error takes over only when no profile is held, so a failed refresh leaves the page
    // readable. The retry reads both profile and notes.
    if (!profile.data && profile.error) return <LoadError error={profile.error} onRetry={refresh} />;
    return (
      <PostWaterfall
        items={posts.items}
        hrefOf={(post) => memberPostHref(post, id)}
        header={header}
        footer={footer()}
        refreshing={profile.refreshing || posts.refreshing}
        onRefresh={refresh}
        onNearEnd={posts.loadMore}
      />
    );
  }

  // The sheet's new state is the answer of requireAuth, so it stays closed for someone not signed
  // in.
  const more = profile.data && !member.isMe && (
    <IconButton icon="ellipsis-horizontal" label="更多" onPress={() => setSheetOpen(requireAuth())} />
  );
  return (
    <Screen fullWidth header={<AppHeader back borderless right={more} />}>
      {!!member.nickname && <PageTitle text={member.nickname} />}
      {body()}
      <ActionSheet
        visible={sheetOpen}
        title="更多操作"
        options={[
          { label: '举报该用户', onPress: () => promptReport('user', id) },
          member.blocked
            ? { label: '取消拉黑', onPress: unblock }
            : { label: '拉黑该用户', destructive: true, onPress: block },
        ]}
        onClose={() => setSheetOpen(false)}
      />
    </Screen>
  );
}

/**
 * Blocked is tested first, because the list is then empty for that reason and not for lack of
 * notes.
 */
function noPosts({ blocked }: CommunityMember, isOwnPage: boolean): EmptyProps {
  if (blocked) return { icon: 'eye-off-outline', title: '已拉黑，不再显示 TA 的笔记' };
  return { icon: 'document-text-outline', title: isOwnPage ? '还没有发布笔记' : 'TA 还没有发布笔记' };
}

export default withSplitView(MemberScreen, { collapsible: true });

const styles = StyleSheet.create({
  profile: { backgroundColor: colors.surface },
  button: { flex: 1 },
  sectionTitle: { ...textStyles.heading, paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  end: { height: 48, justifyContent: 'center' },
});
