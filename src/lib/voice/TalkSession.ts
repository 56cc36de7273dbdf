import { createStore } from 'zustand';

import { microphone } from '@/lib/device/microphone';
import type { Recording, VoiceFile } from '@/lib/device/microphone.types';
import { floatToPCM16, type Samples } from '@/lib/device/pcm';

import { ASRStream } from './ASRStream';
import { stopVoice } from './player';
import {
  LONGEST_RECORDING_MS,
  releaseModeAt,
  rmsLevel,
  SHORTEST_RECORDING_MS,
  WAVEFORM_BARS,
  type ReleaseMode,
  type SendDisc,
} from './rules';

export interface VoiceHandlers {
  /** Every recording that is not cancelled becomes text. */
  textOnly?: boolean;
  /** A local file, and its length in whole seconds, at least 1. */
  onSendVoice?(uri: string, seconds: number, format: VoiceFile['format']): void;
  /** Trimmed, never empty. */
  onSendText(text: string): void;
  onError?(message: string): void;
}

interface TalkState {
  /** The overlay shows while `holding`; `finishing` lasts until the result is handed back. */
  phase: 'idle' | 'holding' | 'finishing';
  mode: ReleaseMode;
  liveText: string;
  levels: number[];
  seconds: number;
}

const IDLE: TalkState = { phase: 'idle', mode: 'send', liveText: '', levels: [], seconds: 0 };

/** One press of the button. A late answer belongs to an earlier take, and is ignored. */
interface Take {
  stream: ASRStream;
  speechError: string;
  /** Null when it did not start. */
  recording?: Promise<Recording | null>;
  timeLimit?: ReturnType<typeof setTimeout>;
}

/** What a talk button does, from the press to the voice file or the text. One recording at a time. */
export class TalkSession {
  readonly store = createStore<TalkState>(() => IDLE);
  private take: Take | null = null;
  private handlers: VoiceHandlers | null = null;

  /** Sets the handlers. A result goes to those that are set when it is ready. */
  handTo(handlers: VoiceHandlers): void {
    this.handlers = handlers;
  }

  /** A press while the last recording still waits for its text is ignored. */
  press(): void {
    if (this.take) return;
    // Otherwise the message that plays would be recorded too.
    stopVoice();
    const take: Take = {
      speechError: '',
      stream: new ASRStream({
        onText: (liveText) => this.take === take && this.store.setState({ liveText }),
        onError: (message) => (take.speechError = message),
      }),
    };
    this.take = take;
    this.store.setState({ ...IDLE, phase: 'holding' });
    this.limitTime(take, 0);
    take.recording = this.beginRecording(take);
  }

  move(x: number, y: number, disc: SendDisc): void {
    const { phase, mode } = this.store.getState();
    if (phase === 'holding') this.store.setState({ mode: releaseModeAt(x, y, disc, mode) });
  }

  release(): void {
    void this.finishRecording(this.store.getState().mode);
  }

  cancel(): void {
    void this.finishRecording('cancel');
  }

  /** For when the button disappears: closes the microphone and hands nothing back. */
  abandon(): void {
    this.cancel();
    if (this.take) this.resetRecorder(this.take);
  }

  private async beginRecording(take: Take): Promise<Recording | null> {
    let failure = '需要麦克风权限才能发语音';
    try {
      if (await microphone.ask()) {
        // Members who let go of the button to answer the system's question are no longer talking.
        if (this.take !== take || this.store.getState().phase !== 'holding') return null;
        take.stream.start();
        return await microphone.record((chunk, recordedMs) => this.hear(take, chunk, recordedMs));
      }
    } catch {
      failure = '无法开始录音';
    }
    this.resetRecorder(take)?.onError?.(failure);
    return null;
  }

  private hear(take: Take, chunk: Samples, recordedMs: number): void {
    if (this.take !== take) return;
    take.stream.sendPCM(floatToPCM16(chunk));
    const { phase, levels } = this.store.getState();
    if (phase !== 'holding') return;
    this.limitTime(take, recordedMs);
    this.store.setState({
      levels: [...levels, rmsLevel(chunk)].slice(-WAVEFORM_BARS),
      seconds: Math.floor(recordedMs / 1000),
    });
  }

  private limitTime(take: Take, recordedMs: number): void {
    clearTimeout(take.timeLimit);
    take.timeLimit = setTimeout(
      () => void this.finishRecording('send'),
      Math.max(0, LONGEST_RECORDING_MS - recordedMs),
    );
  }

  private async finishRecording(mode: ReleaseMode): Promise<void> {
    const { take } = this;
    if (!take || this.store.getState().phase !== 'holding') return;
    this.store.setState({ phase: 'finishing' });
    clearTimeout(take.timeLimit);

    // The button may be released before the recording has started, which must then still be stopped.
    const file = await take.recording?.then((recording) => recording?.stop()).catch(() => undefined);

    if (!file || mode === 'cancel' || this.take !== take) {
      file?.discard();
      this.resetRecorder(take);
    } else if (file.durationMs < SHORTEST_RECORDING_MS) {
      file.discard();
      this.resetRecorder(take)?.onError?.('说话时间太短');
    } else if (mode === 'convert' || this.handlers?.textOnly) {
      file.discard();
      const text = (await take.stream.finishAndWait()).trim();
      const handlers = this.resetRecorder(take);
      if (text) handlers?.onSendText(text);
      else handlers?.onError?.(take.speechError || '没识别到文字，请重试');
    } else {
      const seconds = Math.max(1, Math.round(file.durationMs / 1000));
      this.resetRecorder(take)?.onSendVoice?.(file.uri, seconds, file.format);
    }
  }

  /** Ends a take. Answers the handlers that get the outcome, or null if the take had ended before. */
  private resetRecorder(take: Take): VoiceHandlers | null {
    if (this.take !== take) return null;
    this.take = null;
    clearTimeout(take.timeLimit);
    take.stream.close();
    // The other fields stay until the next press, since the overlay still shows them while it fades out.
    this.store.setState({ phase: 'idle' });
    return this.handlers;
  }
}
