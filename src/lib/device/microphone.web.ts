import type { Microphone } from './microphone.types';
import { durationMsOf, floatToPCM16, SAMPLE_RATE, wavHeader } from './pcm';

const CHUNK_SAMPLES = SAMPLE_RATE * 0.12;

// Runs on the audio thread, which hands it a few samples at a time.
const COLLECTOR = `registerProcessor('collector', class extends AudioWorkletProcessor {
  chunk = new Float32Array(${CHUNK_SAMPLES});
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
    const known = await navigator.permissions.query({ name: 'microphone' }).catch(() => null);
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

    function close() {
      stopTracks(stream);
      void context?.close();
    }

    try {
      context = new AudioContext({ sampleRate: SAMPLE_RATE });
      chunks = await collect(context, stream);
    } catch (error) {
      close();
      throw error;
    }

    const sound: ArrayBuffer[] = [];
    const recordedMs = () => durationMsOf(sound.length * CHUNK_SAMPLES);
    chunks.onmessage = ({ data }: MessageEvent<Float32Array>) => {
      sound.push(floatToPCM16(data));
      onChunk(data, recordedMs());
    };

    return {
      async stop() {
        chunks.onmessage = null;
        close();
        const wav = new Blob([wavHeader(sound.length * CHUNK_SAMPLES * 2), ...sound], { type: 'audio/wav' });
        const uri = URL.createObjectURL(wav);
        return { uri, durationMs: recordedMs(), format: 'wav', discard: () => URL.revokeObjectURL(uri) };
      },
    };
  },
};
