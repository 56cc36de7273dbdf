// Makes the app's icons and the stand-in backend's pictures, clips and voice messages:
// `npm run pictures [part of a path]`. The voices need `espeak-ng`, the recorded calls also `lame`.

import { execFileSync } from 'node:child_process';
import { mkdir, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { pictureFile, VOICE } from '../../backend/core/pictures.ts';
import { BROWSER_ARGS, findBrowser } from '../../e2e/testing/browser.ts';
import { avatarPictures, caddiePictures } from './avatars.ts';
import { bankReceipt } from './bankReceipt.ts';
import { brandPictures } from './brand.ts';
import { callRecordings } from './calls.ts';
import { cameraGuides } from './cameraGuides.ts';
import { clipPictures, clips } from './clips.ts';
import { cardPictures, logoPictures } from './clubs.ts';
import { film } from './film.ts';
import { goodsPictures } from './goods.ts';
import { notePictures } from './notes.ts';
import { palettePng } from './palettePng.ts';
import { posters } from './posters.ts';
import { serviceIcons } from './serviceIcons.ts';
import { stickerPictures } from './stickers/stickers.ts';
import { toSvg, type Picture } from './svg.ts';
import { venuePictures } from './venues/venues.ts';

const ROOT = path.join(import.meta.dirname, '../..');
const WEBP_QUALITY = 0.72;

async function render(page: Page, picture: Picture): Promise<Buffer> {
  const job = {
    svg: toSvg(picture),
    type: `image/${path.extname(picture.file).slice(1).replace('jpg', 'jpeg')}`,
    quality: WEBP_QUALITY,
    asPixels: picture.flat,
  };
  const drawn = await page.evaluate(async ({ svg, type, quality, asPixels }) => {
    const image = new Image();
    image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
    await image.decode();
    const canvas = Object.assign(document.createElement('canvas'), {
      width: image.width,
      height: image.height,
    });
    const context = canvas.getContext('2d');
    context?.drawImage(image, 0, 0);
    if (asPixels) return Uint8Array.from(context?.getImageData(0, 0, image.width, image.height).data ?? []);
    return canvas.toDataURL(type, quality);
  }, job);
  if (typeof drawn !== 'string') return palettePng(Buffer.from(drawn), picture.width, picture.height);
  return Buffer.from(drawn.slice(drawn.indexOf(',') + 1), 'base64');
}

const pictures = [
  brandPictures,
  serviceIcons,
  cameraGuides,
  avatarPictures,
  caddiePictures,
  logoPictures,
  cardPictures,
  venuePictures,
  goodsPictures,
  notePictures,
  posters,
  bankReceipt,
  stickerPictures,
  clipPictures,
].flat();

const browser = await chromium.launch({ executablePath: findBrowser(), args: BROWSER_ARGS });
const page = await browser.newPage();

const makers = [
  ...pictures.map((picture) => ({
    file: path.join(ROOT, picture.file),
    make: async (file: string) => writeFile(file, await render(page, picture)),
  })),
  ...clips.map((clip) => ({
    file: path.join(ROOT, clip.file),
    make: async (file: string) => writeFile(file, await film(browser, clip)),
  })),
  ...Object.values(VOICE).map(({ url, text }) => ({
    file: pictureFile(url),
    make: async (file: string) => execFileSync('espeak-ng', ['-v', 'cmn-latn-pinyin', '-w', file, text]),
  })),
  ...callRecordings.map(({ url, make }) => ({
    file: pictureFile(url),
    make: async (file: string) => writeFile(file, make()),
  })),
].filter(({ file }) => path.relative(ROOT, file).includes(process.argv[2] ?? ''));

for (const { file, make } of makers) {
  await mkdir(path.dirname(file), { recursive: true });
  await make(file);
}
await browser.close();
console.log(`Made ${makers.length} files.`);
