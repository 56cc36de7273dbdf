import { floatToPCM16, resampler } from './pcm';

test('floats are clamped and cut toward zero; integers are copied, and only those of the view', () => {
  const floats = Float32Array.of(-2, -1, -0.00005, 0.5, 1, 2);
  expect([...new Int16Array(floatToPCM16(floats))]).toEqual([-32768, -32768, -1, 16383, 32767, 32767]);
  expect([...new Int16Array(floatToPCM16(Int16Array.of(1, 2, 3).subarray(1)))]).toEqual([2, 3]);
});

test.each([48000, 44100, 8000])('a second at %i Hz keeps its length and shape, however it is cut', (rate) => {
  const ramp = Int16Array.from({ length: rate }, (_, i) => (i * 16000) / rate);
  const resample = resampler(rate);
  const samples = [...resample(ramp.subarray(0, 1001)), ...resample(ramp.subarray(1001))];
  expect(samples).toHaveLength(16000);
  expect(samples.filter((sample, i) => Math.abs(sample - i) > 1)).toEqual([]);
});
