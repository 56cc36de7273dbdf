import { createStore } from 'zustand';
import { shallow } from 'zustand/shallow';

import type { CommunityPost } from '@/lib/community/types';
import { createVideoPlayer } from '@/lib/device/video';
import type { VideoPlayer } from '@/lib/device/video.types';

type Clip = Pick<CommunityPost, 'postId' | 'videoUrl'>;

const makePlayer = (uri: string) =>
  createVideoPlayer(uri, { loop: true, cache: true, buffer: { startSeconds: 0.5, aheadSeconds: 8 } });

/**
 * Frees the players of the last pool that used any. One feed can be opened above another, and a phone has few decoders.
 */
let releaseLastPool: (() => void) | undefined;

/** Three players for any number of clips: one for the clip in view, and one paused on each side of it. */
export function createPlayerPool(onRefused: () => void) {
  const state = createStore(() => ({ players: new Map<number, VideoPlayer>(), failed: new Set<number>() }));
  const spares: VideoPlayer[] = [];
  let playing: VideoPlayer | undefined;

  function noteStatus(player: VideoPlayer, isError: boolean) {
    const [postId] = [...state.getState().players].find(([, held]) => held === player) ?? [];
    const failed = new Set(state.getState().failed);
    if (postId === undefined || failed.has(postId) === isError) return;
    if (isError) failed.add(postId);
    else failed.delete(postId);
    state.setState({ failed });
  }

  function playerFor({ videoUrl }: Clip): VideoPlayer {
    const spare = spares.pop();
    spare?.replace(videoUrl);
    if (spare) return spare;
    const player = makePlayer(videoUrl);
    player.on('refused', onRefused);
    player.on('status', (status) => {
      if (status !== 'loading') noteStatus(player, status === 'error');
      if (status === 'ready' && player === playing) player.play();
    });
    return player;
  }

  function pause() {
    playing?.pause();
    playing = undefined;
  }

  function release() {
    playing = undefined;
    for (const player of [...state.getState().players.values(), ...spares.splice(0)]) player.release();
    state.setState({ players: new Map() });
  }

  function show(clips: readonly Clip[], index: number, plays: boolean) {
    if (releaseLastPool !== release) releaseLastPool?.();
    releaseLastPool = release;

    const near = clips.slice(Math.max(0, index - 1), index + 2);
    const held = state.getState().players;
    for (const [postId, player] of held) {
      if (!near.some((clip) => clip.postId === postId)) spares.push(player);
    }
    // Paused before the sources are replaced, or the pause would stop the wrong clip.
    const currentId = clips[index]?.postId ?? 0;
    if (!plays || held.get(currentId) !== playing) pause();

    const players = new Map(near.map((clip) => [clip.postId, held.get(clip.postId) ?? playerFor(clip)]));
    if (!shallow(players, held)) state.setState({ players });
    playing = plays ? players.get(currentId) : undefined;
    playing?.play();
  }

  return { state, show, pause, release };
}
