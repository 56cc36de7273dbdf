// Doubles for the native parts of video and sound. The tests run the app's own code on top of them.

import { View } from 'react-native';

import { Emitter } from '@/lib/device/Emitter';

/** A test uses `report` to act as the device. */
class NativeObject extends Emitter<Record<string, (event: object) => void>> {
  released = false;

  addListener(event: string, listener: (event: object) => void) {
    return { remove: this.on(event, listener) };
  }

  report(event: string, payload: object) {
    this.emit(event, payload);
  }

  release() {
    this.released = true;
  }
}

class Player extends NativeObject {
  status = 'loading';
  duration = 0;
  currentTime = 0;
  playing = false;

  constructor(public source: { uri: string }) {
    super();
  }

  play() {
    this.playing = true;
  }

  pause() {
    this.playing = false;
  }

  async replaceAsync(source: { uri: string }) {
    this.source = source;
  }

  remove() {}
}

class AudioStream extends NativeObject {
  private seconds = 0;

  constructor() {
    super();
    made.microphones.push(this);
  }

  /** Acts as if somebody spoke for that long. */
  hear(seconds: number, sampleRate = 16000) {
    this.seconds += seconds;
    this.report('audioStreamBuffer', {
      data: new Int16Array(seconds * sampleRate).fill(4000).buffer,
      sampleRate,
    });
  }

  async start() {}

  async startFileRecordingAsync() {}

  async stopFileRecordingAsync() {
    return { uri: 'file:/cache/voice.wav', duration: this.seconds };
  }

  stop() {}
}

/** Everything that the app has opened, the oldest first. */
export const made = { videos: [] as Player[], sounds: [] as Player[], microphones: [] as AudioStream[] };

const playerAmong = (players: Player[]) => (source: { uri: string }) => {
  const player = new Player(source);
  players.push(player);
  return player;
};

export const video = {
  createVideoPlayer: playerAmong(made.videos),
  setVideoCacheSizeAsync: async () => {},
  VideoView: View,
};

export const audio = {
  createAudioPlayer: playerAmong(made.sounds),
  setAudioModeAsync: async () => {},
  // As if Android would not ask again: what the app says before the question is tested elsewhere.
  getRecordingPermissionsAsync: async () => ({ granted: false, canAskAgain: false }),
  requestRecordingPermissionsAsync: jest.fn(async () => ({ granted: true })),
  AudioModule: { AudioStream },
};
