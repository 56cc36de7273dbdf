import type { Samples } from './pcm';

export interface VoiceFile {
  uri: string;
  durationMs: number;
  format: 'm4a' | 'wav';
  /** Frees a file that nobody will send. */
  discard(): void;
}

export interface Recording {
  /** The microphone is closed even when this fails. */
  stop(): Promise<VoiceFile>;
}

export interface Microphone {
  /** Whether the member allows recording. */
  ask(): Promise<boolean>;
  /** Settles once it records. About every 120 ms it hands over the new sound: mono, at `SAMPLE_RATE`. */
  record(onChunk: (chunk: Samples, recordedMs: number) => void): Promise<Recording>;
}
