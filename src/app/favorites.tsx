import { useState, type ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View, type NativeScrollEvent } from 'react-native';

import { PostMasonry } from '@/components/community/PostMasonry';
import { withSignIn } from '@/components/session/withSignIn';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  colors,
  Empty,
  LoadError,
  Loading,
  readableColumn,
  RefreshArea,
  Screen,
  Segmented,
  spacing,
  textStyles,
} from '@/components/ui';
import { VenueRow } from '@/components/venue/VenueRow';
import { getFavoritePosts } from '@/lib/community/api';
import type { CommunityPost } from '@/lib/community/types';
import { usePagedList, type PagedItems } from '@/lib/load/usePagedList';
import { getFavoriteVenues } from '@/lib/venue/api';

const TITLE = '我的收藏';
const LOAD_AHEAD = 600;

const TABS = [
  { value: 'post', label: '帖子' },
  { value: 'venue', label: '场馆' },
] as const;

type Tab = (typeof TABS)[number]['value'];

async function loadPosts(page: number) {
  const { posts, hasMore } = await getFavoritePosts(page);
  return { items: posts, hasMore };
}

function FavoritesScreen() {
  const [tab, setTab] = useState<Tab>('post');
  const [venuesSeen, setVenuesSeen] = useState(false);
  const posts = usePagedList(loadPosts, [], { keyOf: (post) => post.postId });
  const venues = usePagedList(getFavoriteVenues, [], {
    keyOf: (venue) => venue.stadiumId,
    enabled: venuesSeen,
  });

  function show(next: Tab) {
    const list = next === 'post' ? posts : venues;
    if (neverLoaded(list)) void list.reload();
    if (next === 'venue') setVenuesSeen(true);
    setTab(next);
  }

  const replacePost = (changed: CommunityPost) =>
    posts.setItems((all) => all.map((post) => (post.postId === changed.postId ? changed : post)));

  return (
    <Screen fullWidth header={<AppHeader title={TITLE} back />}>
      <View style={[readableColumn, styles.tabs]}>
        <Segmented options={TABS} value={tab} onChange={show} />
      </View>
      {tab === 'post' ? (
        <Collection key="post" list={posts} emptyText="去发现里收藏喜欢的笔记吧">
          <PostMasonry posts={posts.items} onChange={replacePost} />
        </Collection>
      ) : (
        <Collection key="venue" list={venues} emptyText="去场馆页收藏常去的球馆吧">
          <View style={[readableColumn, styles.venues]}>
            {venues.items.map((venue) => (
              <VenueRow key={venue.stadiumId} v={venue} />
            ))}
          </View>
        </Collection>
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, withSplitView(FavoritesScreen, { collapsible: true }));

type Pages = Omit<PagedItems<unknown>, 'setItems'>;

const neverLoaded = ({ items, error }: Pages) => error !== '' && items.length === 0;

const isNearEnd = ({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) =>
  layoutMeasurement.height + contentOffset.y >= contentSize.height - LOAD_AHEAD;

function Collection({ list, emptyText, children }: { list: Pages; emptyText: string; children: ReactNode }) {
  if (list.loading) return <Loading />;
  if (neverLoaded(list)) return <LoadError error={list.error} onRetry={list.reload} />;
  if (list.items.length === 0) return <Empty icon="bookmark-outline" title="还没有收藏" text={emptyText} />;

  const { hasMore } = list;
  return (
    <RefreshArea
      refreshing={list.refreshing}
      onRefresh={list.refresh}
      scrollEventThrottle={16}
      onScroll={(event) => isNearEnd(event.nativeEvent) && list.loadMore()}
      contentContainerStyle={{ paddingTop: spacing.md, paddingBottom: spacing.xxl }}
    >
      {children}
      {list.loadingMore ? (
        <ActivityIndicator aria-label="加载中" color={colors.primary} style={styles.footer} />
      ) : (
        // Also a button, for a page that is too short to be scrolled.
        <Pressable
          role={hasMore ? 'button' : undefined}
          disabled={!hasMore}
          onPress={list.loadMore}
          style={styles.footer}
        >
          <Text style={styles.footerText}>{hasMore ? '上拉加载更多' : '没有更多了'}</Text>
        </Pressable>
      )}
    </RefreshArea>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingTop: spacing.md, paddingHorizontal: spacing.md },
  venues: { gap: 10 },
  footer: { paddingVertical: spacing.lg },
  footerText: { ...textStyles.captionFaint, textAlign: 'center' },
});
