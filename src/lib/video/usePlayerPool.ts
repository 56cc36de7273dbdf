/*
 * Ties a pool of players to the list that a member swipes through. An effect hands the pool the
 * list, the index and whether to play, at each change and when the app returns to the foreground.
 * It pauses the pool when the screen is hidden or the app leaves. A tap and the pool's own
 * callback both store the pause in `pausedId`.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';

import type { CommunityPost } from '@/lib/community/types';
import { isForeground, onBackground, onForeground } from '@/lib/device/appState';
import { useIsShown } from '@/lib/load/shown';
import { useLatest } from '@/lib/load/useLatest';

import { createPlayerPool } from './playerPool';

/** Plays the post at `index` while the member sees it and has not paused it. A swipe ends the pause. */
export function usePlayerPool(posts: readonly CommunityPost[], index: number) {
  const currentId = posts[index]?.postId;
  const [pausedId, setPausedId] = useState<number>();
  // Dropped while rendering, so no effect sees post 6 as paused because post 5 was.
  if (pausedId !== undefined && pausedId !== currentId) setPausedId(undefined);
  const paused = pausedId !== undefined;

  const pause = useLatest(() => setPausedId(currentId));
  const [pool] = useState(() => createPlayerPool(pause));
  const shown = useIsShown();

  useEffect(() => {
    if (!shown) return pool.pause();
    const show = () => pool.show(posts, index, !paused && isForeground());
    show();
    const stops = [onForeground(show), onBackground(pool.pause)];
    return () => stops.forEach((stop) => stop());
  }, [pool, posts, index, paused, shown]);

  // Kept apart from the effect above, whose cleanup runs at every swipe.
  useEffect(() => pool.release, [pool]);

  const togglePlay = useLatest(() => setPausedId(paused ? undefined : currentId));
  return { ...useStore(pool.state), paused, togglePlay };
}
