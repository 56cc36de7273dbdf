import { createFlip } from '@/lib/load/useOptimistic';
import { currentUserId } from '@/lib/session/authStore';

import { favoriteCommunityPost, findCommunityPost, likeCommunityPost } from './api';
import { flipped, reactionFields, reactionOf } from './rules';
import type { CommunityPost, ReactionKind } from './types';

const REQUESTS = { like: likeCommunityPost, favorite: favoriteCommunityPost };

const flip = createFlip();

/**
 * Flips a like or a favourite at once, then shows what the server says. A failure puts back just this
 * reaction, whatever else happened to the post meanwhile. A guest's goes no further than the screen.
 */
export async function toggleReaction(
  kind: ReactionKind,
  post: CommunityPost,
  apply: (changes: Partial<CommunityPost>) => void,
): Promise<void> {
  const { postId } = post;
  const from = reactionOf(post, kind);
  const to = flipped(from);
  const reader = currentUserId();
  if (reader === undefined) return apply(reactionFields(kind, to));
  await flip({
    id: `${kind}:${postId}`,
    from,
    to,
    show: (reaction) => currentUserId() === reader && apply(reactionFields(kind, reaction)),
    request: () => REQUESTS[kind](postId),
    read: async () => reactionOf((await findCommunityPost(postId)) ?? post, kind),
  });
}
