export interface AudioStatus {
  playing: boolean;
  /** In seconds. */
  position: number;
  /** It has just played to its end. */
  finished: boolean;
  /** It could play and does not, as during a call. */
  paused: boolean;
  failed: boolean;
}

export interface AudioPlayer {
  play(): void;
  pause(): void;
  /** Silences it for good: no status follows. */
  release(): void;
}

/** The status is reported at every change, and about twice a second while playing. */
export type CreateAudioPlayer = (uri: string, onStatus: (status: AudioStatus) => void) => AudioPlayer;
