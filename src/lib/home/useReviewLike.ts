import { create } from 'zustand';

import { flippedLike, type Like } from '@/lib/community/likes';
import { useOptimistic } from '@/lib/load/useOptimistic';
import { currentUserId, requireAuth, useAuthStore } from '@/lib/session/authStore';
import { onSignOut } from '@/lib/session/signOut';

import { toggleReviewLike } from './api';
import type { FeedReview } from './types';

type KnownLikes = Partial<Record<string, Like>>;

// The last known likes, kept here because a card is dropped when it scrolls away, and its review may be open beside it.
const useKnownLikes = create<KnownLikes>(() => ({}));

onSignOut(() => useKnownLikes.setState({}, true));

const keyOf = ({ scene, reviewId }: FeedReview) => `${scene}:${reviewId}`;

const likeOf = ({ likedByMe, likeCount }: FeedReview): Like => ({ liked: likedByMe, likeCount });

/** Takes over the likes of the reviews that `load` answers, but for those pressed meanwhile. */
export async function learnLikes<T>(
  load: () => Promise<T>,
  reviewsIn: (reply: T) => FeedReview[],
): Promise<T> {
  const before = useKnownLikes.getState();
  const reply = await load();
  const now = useKnownLikes.getState();
  const unpressed = reviewsIn(reply).filter((review) => now[keyOf(review)] === before[keyOf(review)]);
  useKnownLikes.setState(Object.fromEntries(unpressed.map((review) => [keyOf(review), likeOf(review)])));
  return reply;
}

/** The request toggles. If the heart was out of date it did the opposite of what was meant, and is sent again. */
async function setLike({ reviewId, scene }: FeedReview, liked: boolean): Promise<Like> {
  const reply = await toggleReviewLike(reviewId, scene);
  return reply.liked === liked ? reply : toggleReviewLike(reviewId, scene);
}

export function useReviewLike(review: FeedReview) {
  const key = keyOf(review);
  const reader = useAuthStore((state) => state.user?.userId);
  const { liked, likeCount } = useKnownLikes((known) => known[key]) ?? likeOf(review);
  const like = { liked: liked && reader !== undefined, likeCount };
  const flip = useOptimistic();

  function toggle() {
    if (!review.reviewId || !requireAuth()) return;
    void flip({
      from: like,
      to: flippedLike(like),
      show: (shown) => currentUserId() === reader && useKnownLikes.setState({ [key]: shown }),
      request: () => setLike(review, !like.liked),
    });
  }

  return { ...like, toggle };
}
