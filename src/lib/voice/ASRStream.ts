/*
 * Streams recorded sound over a WebSocket and collects the recognised text. Sound may be handed in
 * before the service is ready: it queues in `pending` until the service has answered `started`,
 * and a requested end follows the last chunk. Each result replaces `latestText`, which
 * `finishAndWait` answers once the service is done or the time is up. The order is `start`, sound,
 * `finishAndWait`, then `close`.
 */
import { SAMPLE_RATE } from '@/lib/device/pcm';
import { record, type Raw } from '@/lib/read/fields';
import { settings } from '@/lib/settings';

interface ASRHandlers {
  /** The whole text so far, never empty. */
  onText?(text: string, final: boolean): void;
  onError?(message: string): void;
}

const START = { type: 'start', format: 'pcm', rate: SAMPLE_RATE, bits: 16, channel: 1 };

/** Empty when the text is no Base64. */
function base64ToArrayBuffer(base64: string): ArrayBuffer {
  try {
    // `atob` gives one character per byte, so each character code is the byte itself.
    return Uint8Array.from(atob(base64), (byte) => byte.charCodeAt(0)).buffer;
  } catch {
    return new ArrayBuffer(0);
  }
}

/**
 * Whatever is not JSON text becomes an empty record, whose missing type matches no case, so it is
 * ignored.
 */
function readMessage(data: unknown): Raw {
  try {
    return typeof data === 'string' ? record(JSON.parse(data)) : {};
  } catch {
    return {};
  }
}

/** Speech recognition for one recording. It neither reconnects nor retries. */
export class ASRStream {
  private ws: WebSocket | null = null;
  private started = false;
  private endRequested = false;
  private latestText = '';
  private finalResolve: ((text: string) => void) | null = null;
  private finalTimer: ReturnType<typeof setTimeout> | undefined;
  /** Sound that was recorded before the service was ready for it. */
  private pending: ArrayBuffer[] = [];

  constructor(private readonly handlers: ASRHandlers = {}) {}

  get text(): string {
    return this.latestText;
  }

  start(): void {
    // One connection at a time; `close` clears the field.
    if (this.ws) return;
    const ws = new WebSocket(
      `${settings.speechBase}/asr/ws?token=${encodeURIComponent(settings.speechToken)}`,
    );
    ws.binaryType = 'arraybuffer';
    ws.onopen = () => ws.send(JSON.stringify(START));
    ws.onmessage = ({ data }) => this.handleMessage(data);
    ws.onerror = () => this.handlers.onError?.('语音识别连接失败');
    // Without `started`, later sound stays queued, and a wait ends by its timeout.
    ws.onclose = () => {
      this.started = false;
    };
    this.ws = ws;
  }

  private handleMessage(data: unknown): void {
    const { type, text, final, message } = readMessage(data);
    switch (type) {
      case 'started':
        this.started = true;
        return this.flush();
      case 'result':
        // An empty result does not wipe the text: after "订场", an empty final one still resolves
        // with "订场".
        if (typeof text === 'string' && text) {
          this.latestText = text;
          this.handlers.onText?.(text, Boolean(final));
        }
        if (final) this.resolveFinal();
        return;
      case 'closed':
        return this.resolveFinal();
      case 'error':
        return this.handlers.onError?.((typeof message === 'string' && message) || '语音识别失败');
    }
  }

  sendPCM(chunk: ArrayBuffer): void {
    if (chunk.byteLength === 0) return;
    // Even when the service is ready, a chunk goes through the queue, so it cannot overtake
    // earlier ones.
    this.pending.push(chunk);
    this.flush();
  }

  sendPCMBase64(chunk: string): void {
    this.sendPCM(base64ToArrayBuffer(chunk));
  }

  private flush(): void {
    const { ws } = this;
    // An open socket is not enough, as the service must have answered the start message first.
    if (!this.started || ws?.readyState !== WebSocket.OPEN) return;
    for (const chunk of this.pending.splice(0)) ws.send(chunk);
    // Comes after the loop, since the end must follow all the sound.
    if (this.endRequested) this.sendEnd();
  }

  /** Ends the sound and answers the final text, or after `timeoutMs` the latest one. */
  finishAndWait(timeoutMs = 2500): Promise<string> {
    return new Promise((resolve) => {
      this.finalResolve = resolve;
      // Set before the flush, so the wait also ends if the service never gets ready.
      this.finalTimer = setTimeout(() => this.resolveFinal(), timeoutMs);
      this.endRequested = true;
      this.flush();
    });
  }

  private sendEnd(): void {
    // Cleared first, so that a later flush does not send a second end.
    this.endRequested = false;
    try {
      this.ws?.send(JSON.stringify({ type: 'end' }));
    } catch {
      // The wait ends by its timeout.
    }
  }

  /**
   * A final result, `closed` and the timeout can all arrive for one wait. The first resolves it,
   * and the others find no resolver.
   */
  private resolveFinal(): void {
    clearTimeout(this.finalTimer);
    this.finalResolve?.(this.latestText);
    this.finalResolve = null;
  }

  /** A wait that is still pending is never resolved. */
  close(): void {
    this.pending = [];
    this.endRequested = false;
    clearTimeout(this.finalTimer);
    this.finalResolve = null;
    try {
      this.ws?.close(1000, 'client close');
    } catch {
      // The connection is closed either way.
    }
    this.ws = null;
    this.started = false;
  }
}
