import { currentUserId } from '@/lib/session/authStore';

import { favoriteCommunityPost, likeCommunityPost } from './api';
import { flipped, reactionFields, reactionOf } from './rules';
import type { CommunityPost, ReactionKind } from './types';

const REQUESTS = { like: likeCommunityPost, favorite: favoriteCommunityPost };

/**
 * Flips a like or a favourite at once, then shows what the server says. A failure puts back just this
 * reaction, whatever else happened to the post meanwhile. A guest's goes no further than the screen.
 */
export async function toggleReaction(
  kind: ReactionKind,
  post: CommunityPost,
  apply: (changes: Partial<CommunityPost>) => void,
): Promise<void> {
  const before = reactionOf(post, kind);
  const reader = currentUserId();
  apply(reactionFields(kind, flipped(before)));
  if (reader === undefined) return;
  const outcome = await REQUESTS[kind](post.postId).catch(() => before);
  if (currentUserId() === reader) apply(reactionFields(kind, outcome));
}
