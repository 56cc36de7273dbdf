import { useEffect } from 'react';

import { createSignal } from '@/lib/load/signal';
import { useLatest } from '@/lib/load/useLatest';
import { createFlip } from '@/lib/load/useOptimistic';
import { currentUserId } from '@/lib/session/authStore';

import { favoriteCommunityPost, likeCommunityPost } from './api';
import { favoritesChanged } from './changes';
import { flipped, reactionFields, reactionOf } from './rules';
import type { CommunityPost, ReactionKind } from './types';

const REQUESTS = { like: likeCommunityPost, favorite: favoriteCommunityPost };

const flip = createFlip();

/** Announced when a like or a favourite changes, on whichever screen. */
export const postReacted = createSignal<[postId: number, changes: Partial<CommunityPost>]>();

/** For every screen that keeps its own list of posts. */
export function useReactions(apply: (postId: number, changes: Partial<CommunityPost>) => unknown): void {
  const latest = useLatest(apply);
  useEffect(() => postReacted.listen(latest), [latest]);
}

/**
 * Flips a like or a favourite at once, then shows what the server says. A failure puts back just this
 * reaction, whatever else happened to the post meanwhile. A guest's goes no further than the screen.
 */
export async function toggleReaction(kind: ReactionKind, post: CommunityPost): Promise<void> {
  const { postId } = post;
  const from = reactionOf(post, kind);
  const to = flipped(from);
  const reader = currentUserId();
  if (reader === undefined) return postReacted.announce(postId, reactionFields(kind, to));
  await flip({
    id: `${kind}:${postId}`,
    from,
    to,
    show: (reaction) =>
      currentUserId() === reader && postReacted.announce(postId, reactionFields(kind, reaction)),
    request: () => REQUESTS[kind](postId),
    announces: kind === 'favorite' ? favoritesChanged : [],
  });
}
