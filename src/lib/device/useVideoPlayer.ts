import { useEffect, useEffectEvent, useState } from 'react';
import { createStore, useStore } from 'zustand';

import { createVideoPlayer } from './video';
import type { VideoOptions, VideoPlayer } from './video.types';

/** A player that lives as long as the component shows this address. Null without one, and at the first render. */
export function useVideoPlayer(uri: string | null, options?: VideoOptions): VideoPlayer | null {
  const [slot] = useState(() => createStore<{ uri: string; player: VideoPlayer } | null>(() => null));
  const open = useEffectEvent((address: string) => createVideoPlayer(address, options));

  useEffect(() => {
    if (!uri) return;
    const player = open(uri);
    slot.setState({ uri, player }, true);
    return () => {
      slot.setState(null, true);
      player.release();
    };
  }, [slot, uri]);

  return useStore(slot, (held) => (held?.uri === uri ? held.player : null));
}
