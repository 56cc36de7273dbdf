/*
 * Searches community posts and members for one keyword and shows the results under two tabs.
 * Submitting the search row stores a new search record, which starts both requests together
 * whichever tab is open. The page waits for both, because a tab that found nothing points to what
 * the other one found. Posts on screen are kept current through reaction updates and a reload when
 * posts change.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { openAuthor } from '@/components/community/postActions';
import { PostWaterfall } from '@/components/community/PostWaterfall';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  Avatar,
  BackButton,
  Button,
  colors,
  Empty,
  List,
  LoadFace,
  Loading,
  PageTitle,
  radius,
  readableColumn,
  Screen,
  SearchBox,
  spacing,
  TabRow,
  TextAction,
  textStyles,
} from '@/components/ui';
import { getCommunityFeed } from '@/lib/community/api';
import { postsChanged } from '@/lib/community/changes';
import { searchCommunityMembers } from '@/lib/community/memberApi';
import { useReactions } from '@/lib/community/reactions';
import { withChanges } from '@/lib/community/rules';
import type { CommunityMember } from '@/lib/community/types';
import { dismissKeyboard } from '@/lib/device/keyboard';
import { formatCount } from '@/lib/format/display';
import { useLoad } from '@/lib/load/useLoad';
import { useLocationStore } from '@/lib/location/store';
import { goBack } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';

const TABS = [
  { value: 'post', label: '帖子' },
  { value: 'user', label: '用户' },
] as const;

function SearchScreen() {
  // A keyword in the address is searched at once, since it seeds both the search record and the
  // text box.
  const { q = '' } = useScreenParams();
  const { top } = useSafeAreaInsets();
  const [tab, setTab] = useState<'post' | 'user'>('post');
  // A record, so that the same keyword submitted again is a new search.
  const [search, setSearch] = useState({ keyword: q.trim() });
  const { keyword } = search;
  const cityCode = useLocationStore((state) => state.cityCode);

  // A blank keyword disables both requests. Keywords are trimmed before they are stored, so one
  // made only of spaces counts as blank too.
  const enabled = keyword !== '';
  // Only page one is requested, so the number of posts offered from the member tab is the number
  // on that page and not a total. The record itself is the dependency, which is why submitting
  // must always create a new one.
  const posts = useLoad(
    async () => (await getCommunityFeed({ keyword, cityCode, page: 1 })).posts,
    [search, cityCode],
    {
      enabled,
      reloadOn: postsChanged,
    },
  );
  // Applies a reaction made to a post to the copy held here, without a new search. Before any
  // posts are loaded there is nothing to patch, and the empty value is passed through.
  useReactions((postId, changes) => posts.setData((found) => found && withChanges(found, postId, changes)));
  const members = useLoad(async () => (await searchCommunityMembers(keyword)).members, [search, cityCode], {
    enabled,
  });

  /** Says if something was found under the other tab instead. */
  const nothingFound = (what: string, found: string, other: typeof tab, count = 0) => ({
    icon: 'sad-outline' as const,
    title: `没有找到相关${what}`,
    children: count > 0 && (
      <Button variant="soft" title={`看看找到的 ${count} ${found}`} onPress={() => setTab(other)} />
    ),
  });

  // Waits for both requests, even though one tab is visible: with the other result still open, its
  // count would be missing and the empty state would lack its button. If no posts but 3 members
  // are found, the post tab shows a button reading 看看找到的 3 位用户, which switches the tab. If both
  // are empty, count is 0 and no button appears. The prompt for a missing keyword comes before the
  // tabs, so that a search not yet made isn't reported as one without results.
  function body() {
    if (posts.loading || members.loading) return <Loading />;
    if (!keyword) return <Empty icon="search-outline" title="搜索你感兴趣的用户和帖子" />;
    return tab === 'post' ? (
      <LoadFace load={posts} empty={nothingFound('帖子', '位用户', 'user', members.data?.length)}>
        {(found) => (
          <PostWaterfall items={found} onAuthor={openAuthor} contentContainerStyle={styles.results} />
        )}
      </LoadFace>
    ) : (
      <LoadFace load={members} empty={nothingFound('用户', '篇帖子', 'post', posts.data?.length)}>
        {(found) => (
          <List
            data={found}
            keyExtractor={(member) => String(member.memberId)}
            renderItem={({ item }) => <MemberRow member={item} />}
            gap={spacing.sm}
            contentContainerStyle={[readableColumn, styles.results, styles.members]}
          />
        )}
      </LoadFace>
    );
  }

  // This header replaces the usual app header, so it has to clear the status bar itself: a top
  // inset of 47 gives a padding of 53. The typed text is trimmed here, on submit, and not while
  // typing, so spaces between words can still be entered.
  const header = (
    <View style={[styles.header, { paddingTop: top + 6 }]}>
      <SearchRow initial={q} onSubmit={(typed) => setSearch({ keyword: typed.trim() })} />
      <TabRow options={TABS} value={tab} onChange={setTab} />
    </View>
  );
  return (
    <Screen fullWidth header={header}>
      {body()}
    </Screen>
  );
}

export default withSplitView(SearchScreen, { collapsible: true });

/**
 * Keeps the text being typed to itself, so keystrokes neither start a search nor render the
 * results again; the parent only hears of it on submit. The initial value is read on mount only.
 * The box takes the focus when it starts out empty, but not when a keyword came with the address,
 * where the keyboard would cover the results.
 */
function SearchRow({ initial, onSubmit }: { initial: string; onSubmit: (typed: string) => void }) {
  const [typed, setTyped] = useState(initial);

  // Shared by the keyboard's submit key and the text button. The keyboard is dismissed first to
  // uncover the results.
  function submit() {
    dismissKeyboard();
    onSubmit(typed);
  }

  return (
    <View style={styles.searchRow}>
      <PageTitle text="搜索" />
      <BackButton onPress={goBack} />
      <SearchBox
        query={typed}
        placeholder="搜用户、帖子"
        onChange={setTyped}
        onSubmit={submit}
        autoFocus={!initial}
        style={styles.box}
      />
      <TextAction label="搜索" onPress={submit} />
    </View>
  );
}

/**
 * The second line falls back to the follower count when the member has no bio. The role label is
 * turned into a boolean with a double negation, because a bare empty string would be rendered as a
 * child outside a Text, which React Native doesn't allow.
 */
function MemberRow({ member }: { member: CommunityMember }) {
  return (
    <Pressable role="link" onPress={() => router.push(`/member/${member.memberId}`)} style={styles.member}>
      <Avatar uri={member.avatar} name={member.nickname} size={48} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {member.nickname}
        </Text>
        <Text numberOfLines={1} style={textStyles.detailFaint}>
          {member.bio || `${formatCount(member.followerCount)} 粉丝`}
        </Text>
      </View>
      {!!member.roleLabel && <Text style={styles.role}>{member.roleLabel}</Text>}
    </Pressable>
  );
}

/**
 * The texts take the remaining width of the row, so a long nickname is cut to one line instead of
 * pushing the role label out.
 */
const styles = StyleSheet.create({
  header: { backgroundColor: colors.surface },
  searchRow: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: spacing.sm,
    paddingRight: spacing.lg,
  },
  box: { flex: 1, marginVertical: 0, marginRight: spacing.md, borderRadius: radius.pill },
  results: { paddingTop: spacing.md, paddingBottom: spacing.xxl },
  members: { paddingHorizontal: spacing.md },
  member: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  texts: { flex: 1, gap: 2 },
  role: {
    ...textStyles.tag,
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
    color: colors.primary,
  },
});
