import type { StyleProp, ViewStyle } from 'react-native';

export type VideoStatus = 'loading' | 'ready' | 'error';

/** They hold for the player's life, whatever source it is given later. */
export interface VideoOptions {
  loop?: boolean;
  muted?: boolean;
  /** Keeps what was fetched on disk. A browser decides this itself, as it does the buffer. */
  cache?: boolean;
  buffer?: { startSeconds: number; aheadSeconds: number };
  /** How often `position` is reported while playing; without it, never. */
  positionEveryMs?: number;
}

export interface VideoEvents {
  status(status: VideoStatus): void;
  playing(isPlaying: boolean): void;
  position(seconds: number): void;
  /** The source was replaced. */
  source(): void;
  /** A browser would not play without a tap, or a call took a phone's sound. The player stands paused. */
  refused(): void;
}

/** Loads, seeks and plays with or without a surface. Nothing throws, not even after `release`. */
export interface VideoPlayer {
  readonly status: VideoStatus;
  /** In seconds; 0 until it is known. */
  readonly duration: number;
  play(): void;
  pause(): void;
  seek(seconds: number): void;
  /** The new source waits paused. */
  replace(uri: string): void;
  release(): void;
  /** Answers how to stop listening. */
  on<E extends keyof VideoEvents>(event: E, listener: VideoEvents[E]): () => void;
}

export type CreateVideoPlayer = (uri: string, options?: VideoOptions) => VideoPlayer;

/** Shows a player's picture whole, never cropped. A player has one surface at a time. */
export interface VideoSurfaceProps {
  player: VideoPlayer;
  /** The platform's own controls. Without them, touches go to what lies around the surface. */
  controls?: boolean;
  /** Called once for every source. */
  onFirstFrame?: () => void;
  style?: StyleProp<ViewStyle>;
}
