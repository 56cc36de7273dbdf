/*
 * Plays and pauses one recording with a player that is made on the first press and kept for the
 * next ones. The player reports to `hear`, which copies its progress into the state and drops the
 * player at the end or on failure. Leaving the page or being silenced runs `silence`, which pauses
 * and also calls off a start that is still waiting.
 */
import { useCallback, useEffect, useRef, useState } from 'react';

import { createAudioPlayer, onSilenced, playEvenWhenSilent } from '@/lib/device/audio';
import type { AudioPlayer, AudioStatus } from '@/lib/device/audio.types';
import { showAlert } from '@/lib/dialog/alerts';
import { useShownEffect } from '@/lib/load/useShownEffect';
import { stopVoice } from '@/lib/voice/player';

const IDLE = { playing: false, started: false, position: 0, failed: false };

function quietly(step: () => void) {
  try {
    step();
  } catch {
    // The player is broken already, so there is nothing to stop.
  }
}

/** Plays one recording. The component needs the link as its key, so that another link gets a new player. */
export function useRecording(url: string) {
  const player = useRef<AudioPlayer | null>(null);
  // A ref, because `toggle` must see after its `await` whether `silence` has cleared it meanwhile;
  // state would still show the old value.
  const starting = useRef(false);
  const [state, setState] = useState(IDLE);

  useEffect(() => () => quietly(() => player.current?.release()), []);

  const silence = useCallback(() => {
    starting.current = false;
    quietly(() => player.current?.pause());
    setState((shown) => ({ ...shown, playing: false }));
  }, []);
  // `silence` is handed back as the effect's cleanup and does not run at its start.
  useShownEffect(useCallback(() => silence, [silence]));
  useEffect(() => onSilenced(silence), [silence]);

  function reset({ failed }: { failed: boolean }) {
    quietly(() => player.current?.release());
    player.current = null;
    setState({ ...IDLE, failed });
    if (failed) void showAlert('播放失败', '可以点「打开录音链接」用浏览器播放。');
  }

  function hear({ playing, position, finished, failed }: AudioStatus) {
    if (failed || finished) reset({ failed });
    else setState({ ...IDLE, started: true, playing, position });
  }

  function playOrPause() {
    player.current ??= createAudioPlayer(url, hear);
    setState({ ...state, playing: !state.playing, started: true, failed: false });
    if (state.playing) player.current.pause();
    else player.current.play();
  }

  async function toggle() {
    if (starting.current) return;
    // An existing player resumes at once; only a new one has to stop the voice and wait.
    if (!player.current) {
      starting.current = true;
      stopVoice();
      await playEvenWhenSilent();
      // The page was left meanwhile.
      if (!starting.current) return;
      starting.current = false;
    }
    try {
      playOrPause();
    } catch {
      reset({ failed: true });
    }
  }

  return { ...state, toggle };
}
