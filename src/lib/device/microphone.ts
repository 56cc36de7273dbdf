import { AudioModule, getRecordingPermissionsAsync, requestRecordingPermissionsAsync } from 'expo-audio';
import { File } from 'expo-file-system';

import { askWithReason } from './askWithReason';
import type { Microphone } from './microphone.types';
import { durationMsOf, resampler, SAMPLE_RATE } from './pcm';

function remove(uri: string): void {
  try {
    new File(uri).delete();
  } catch {
    // It lies in the cache, which the system empties.
  }
}

export const microphone: Microphone = {
  async ask() {
    const { granted } = await askWithReason('麦克风', '用于发送语音消息和语音输入。', {
      read: getRecordingPermissionsAsync,
      ask: requestRecordingPermissionsAsync,
    });
    return granted;
  },

  async record(onChunk) {
    const stream = new AudioModule.AudioStream({ sampleRate: SAMPLE_RATE, channels: 1, encoding: 'int16' });
    let resample: ReturnType<typeof resampler> | undefined;
    let sampleCount = 0;
    const chunks = stream.addListener('audioStreamBuffer', ({ data, sampleRate }) => {
      resample ??= resampler(sampleRate);
      const chunk = resample(new Int16Array(data));
      sampleCount += chunk.length;
      onChunk(chunk, durationMsOf(sampleCount));
    });

    function close() {
      chunks.remove();
      stream.stop();
      stream.release();
    }

    try {
      await stream.start();
      await stream.startFileRecordingAsync({ format: 'wav' });
    } catch (error) {
      close();
      throw error;
    }

    return {
      async stop() {
        const file = await stream.stopFileRecordingAsync().finally(close);
        // Android writes "file:/path", which others take for a relative path.
        const uri = file.uri.replace(/^file:\/+/, 'file:///');
        return { uri, durationMs: file.duration * 1000, format: 'wav', discard: () => remove(uri) };
      },
    };
  },
};
