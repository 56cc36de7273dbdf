import { create } from 'zustand';

import { flippedLike, type Like } from '@/lib/community/likes';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { onSignOut } from '@/lib/session/signOut';

import { toggleReviewLike } from './api';
import type { FeedReview } from './types';

// The likes changed in this run. A card is dropped when it scrolls away, and its review may stand open beside it.
const useChangedLikes = create<Partial<Record<string, Like>>>(() => ({}));

onSignOut(() => useChangedLikes.setState({}, true));

export function useReviewLike({ reviewId, scene, likedByMe, likeCount }: FeedReview) {
  const key = `${scene}:${reviewId}`;
  const signedIn = useAuthStore((state) => state.user !== null);
  const like = useChangedLikes((changed) => changed[key]) ?? { liked: likedByMe && signedIn, likeCount };
  const flip = useOptimistic();

  function toggle() {
    if (!reviewId || !requireAuth()) return;
    void flip({
      from: like,
      to: flippedLike(like),
      show: (shown) => useChangedLikes.setState({ [key]: shown }),
      request: () => toggleReviewLike(reviewId, scene),
    });
  }

  return { ...like, toggle };
}
