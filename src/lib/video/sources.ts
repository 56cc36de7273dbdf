import { useEffect, useState } from 'react';

import { findCommunityPost, getMemberPosts } from '@/lib/community/api';
import { postsChanged, readerChanged } from '@/lib/community/changes';
import { useFeedStore } from '@/lib/community/feedStore';
import { toggleReaction, useReactions } from '@/lib/community/reactions';
import { withChanges } from '@/lib/community/rules';
import type { CommunityPost, ReactionKind } from '@/lib/community/types';
import { useLoad } from '@/lib/load/useLoad';
import { usePagedList } from '@/lib/load/usePagedList';

import { videosAmong } from './rules';

/** How many of a member's posts are searched for the one to start at. */
const MOST_SEARCHED = 200;

/** Where a video feed gets its posts. */
export interface VideoSource {
  /** Empty until it is known whether the post to start at is among them. */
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

/** The videos of the discover feed. If the post to start at is missing there, it is put first. */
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

/** One member's videos. */
export function useMemberVideos(authorId: number, startId: number): VideoSource {
  async function fetchPage(page: number) {
    const { posts, hasMore } = await getMemberPosts(authorId, page);
    return { items: posts, hasMore };
  }
  const pages = usePagedList(fetchPage, [authorId], {
    keyOf: (post) => post.postId,
    reloadOnFocus: false,
    reloadOn: [postsChanged, readerChanged],
  });
  const { items, hasMore, error, loadMore } = pages;
  useReactions((postId, changes) => pages.setItems((posts) => withChanges(posts, postId, changes)));

  // The post to start at may be on a later page. A page that fails ends the search.
  const [searching, setSearching] = useState(true);
  const isFound = items.some((post) => post.postId === startId);
  const canSearch = hasMore && !error && items.length < MOST_SEARCHED;
  if (searching && items.length > 0 && (isFound || !canSearch)) setSearching(false);
  useEffect(() => {
    if (searching) void loadMore();
  }, [searching, items, loadMore]);

  return {
    videos: searching ? [] : videosAmong(items),
    loading: pages.loading || (searching && canSearch),
    loadingMore: pages.loadingMore,
    error,
    reload: pages.reload,
    loadMore,
    toggle: toggleReaction,
  };
}
