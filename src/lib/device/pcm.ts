import { clamp } from '@/lib/format/number';

export const SAMPLE_RATE = 16000;

/** Floats run from -1 to 1. */
export type Samples = Float32Array | Int16Array;

export const durationMsOf = (sampleCount: number) => (sampleCount * 1000) / SAMPLE_RATE;

/** As 16-bit signed little-endian integers. */
export function floatToPCM16(chunk: Samples): ArrayBuffer {
  if (chunk instanceof Int16Array) return chunk.slice().buffer;
  const bytes = new DataView(new ArrayBuffer(chunk.length * 2));
  chunk.forEach((value, i) => {
    const sample = clamp(value, -1, 1);
    bytes.setInt16(i * 2, sample * (sample < 0 ? 32768 : 32767), true);
  });
  return bytes.buffer;
}

/** The 44 bytes that make a WAV file of so many bytes of mono 16-bit sound. */
export function wavHeader(soundBytes: number): ArrayBuffer {
  const header = new DataView(new ArrayBuffer(44));
  const write = (at: number, word: string) =>
    [...word].forEach((letter, i) => header.setUint8(at + i, letter.charCodeAt(0)));
  write(0, 'RIFF');
  header.setUint32(4, 36 + soundBytes, true);
  write(8, 'WAVEfmt ');
  header.setUint32(16, 16, true); // length of the format block
  header.setUint16(20, 1, true); // uncompressed
  header.setUint16(22, 1, true); // channels
  header.setUint32(24, SAMPLE_RATE, true);
  header.setUint32(28, SAMPLE_RATE * 2, true); // bytes a second
  header.setUint16(32, 2, true); // bytes a sample
  header.setUint16(34, 16, true); // bits a sample
  write(36, 'data');
  header.setUint32(40, soundBytes, true);
  return header.buffer;
}

/**
 * Brings the chunks of one recording to `SAMPLE_RATE`. Each new sample is the mean of the old ones that it
 * spans, which keeps high tones from folding back as noise; a span may lie across two chunks.
 */
export function resampler(fromRate: number): (chunk: Int16Array) => Int16Array {
  if (fromRate === SAMPLE_RATE) return (chunk) => chunk;
  let sum = 0;
  let count = 0;
  let progress = 0;
  return (chunk) => {
    const samples: number[] = [];
    for (const sample of chunk) {
      sum += sample;
      count += 1;
      progress += SAMPLE_RATE;
      if (progress < fromRate) continue;
      for (; progress >= fromRate; progress -= fromRate) samples.push(sum / count);
      sum = count = 0;
    }
    return Int16Array.from(samples);
  };
}
