import { router } from 'expo-router';
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CategoryTabs } from '@/components/community/CategoryTabs';
import { openAuthor } from '@/components/community/postActions';
import { PostWaterfall } from '@/components/community/PostWaterfall';
import { WaterfallEnd } from '@/components/community/Waterfall';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  colors,
  Empty,
  Icon,
  LoadError,
  Loading,
  radius,
  RefreshArea,
  ReloadButton,
  Screen,
  SearchBox,
  shadow,
  spacing,
  textStyles,
  useBottomInset,
  usePageReload,
  withRailContent,
} from '@/components/ui';
import { useFeedStore } from '@/lib/community/feedStore';
import type { CommunityPost } from '@/lib/community/types';
import { dismissKeyboard } from '@/lib/device/keyboard';
import { qs } from '@/lib/http/qs';
import { useReload } from '@/lib/load/useReload';
import { useStateOf } from '@/lib/load/useStateOf';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

const { loadFeed, reload, refresh, loadMore, toggleLike, settle } = useFeedStore.getState();

const like = (post: CommunityPost) => void toggleLike(post.postId);

function DiscoverScreen() {
  const bottom = useBottomInset() + spacing.lg;

  useEffect(() => {
    if (useFeedStore.getState().posts.length === 0) void loadFeed();
  }, []);
  useReload(reload, { hasFailed: () => useFeedStore.getState().error !== '' });

  return (
    <Screen fullWidth header={<Header />}>
      <Feed />
      <Pressable
        role="button"
        onPress={() => requireAuth() && router.push('/publish')}
        style={[styles.publish, { bottom }]}
      >
        <Icon name="add" size={20} color={colors.white} />
        <Text style={styles.publishText}>发布</Text>
      </Pressable>
    </Screen>
  );
}

export default withRailContent(withSplitView(DiscoverScreen, { collapsible: true }));

function Header() {
  const { top } = useSafeAreaInsets();
  const reload = usePageReload();
  const reader = useAuthStore((state) => state.user?.userId);
  const [typed, setTyped] = useStateOf(
    reader,
    useFeedStore((state) => state.keyword),
  );

  function search() {
    dismissKeyboard();
    router.push(`/search${qs({ q: typed.trim() })}`);
  }

  return (
    <View style={[styles.header, { paddingTop: top + 6 }]}>
      <View style={styles.titleRow}>
        <Text role="heading" style={textStyles.headline}>
          发现
        </Text>
        <SearchBox
          query={typed}
          placeholder="搜索帖子"
          onChange={setTyped}
          onSubmit={search}
          style={styles.search}
        />
        {reload && <ReloadButton {...reload} />}
      </View>
      <CategoryTabs />
    </View>
  );
}

function Feed() {
  const posts = useFeedStore((state) => state.posts);
  const refreshing = useFeedStore((state) => state.refreshing);
  const category = useFeedStore((state) => state.category);

  if (posts.length === 0) {
    return (
      <RefreshArea refreshing={refreshing} onRefresh={refresh} contentContainerStyle={styles.fill}>
        <NoPosts />
      </RefreshArea>
    );
  }
  return (
    <PostWaterfall
      key={category}
      items={posts}
      sideInset={10}
      onLike={like}
      onAuthor={openAuthor}
      refreshing={refreshing}
      onRefresh={refresh}
      onNearEnd={loadMore}
      endDistance={600}
      onTouch={settle}
      footer={<FeedEnd />}
      contentContainerStyle={styles.waterfall}
    />
  );
}

function NoPosts() {
  const { loading, keyword, error } = useFeedStore();
  if (loading) return <Loading text={keyword ? '正在搜索帖子' : '正在加载运动笔记'} />;
  if (error) return <LoadError error={error} onRetry={reload} />;
  return keyword ? (
    <Empty icon="compass-outline" title="没有找到相关帖子" text="换个关键词试试" />
  ) : (
    <Empty icon="compass-outline" title="还没有笔记" text="下拉刷新试试" />
  );
}

function FeedEnd() {
  const hasMore = useFeedStore((state) => state.hasMore);
  const loadingMore = useFeedStore((state) => state.loadingMore);
  return <WaterfallEnd hasMore={hasMore} loadingMore={loadingMore} loadMore={loadMore} />;
}

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
  header: { backgroundColor: colors.surface },
  titleRow: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.lg, paddingRight: spacing.sm },
  search: {
    flex: 1,
    marginVertical: 0,
    marginLeft: spacing.md,
    marginRight: spacing.sm,
    borderRadius: radius.pill,
  },
  waterfall: { paddingTop: spacing.sm, paddingBottom: spacing.xxl },
  publish: {
    ...shadow.float,
    position: 'absolute',
    right: spacing.lg,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingLeft: 14,
    paddingRight: 18,
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
  publishText: { ...textStyles.title, color: colors.white },
});
