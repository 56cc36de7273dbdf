// Encodes a clip with the browser's own encoders: H.264, which every phone plays, and Opus, as it has no AAC.

import path from 'node:path';
import type { Browser } from '@playwright/test';
import type * as Mediabunny from 'mediabunny';

import type { Clip } from './clips.ts';
import { toSvg } from './svg.ts';

const FRAMES_A_SECOND = 24;
const LIBRARY = path.join(import.meta.dirname, '../../node_modules/mediabunny/dist/bundles/mediabunny.mjs');
// Encoders exist only on a secure origin. Nothing listens there: both addresses are answered below.
const STUDIO = 'http://localhost/';

export async function film(browser: Browser, clip: Clip): Promise<Buffer> {
  const page = await browser.newPage();
  await page.route(STUDIO, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  await page.route(`${STUDIO}library.js`, (route) =>
    route.fulfill({ path: LIBRARY, contentType: 'text/javascript' }),
  );
  await page.goto(STUDIO);

  const { width, height, seconds, hits } = clip;
  const frames = Array.from({ length: seconds * FRAMES_A_SECOND }, (_, i) => i / FRAMES_A_SECOND).map(
    (second) => ({
      second,
      svg: toSvg(clip.front(second)),
      zoom: clip.zoom(second),
    }),
  );
  const job = {
    library: `${STUDIO}library.js`,
    width,
    height,
    seconds,
    hits,
    frames,
    backdrop: toSvg(clip.backdrop),
  };

  const bytes = await page.evaluate(async ({ library, width, height, seconds, hits, frames, backdrop }) => {
    const { AudioBufferSource, BufferTarget, CanvasSource, Mp4OutputFormat, Output }: typeof Mediabunny =
      await import(library);

    async function load(svg: string) {
      const image = new Image();
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
      await image.decode();
      return image;
    }

    // Every hit is a short knock.
    const sampleRate = 48000;
    const knocks = new AudioBuffer({ sampleRate, length: seconds * sampleRate });
    const samples = knocks.getChannelData(0);
    for (const hit of hits) {
      for (let i = 0; i < sampleRate / 10; i++) {
        const tone = Math.sin(i / 14) + Math.sin(i / 5.3) / 2;
        samples[(Math.round(hit * sampleRate) + i) % samples.length] = 0.3 * tone * Math.exp(-i / 600);
      }
    }

    const canvas = new OffscreenCanvas(width, height);
    const context = canvas.getContext('2d', { willReadFrequently: true });
    const target = new BufferTarget();
    const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target });
    const video = new CanvasSource(canvas, { codec: 'avc', bitrate: 550_000, keyFrameInterval: 2 });
    const audio = new AudioBufferSource({ codec: 'opus', bitrate: 24_000 });
    output.addVideoTrack(video);
    output.addAudioTrack(audio);
    await output.start();
    await audio.add(knocks);

    const scenery = await createImageBitmap(await load(backdrop));
    for (const { second, svg, zoom } of frames) {
      const front = await load(svg);
      context?.setTransform(zoom, 0, 0, zoom, ((1 - zoom) * width) / 2, ((1 - zoom) * height) / 2);
      context?.drawImage(scenery, 0, 0);
      context?.drawImage(front, 0, 0);
      await video.add(second, seconds / frames.length);
    }
    await output.finalize();
    return new Uint8Array(target.buffer ?? new ArrayBuffer());
  }, job);

  await page.close();
  return Buffer.from(bytes);
}
