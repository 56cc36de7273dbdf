import { create } from 'zustand';

import { errorText } from '@/lib/load/errorText';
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

interface FeedStore {
  posts: CommunityPost[];
  /** The next one to ask for. */
  page: number;
  hasMore: boolean;
  /** A first page is under way, with nothing to show. */
  loading: boolean;
  refreshing: boolean;
  loadingMore: boolean;
  category: string;
  keyword: string;
  /** Why there are no posts. */
  error: string;

  /** Loads the first page; with `reset` in a new order, and from the cache while nothing is shown. */
  loadFeed(reset: boolean): Promise<void>;
  refresh(): Promise<void>;
  loadMore(): Promise<void>;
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

/** What is shown, as the reply has it now, and behind it what else came. */
const inPlace = (shown: CommunityPost[], fresh: CommunityPost[]) => [
  ...new Map([...shown, ...fresh].map((post) => [post.postId, post])).values(),
];

/** The feed of the discover tab, which the video feed pages through too. It does not load by itself. */
export const useFeedStore = create<FeedStore>((set, get) => {
  let seed = '';
  /** Counts the first pages asked for. A reply counts only until the next is asked for. */
  let pass = 0;
  let firstPageUnderWay = false;
  /** What the reader has changed since the first page was asked for. Replies that left before know nothing of it. */
  let changes: ((posts: CommunityPost[]) => CommunityPost[])[] = [];
  let settled = false;

  function change(step: (typeof changes)[number]) {
    changes.push(step);
    set({ posts: step(get().posts) });
  }

  const withChangesSince = (count: number, posts: CommunityPost[]) =>
    changes.slice(count).reduce((changed, step) => step(changed), posts);

  function wanted() {
    const { lat, lon } = useLocationStore.getState();
    const { category, keyword } = get();
    const wireCategory = CATEGORIES.find(({ value }) => value === category)?.category ?? '';
    return { category: wireCategory, keyword, lat, lon, recommendSeed: seed };
  }

  function switchTo(choice: { category: string } | { keyword: string }) {
    set({ ...choice, posts: [] });
    void get().loadFeed(true);
  }

  async function toggle(kind: ReactionKind, postId: number) {
    const post = get().posts.find((shown) => shown.postId === postId);
    if (post) await toggleReaction(kind, post);
  }

  postReacted.listen((postId, changes) => get().applyReaction(postId, changes));

  readerChanged.listen(() => {
    if (pass === 0) return;
    set({ posts: get().posts.map(withoutMarks) });
    void get().loadFeed(false);
  });

  return {
    posts: [],
    page: 1,
    hasMore: true,
    loading: false,
    refreshing: false,
    loadingMore: false,
    category: 'all',
    keyword: '',
    error: '',

    async loadFeed(reset) {
      const ownPass = ++pass;
      firstPageUnderWay = true;
      if (reset) seed = newSeed();
      const query = wanted();
      const scope = `${query.category}:${query.keyword}:${coordScope(query.lat, query.lon)}`;
      set({ loadingMore: false });
      changes = [];
      settled = false;
      let stale = false;

      if (reset && get().posts.length === 0) {
        // Already while the cache is read, or "no notes yet" would flash up.
        set({ loading: true, error: '', page: 1, hasMore: true });
        const cached = await readFeedCache<CommunityPost>(CACHE_KEY, scope);
        if (ownPass !== pass) return;
        if (cached) {
          stale = true;
          set({ posts: cached, loading: false, page: 2 });
        }
      }

      try {
        const reply = await getCommunityFeed({ ...query, page: 1 });
        if (ownPass !== pass) return;
        const posts = withChangesSince(0, reply.posts);
        const shown = stale && settled ? inPlace(get().posts, posts) : posts;
        set({ posts: shown, hasMore: reply.hasMore, page: 2, error: '' });
        void writeFeedCache(CACHE_KEY, scope, posts);
      } catch (error) {
        if (ownPass !== pass) return;
        set({ error: get().posts.length > 0 ? '' : errorText(error, '加载失败') });
      }
      firstPageUnderWay = false;
      set({ loading: false, refreshing: false });
    },

    refresh() {
      set({ refreshing: true });
      return get().loadFeed(true);
    },

    async loadMore() {
      const { loadingMore, hasMore, page } = get();
      if (loadingMore || firstPageUnderWay || !hasMore) return;
      const ownPass = pass;
      const changesBefore = changes.length;
      set({ loadingMore: true });
      const reply = await getCommunityFeed({ ...wanted(), page }).catch(() => null);
      if (ownPass !== pass) return;
      if (!reply) return set({ loadingMore: false });
      const { posts } = get();
      const shown = new Set(posts.map((post) => post.postId));
      const fresh = withChangesSince(changesBefore, reply.posts).filter((post) => !shown.has(post.postId));
      set({ posts: [...posts, ...fresh], hasMore: reply.hasMore, page: page + 1, loadingMore: false });
    },

    setCategory(category) {
      if (category !== get().category) switchTo({ category });
    },

    setKeyword(typed) {
      const keyword = typed.trim();
      if (keyword !== get().keyword) switchTo({ keyword });
    },

    applyReaction: (postId, reaction) => change((posts) => withChanges(posts, postId, reaction)),

    toggleLike: (postId) => toggle('like', postId),

    toggleFavorite: (postId) => toggle('favorite', postId),

    dropAuthor(authorId) {
      change((posts) => posts.filter((post) => post.authorId !== authorId));
      void memberStorage.remove(CACHE_KEY);
    },

    settle() {
      settled = true;
    },
  };
});
