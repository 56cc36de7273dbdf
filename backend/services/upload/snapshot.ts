import { readFileSync } from 'node:fs';

import { CLIP, pictureFile, venuePicture } from '../../core/pictures.ts';

const seedClipOf = (video: Buffer) =>
  Object.values(CLIP).find(({ url }) => video.equals(readFileSync(pictureFile(url))));

/** The stand-in decodes no video: it knows the first frames of its own clips, and has a stock scene for the rest. */
export function firstFrameOf(video: Buffer): string {
  return seedClipOf(video)?.cover ?? venuePicture(1, video.length);
}
