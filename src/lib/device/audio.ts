import * as Audio from 'expo-audio';

import { onBackground } from './appState';
import type { CreateAudioPlayer } from './audio.types';

/** Calls back when the app is left. The phone pauses its sound then, but would play on at a return hours later. */
export const onSilenced = onBackground;

/** Lets playback be heard while the phone is switched to silent. Never fails. */
export async function playEvenWhenSilent(): Promise<void> {
  await Audio.setAudioModeAsync({ playsInSilentMode: true }).catch(() => {});
}

export const createAudioPlayer: CreateAudioPlayer = (uri, onStatus) => {
  // Null once released: every use of a released player throws.
  let player: Audio.AudioPlayer | null = Audio.createAudioPlayer({ uri }, { updateInterval: 500 });
  const reports = player.addListener(
    'playbackStatusUpdate',
    ({ playing, isLoaded, currentTime, didJustFinish, error }) =>
      onStatus({
        playing,
        position: currentTime || 0,
        finished: didJustFinish,
        // Read from the player, since this report may be from before `play`.
        paused: isLoaded && !playing && Boolean(player?.paused),
        failed: Boolean(error),
      }),
  );
  return {
    play: () => player?.play(),
    pause: () => player?.pause(),
    release() {
      if (!player) return;
      reports.remove();
      player.pause();
      player.remove();
      player.release();
      player = null;
    },
  };
};
