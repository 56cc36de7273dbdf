// The one player of voice messages: starting one stops any other.

import { createStore } from 'zustand';

import { createAudioPlayer, onSilenced, playEvenWhenSilent } from '@/lib/device/audio';
import type { AudioPlayer } from '@/lib/device/audio.types';
import { onSignOut } from '@/lib/session/signOut';

/** A new object for every tap, so that a start can tell whether another one has come after it. */
const playing = createStore<{ id: string } | null>(() => null);
let player: AudioPlayer | null = null;

function switchTo(next: { id: string } | null) {
  try {
    player?.release();
  } catch {
    // The player is dropped either way.
  }
  player = null;
  playing.setState(next, true);
}

export const playingVoiceId = () => playing.getState()?.id ?? null;

/** Tells the listener which message plays, now and at every change. Answers how to stop. */
export function subscribeVoice(listener: (id: string | null) => void): () => void {
  listener(playingVoiceId());
  return playing.subscribe(() => listener(playingVoiceId()));
}

export const stopVoice = () => switchTo(null);

/** Stops the message if it is the one playing, else plays it. Never fails. */
export async function toggleVoice(id: string, url: string): Promise<void> {
  if (id === playingVoiceId()) return stopVoice();
  const request = { id };
  switchTo(request);
  await playEvenWhenSilent();
  if (playing.getState() !== request) return;
  try {
    player = createAudioPlayer(url, ({ finished, paused, failed }) => {
      if (finished || paused || failed) stopVoice();
    });
    player.play();
  } catch {
    stopVoice();
  }
}

onSilenced(stopVoice);
onSignOut(stopVoice);
