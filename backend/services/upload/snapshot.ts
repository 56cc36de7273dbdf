import { readFileSync } from 'node:fs';

import { CLIP, pictureFile, venuePicture } from '../../core/pictures.ts';

/** The stand-in decodes no video: it knows the first frames of its own clips, and has a stock scene for the rest. */
export function firstFrameOf(video: Buffer): string {
  const clip = Object.values(CLIP).find(({ url }) => video.equals(readFileSync(pictureFile(url))));
  return clip?.cover ?? venuePicture(1, video.length);
}
