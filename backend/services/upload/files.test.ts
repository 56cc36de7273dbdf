/*
 * Tests how stored files are served: in byte ranges, and as a snapshot when a video is asked for
 * one. Files are put straight into the store, without a signed permit.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';

import { CLIP, pictureFile } from '../../core/pictures.ts';
import { createApp } from '../../http/createApp.ts';
import { storeFile } from './files.ts';
import { upload } from './subject.ts';

const storage = createApp([upload]);
/**
 * The key is passed on because the default one is made for pictures only and would refuse an
 * `.mp4`.
 */
const store = (bytes: BlobPart, key: string) => storeFile(new File([bytes], key), key);

test('a file is served in ranges', async () => {
  const address = await store('0123456789', 'digits.mp4');
  // The last byte is included and cut to the file's end, so `8-99` gives 8 to 9. A start at 10
  // lies past the end and gets 416; an unknown unit is ignored.
  for (const [range, ...expected] of [
    ['bytes=2-4', 206, 'bytes 2-4/10', '234'],
    ['bytes=7-', 206, 'bytes 7-9/10', '789'],
    ['bytes=-2', 206, 'bytes 8-9/10', '89'],
    ['bytes=8-99', 206, 'bytes 8-9/10', '89'],
    ['bytes=10-', 416, 'bytes */10', ''],
    ['lines=1-2', 200, null, '0123456789'],
  ] as const) {
    const reply = await storage.request(address, { headers: { range } });
    assert.deepEqual([reply.status, reply.headers.get('content-range'), await reply.text()], expected);
  }
});

test('the snapshot of a known clip is its first frame, wherever it is stored', async () => {
  const snapshot = async (address: string) =>
    (await storage.request(`${address}?x-oss-process=video/snapshot,t_0,f_jpg`)).headers.get('location');
  const { url, cover } = CLIP.tennisServe;
  assert.equal(await snapshot(url), cover);
  // The clip is found by its bytes, so its new name makes no difference.
  assert.equal(await snapshot(await store(readFileSync(pictureFile(url)), 'known.mp4')), cover);
  assert.match(`${await snapshot(await store('other', 'other.mp4'))}`, /^\/pictures\/venues\//);
});
