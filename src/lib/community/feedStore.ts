import { create } from 'zustand';

import { createPager, type PagedItems } from '@/lib/load/usePagedList';
import { useLocationStore } from '@/lib/location/store';
import { memberStorage } from '@/lib/session/signOut';

import { getCommunityFeed } from './api';
import { readerChanged } from './changes';
import { coordScope, readFeedCache, writeFeedCache } from './feedCache';
import { postReacted, toggleReaction } from './reactions';
import { withChanges, withoutMarks } from './rules';
import type { CommunityPost, ReactionKind } from './types';

const CACHE_KEY = 'discover_feed_cache_v1';

/** `category` is what the server calls it. */
export const CATEGORIES = [
  { label: '推荐', value: 'all', category: '' },
  { label: '球友动态', value: 'daily', category: 'daily' },
  { label: '教学干货', value: 'tutorial', category: 'tutorial' },
  { label: '装备测评', value: 'equipment', category: 'equipment' },
  { label: '球馆探店', value: 'venue', category: 'guide' },
  { label: '同城活动', value: 'event', category: 'event' },
] as const;

type Paging = Pick<
  PagedItems<CommunityPost>,
  'loading' | 'refreshing' | 'loadingMore' | 'hasMore' | 'error' | 'loadMore' | 'reload' | 'refresh'
>;

interface FeedStore extends Paging {
  posts: CommunityPost[];
  category: string;
  keyword: string;

  /** Loads the first page in a new order, and shows the cached page until that arrives. */
  loadFeed(): Promise<void>;
  setCategory(category: string): void;
  setKeyword(keyword: string): void;
  applyReaction(postId: number, changes: Partial<CommunityPost>): void;
  toggleLike(postId: number): Promise<void>;
  toggleFavorite(postId: number): Promise<void>;
  /** Takes a blocked author's posts out, and leaves the others in their order. */
  dropAuthor(authorId: number): void;
  /** The reader has begun to scroll or press: from now on no note changes its place under the finger. */
  settle(): void;
}

let seedCount = 0;
const newSeed = () => `${++seedCount}:${Date.now()}:${Math.random().toString(36).slice(2)}`;

/** The shown posts in their places, as the reply has them now, and behind them the other posts of the reply. */
const inPlace = (shown: CommunityPost[], fresh: CommunityPost[]) => [
  ...new Map([...shown, ...fresh].map((post) => [post.postId, post])).values(),
];

/** The feed of the discover tab, which the video feed pages through too. It does not load by itself. */
export const useFeedStore = create<FeedStore>((set, get) => {
  let seed = '';
  /** The first page replaces notes from the cache, unless the reader has begun to scroll or press ("settled"). */
  let notes: 'cached' | 'settled' | 'fresh' = 'fresh';
  let pager = openPager();
  let stopShowing = () => {};

  function openPager() {
    /** What the first page was asked for, also if the phone is elsewhere by the time of the reply. */
    let scope = '';
    return createPager<CommunityPost>({
      keyOf: (post) => post.postId,
      async fetchPage(page) {
        const { lat, lon } = useLocationStore.getState();
        const { category: chosen, keyword } = get();
        const category = CATEGORIES.find(({ value }) => value === chosen)?.category ?? '';
        if (page === 1) scope = `${category}:${keyword}:${coordScope(lat, lon)}`;
        const query = { category, keyword, lat, lon, page, recommendSeed: seed };
        const { posts, hasMore } = await getCommunityFeed(query);
        return { items: notes === 'settled' ? inPlace(get().posts, posts) : posts, hasMore };
      },
      restore: () => readFeedCache(CACHE_KEY, scope),
      onFirstPage(posts) {
        notes = 'fresh';
        void writeFeedCache(CACHE_KEY, scope, posts);
      },
    });
  }

  const paged = () => pager.store.getState();

  function show({ items, loading, refreshing, loadingMore, hasMore, error }: PagedItems<CommunityPost>) {
    set({ posts: items, loading, refreshing, loadingMore, hasMore, error: items.length > 0 ? '' : error });
  }

  function switchTo(choice: { category: string } | { keyword: string }) {
    set(choice);
    void get().loadFeed();
  }

  async function toggle(kind: ReactionKind, postId: number) {
    const post = get().posts.find((shown) => shown.postId === postId);
    if (post) await toggleReaction(kind, post);
  }

  postReacted.listen((postId, changes) => get().applyReaction(postId, changes));

  readerChanged.listen(() => {
    if (!seed) return;
    paged().setItems((posts) => posts.map(withoutMarks));
    void paged().reload();
  });

  return {
    posts: [],
    hasMore: false,
    loading: true,
    refreshing: false,
    loadingMore: false,
    category: 'all',
    keyword: '',
    error: '',

    loadFeed() {
      stopShowing();
      pager.stop();
      seed = newSeed();
      notes = 'cached';
      pager = openPager();
      show(paged());
      stopShowing = pager.store.subscribe(show);
      return pager.start();
    },

    refresh() {
      if (!seed) return get().loadFeed();
      seed = newSeed();
      notes = 'fresh';
      return paged().refresh();
    },

    reload: () => paged().reload(),

    loadMore: () => paged().loadMore(),

    setCategory(category) {
      if (category !== get().category) switchTo({ category });
    },

    setKeyword(typed) {
      const keyword = typed.trim();
      if (keyword !== get().keyword) switchTo({ keyword });
    },

    applyReaction: (postId, reaction) => paged().setItems((posts) => withChanges(posts, postId, reaction)),

    toggleLike: (postId) => toggle('like', postId),

    toggleFavorite: (postId) => toggle('favorite', postId),

    dropAuthor(authorId) {
      paged().setItems((posts) => posts.filter((post) => post.authorId !== authorId));
      void memberStorage.remove(CACHE_KEY);
    },

    settle() {
      if (notes === 'cached') notes = 'settled';
    },
  };
});
