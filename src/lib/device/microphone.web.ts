import type { Microphone } from './microphone.types';
import { durationMsOf, floatToPCM16, resampler, SAMPLE_RATE, wavHeader } from './pcm';

// Runs on the audio thread, which hands it a few samples at a time.
const COLLECTOR = `registerProcessor('collector', class extends AudioWorkletProcessor {
  chunk = new Float32Array(sampleRate * 0.12);
  filled = 0;
  process([[samples]]) {
    for (const sample of samples ?? []) {
      this.chunk[this.filled++] = sample;
      if (this.filled < this.chunk.length) continue;
      this.port.postMessage(this.chunk);
      this.filled = 0;
    }
    return true;
  }
})`;

const open = () => navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } });
const stopTracks = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop());

async function collect(context: AudioContext, stream: MediaStream): Promise<MessagePort> {
  const module = URL.createObjectURL(new Blob([COLLECTOR], { type: 'text/javascript' }));
  await context.audioWorklet.addModule(module).finally(() => URL.revokeObjectURL(module));
  const collector = new AudioWorkletNode(context, 'collector', {
    numberOfOutputs: 0,
    channelCount: 1,
    channelCountMode: 'explicit',
  });
  context.createMediaStreamSource(stream).connect(collector);
  await context.resume();
  return collector.port;
}

export const microphone: Microphone = {
  async ask() {
    const known = await navigator.permissions?.query({ name: 'microphone' }).catch(() => null);
    if (known?.state === 'granted') return true;
    try {
      // A browser asks only when the microphone is opened.
      stopTracks(await open());
      return true;
    } catch (error) {
      if (error instanceof DOMException && error.name === 'NotAllowedError') return false;
      throw error;
    }
  },

  async record(onChunk) {
    const stream = await open();
    let context: AudioContext | undefined;
    let chunks: MessagePort;
    let resample: ReturnType<typeof resampler>;

    async function start(options?: AudioContextOptions) {
      void context?.close();
      context = new AudioContext(options);
      resample = resampler(context.sampleRate);
      return collect(context, stream);
    }

    function close() {
      stopTracks(stream);
      void context?.close();
    }

    try {
      // Firefox may take a microphone only at the device's own rate.
      chunks = await start({ sampleRate: SAMPLE_RATE }).catch(() => start());
    } catch (error) {
      close();
      throw error;
    }

    const sound: ArrayBuffer[] = [];
    let sampleCount = 0;
    chunks.onmessage = ({ data }: MessageEvent<Float32Array>) => {
      const chunk = resample(new Int16Array(floatToPCM16(data)));
      sound.push(floatToPCM16(chunk));
      sampleCount += chunk.length;
      onChunk(chunk, durationMsOf(sampleCount));
    };

    return {
      async stop() {
        chunks.onmessage = null;
        close();
        const wav = new Blob([wavHeader(sampleCount * 2), ...sound], { type: 'audio/wav' });
        const uri = URL.createObjectURL(wav);
        const durationMs = durationMsOf(sampleCount);
        return { uri, durationMs, format: 'wav', discard: () => URL.revokeObjectURL(uri) };
      },
    };
  },
};
