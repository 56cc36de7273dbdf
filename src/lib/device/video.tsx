import * as Video from 'expo-video';
import { StyleSheet, View } from 'react-native';

import { Emitter } from './Emitter';
import type {
  CreateVideoPlayer,
  VideoEvents,
  VideoOptions,
  VideoPlayer,
  VideoStatus,
  VideoSurfaceProps,
} from './video.types';

const STATUS: Record<Video.VideoPlayerStatus, VideoStatus> = {
  idle: 'loading',
  loading: 'loading',
  readyToPlay: 'ready',
  error: 'error',
};

/** How long after a stop it counts as refused: in the background players stop too, until the app pauses them. */
const STOP_SETTLES_MS = 500;

class DevicePlayer extends Emitter<VideoEvents> implements VideoPlayer {
  /** Null once released: every use of a released player throws. */
  native: Video.VideoPlayer | null;
  private readonly useCaching: boolean;
  /** Told to play, and not to pause since. */
  private isWanted = false;
  private stopCheck?: ReturnType<typeof setTimeout>;

  constructor(
    uri: string,
    { loop = false, muted = false, cache = false, buffer, positionEveryMs = 0 }: VideoOptions,
  ) {
    super();
    this.useCaching = cache;
    const native = (this.native = Video.createVideoPlayer({ uri, useCaching: cache }));
    native.loop = loop;
    native.muted = muted;
    native.timeUpdateEventInterval = positionEveryMs / 1000;
    if (buffer) {
      native.bufferOptions = {
        minBufferForPlayback: buffer.startSeconds,
        preferredForwardBufferDuration: buffer.aheadSeconds,
      };
    }
    native.addListener('statusChange', ({ status }) => this.emit('status', STATUS[status]));
    native.addListener('playingChange', ({ isPlaying }) => {
      this.emit('playing', isPlaying);
      if (!isPlaying) this.stopCheck = setTimeout(() => this.reportRefusal(), STOP_SETTLES_MS);
    });
    native.addListener('timeUpdate', ({ currentTime }) => {
      if (this.native?.playing) this.emit('position', currentTime);
    });
  }

  get status(): VideoStatus {
    return STATUS[this.native?.status ?? 'idle'];
  }

  get duration(): number {
    return Math.max(0, this.native?.duration || 0);
  }

  play(): void {
    this.want(true);
    this.native?.play();
  }

  pause(): void {
    this.want(false);
    this.native?.pause();
  }

  private want(plays: boolean): void {
    this.isWanted = plays;
    clearTimeout(this.stopCheck);
  }

  /** Reports a player that stopped without being paused: another app, such as a call, has taken the sound for good. */
  private reportRefusal(): void {
    if (this.isWanted && this.status === 'ready' && !this.native?.playing) this.emit('refused');
  }

  seek(seconds: number): void {
    if (this.native) this.native.currentTime = Math.max(0, seconds);
  }

  replace(uri: string): void {
    this.pause();
    this.emit('source');
    this.native?.replaceAsync({ uri, useCaching: this.useCaching }).catch(() => this.emit('status', 'error'));
  }

  release(): void {
    this.forgetListeners();
    this.pause();
    this.native?.release();
    this.native = null;
  }
}

export const createVideoPlayer: CreateVideoPlayer = (uri, options = {}) => new DevicePlayer(uri, options);

export function VideoSurface({ player, controls = false, onFirstFrame, style }: VideoSurfaceProps) {
  return (
    <View style={[style, !controls && styles.untouchable]}>
      <Video.VideoView
        player={player instanceof DevicePlayer ? player.native : null}
        nativeControls={controls}
        contentFit="contain"
        // Android's default surface lies in a window of its own, which neither clips nor fades with the page.
        surfaceType="textureView"
        onFirstFrameRender={onFirstFrame}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
});
