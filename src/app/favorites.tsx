/*
 * Shows a member's saved posts and saved venues on two tabs. Each tab has its own paged list, and
 * both lists live in the screen component, so switching tabs does not throw away pages already
 * loaded. The venue list stays switched off until its tab is first opened. Tab changes go through
 * `show`, which also retries a list that failed before it had anything to display. `Collection`
 * then chooses between the real content and a placeholder.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type NativeScrollEvent } from 'react-native';

import { openAuthor } from '@/components/community/postActions';
import { PostWaterfall } from '@/components/community/PostWaterfall';
import { WaterfallEnd } from '@/components/community/Waterfall';
import { withSignIn } from '@/components/session/withSignIn';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  Placeholder,
  readableColumn,
  RefreshArea,
  Screen,
  Segmented,
  spacing,
} from '@/components/ui';
import { VenueRow } from '@/components/venue/VenueRow';
import { getFavoritePosts } from '@/lib/community/api';
import { favoritesChanged, postsChanged } from '@/lib/community/changes';
import { toggleReaction, useReactions } from '@/lib/community/reactions';
import { withChanges } from '@/lib/community/rules';
import { usePagedList, type PagedItems } from '@/lib/load/usePagedList';
import { getFavoriteVenues } from '@/lib/venue/api';
import { venuesFollowed } from '@/lib/venue/changes';

const TITLE = '我的收藏';
/**
 * Shared by both tabs so that they fetch ahead alike: the waterfall takes it as `endDistance`, the
 * venue list through `isNearEnd`.
 */
const LOAD_AHEAD = 600;

const TABS = [
  { value: 'post', label: '帖子' },
  { value: 'venue', label: '场馆' },
] as const;

type Tab = (typeof TABS)[number]['value'];

/**
 * Renames `posts` to `items`, the field the paged list is read by. It stands outside the
 * component, so it stays the same function on every render.
 */
async function loadPosts(page: number) {
  const { posts, hasMore } = await getFavoritePosts(page);
  return { items: posts, hasMore };
}

function FavoritesScreen() {
  const [tab, setTab] = useState<Tab>('post');
  // Set on the first visit to the venue tab and never cleared, so the list stays enabled after the
  // member goes back to posts.
  const [venuesSeen, setVenuesSeen] = useState(false);
  // With reloading on focus off, the two change signals are what tells this list that its content
  // is out of date.
  const posts = usePagedList(loadPosts, [], {
    keyOf: (post) => post.postId,
    reloadOnFocus: false,
    reloadOn: [postsChanged, favoritesChanged],
  });
  // Patches the loaded posts in place instead of fetching again. The updater form works on the
  // latest items, not on those of the render that subscribed.
  useReactions((postId, changes) => posts.setItems((all) => withChanges(all, postId, changes)));
  const venues = usePagedList(getFavoriteVenues, [], {
    keyOf: (venue) => venue.stadiumId,
    enabled: venuesSeen,
    reloadOnFocus: false,
    reloadOn: venuesFollowed,
  });

  function show(next: Tab) {
    const list = next === 'post' ? posts : venues;
    // On the first visit to venues there is no error yet, so only the enabling below starts that
    // load.
    if (neverLoaded(list)) void list.reload();
    if (next === 'venue') setVenuesSeen(true);
    setTab(next);
  }

  return (
    <Screen fullWidth header={<AppHeader title={TITLE} back />}>
      <View style={[readableColumn, styles.tabs]}>
        <Segmented options={TABS} value={tab} onChange={show} />
      </View>
      {tab === 'post' ? (
        <Collection list={posts} emptyText="去发现里收藏喜欢的笔记吧">
          <PostWaterfall
            items={posts.items}
            sideInset={10}
            onLike={(post) => toggleReaction('like', post)}
            onAuthor={openAuthor}
            refreshing={posts.refreshing}
            onRefresh={posts.refresh}
            onNearEnd={posts.loadMore}
            endDistance={LOAD_AHEAD}
            footer={<WaterfallEnd {...posts} />}
            contentContainerStyle={styles.content}
          />
        </Collection>
      ) : (
        <Collection list={venues} emptyText="去场馆页收藏常去的球馆吧">
          <RefreshArea
            refreshing={venues.refreshing}
            onRefresh={venues.refresh}
            scrollEventThrottle={16}
            onScroll={(event) => isNearEnd(event.nativeEvent) && venues.loadMore()}
            contentContainerStyle={[readableColumn, styles.content, styles.venues]}
          >
            {venues.items.map((venue) => (
              <VenueRow key={venue.stadiumId} v={venue} />
            ))}
            <WaterfallEnd {...venues} />
          </RefreshArea>
        </Collection>
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, withSplitView(FavoritesScreen, { collapsible: true }));

/**
 * `setItems` takes the item type as input and would tie this type to one kind of item. Without it,
 * the post list and the venue list both fit.
 */
type Pages = Omit<PagedItems<unknown>, 'setItems'>;

/**
 * A list that is empty without an error is a valid answer and is not fetched again.
 */
const neverLoaded = ({ items, error }: Pages) => error !== '' && items.length === 0;

/**
 * With a viewport of 800 and content of 3000 this turns true at offset 1600, as 800 + 1600 reaches
 * 3000 - 600. It stays true beyond that, so `loadMore` is called on each further scroll event.
 */
const isNearEnd = ({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) =>
  layoutMeasurement.height + contentOffset.y >= contentSize.height - LOAD_AHEAD;

/**
 * Items win over an error: when a later page fails, what is already loaded stays on screen.
 */
function Collection({ list, emptyText, children }: { list: Pages; emptyText: string; children: ReactNode }) {
  if (list.items.length > 0) return children;
  return (
    <Placeholder load={list} empty={{ icon: 'bookmark-outline', title: '还没有收藏', text: emptyText }} />
  );
}

const styles = StyleSheet.create({
  tabs: { paddingTop: spacing.md, paddingHorizontal: spacing.md },
  content: { paddingTop: spacing.md, paddingBottom: spacing.xxl },
  venues: { gap: 10, paddingHorizontal: spacing.md },
});
