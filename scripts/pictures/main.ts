// Draws the app's icons and the stand-in backend's pictures: `npm run pictures [part of a path]`.

import { mkdir, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { BROWSER_ARGS, findBrowser } from '../../e2e/support/browser.ts';
import { avatarPictures } from './avatars.ts';
import { brandPictures } from './brand.ts';
import { cardPictures, logoPictures } from './clubs.ts';
import { goodsPictures } from './goods.ts';
import { toSvg, type Picture } from './svg.ts';
import { venuePictures } from './venues/venues.ts';

const ROOT = path.join(import.meta.dirname, '../..');
const WEBP_QUALITY = 0.72;

async function render(page: Page, picture: Picture): Promise<Buffer> {
  const job = {
    svg: toSvg(picture),
    type: `image/${path.extname(picture.file).slice(1)}`,
    quality: WEBP_QUALITY,
  };
  const dataUrl = await page.evaluate(async ({ svg, type, quality }) => {
    const image = new Image();
    image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
    await image.decode();
    const canvas = Object.assign(document.createElement('canvas'), {
      width: image.width,
      height: image.height,
    });
    canvas.getContext('2d')?.drawImage(image, 0, 0);
    return canvas.toDataURL(type, quality);
  }, job);
  return Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64');
}

const wanted = process.argv[2] ?? '';
const pictures = [brandPictures, avatarPictures, logoPictures, cardPictures, venuePictures, goodsPictures]
  .flat()
  .filter(({ file }) => file.includes(wanted));

const browser = await chromium.launch({ executablePath: findBrowser(), args: BROWSER_ARGS });
const page = await browser.newPage();
for (const picture of pictures) {
  const file = path.join(ROOT, picture.file);
  await mkdir(path.dirname(file), { recursive: true });
  await writeFile(file, await render(page, picture));
}
await browser.close();
console.log(`Drew ${pictures.length} pictures.`);
