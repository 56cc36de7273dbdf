import { useRef, useState } from 'react';

import { findCommunityPost, getMemberPosts } from '@/lib/community/api';
import { postsChanged, readerChanged } from '@/lib/community/changes';
import { useFeedStore } from '@/lib/community/feedStore';
import { toggleReaction, useReactions } from '@/lib/community/reactions';
import { withChanges } from '@/lib/community/rules';
import type { CommunityPost, ReactionKind } from '@/lib/community/types';
import { useLoad } from '@/lib/load/useLoad';

import { videosAmong } from './rules';

/** How many of a member's pages are searched for the post to start at. */
const MAX_START_PAGES = 10;

/** Where a video feed gets its posts. */
export interface VideoSource {
  /** None until it is known whether the post to start at is among them. */
  videos: CommunityPost[];
  /** The first page is under way. */
  loading: boolean;
  /** A later one is. */
  loadingMore: boolean;
  error: string;
  reload(): unknown;
  loadMore(): unknown;
  toggle(kind: ReactionKind, post: CommunityPost): unknown;
}

/** The videos of the discover feed. A post to start at that the feed lacks is put in front. */
export function useFeedVideos(startId: number): VideoSource {
  const { posts, error, loadingMore, loadFeed, loadMore } = useFeedStore();
  const [atOpening] = useState(() => videosAmong(posts));
  const feed = useLoad(() => loadFeed().then(() => true), [], {
    enabled: atOpening.length === 0,
    reloadOnFocus: false,
  });
  const start = useLoad(() => findCommunityPost(startId), [], {
    enabled: startId > 0 && !atOpening.some((post) => post.postId === startId),
    reloadOn: [postsChanged, readerChanged],
  });

  useReactions((postId, changes) => {
    if (postId === startId) start.setData((held) => held && { ...held, ...changes });
  });

  return {
    videos: start.loading ? [] : videosAmong(start.data ? [start.data, ...posts] : posts),
    loading: start.loading || feed.loading,
    loadingMore,
    error,
    reload: () => Promise.all([start.reload(), loadFeed()]),
    loadMore,
    toggle: toggleReaction,
  };
}

interface MemberPages {
  posts: CommunityPost[];
  lastPage: number;
  hasMore: boolean;
}

async function withNextPage(authorId: number, held: MemberPages): Promise<MemberPages> {
  const { posts, hasMore } = await getMemberPosts(authorId, held.lastPage + 1);
  return { posts: [...held.posts, ...posts], lastPage: held.lastPage + 1, hasMore };
}

/** A member's pages up to the one with the post to start at. A later page that fails ends the search. */
export async function pagesUpTo(authorId: number, startId: number): Promise<MemberPages> {
  let pages = await withNextPage(authorId, { posts: [], lastPage: 0, hasMore: true });
  while (
    pages.hasMore &&
    pages.lastPage < MAX_START_PAGES &&
    !pages.posts.some((p) => p.postId === startId)
  ) {
    const longer = await withNextPage(authorId, pages).catch(() => null);
    if (!longer) break;
    pages = longer;
  }
  return pages;
}

/** One member's videos. */
export function useMemberVideos(authorId: number, startId: number): VideoSource {
  const { data, loading, error, reload, setData } = useLoad(() => pagesUpTo(authorId, startId), [authorId], {
    reloadOnFocus: false,
    reloadOn: [postsChanged, readerChanged],
  });
  useReactions((postId, changes) =>
    setData((held) => held && { ...held, posts: withChanges(held.posts, postId, changes) }),
  );
  const asking = useRef(false);

  async function loadMore() {
    if (!data?.hasMore || asking.current) return;
    asking.current = true;
    const next = await withNextPage(authorId, { ...data, posts: [] }).catch(() => null);
    asking.current = false;
    if (next) setData((held) => held && { ...next, posts: [...held.posts, ...next.posts] });
  }

  return {
    videos: videosAmong(data?.posts ?? []),
    loading,
    loadingMore: false,
    error,
    reload,
    loadMore,
    toggle: toggleReaction,
  };
}
