import { randomUUID } from 'node:crypto';
import path from 'node:path';

import { refuse } from '../../core/refusal.ts';
import { asksForSnapshot } from '../../http/staticFiles.ts';
import type { Call } from '../../http/subject.ts';
import { firstFrameOf } from './snapshot.ts';

// Files are served from the app's own origin, so their type is never the sender's choice, and none is a page.
const TYPES: Record<string, string> = {
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  '.m4a': 'audio/mp4',
  '.aac': 'audio/aac',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.mp4': 'video/mp4',
  '.mov': 'video/quicktime',
  '.webm': 'video/webm',
};

const files = new Map<string, Buffer<ArrayBuffer>>();

const typeOf = (name: string) => TYPES[path.extname(name).toLowerCase()] ?? '';

/** A name that nobody can guess, for a file of this kind ("image", "audio" or "video"). */
export function newFileKey(fileName: string, kind: string): string {
  if (!typeOf(fileName).startsWith(`${kind}/`)) refuse('不支持的文件类型');
  return randomUUID() + path.extname(fileName).toLowerCase();
}

/** Replies turn it into a full link. */
export const filePath = (key: string) => `/files/${key}`;

/** The multipart form of a call, and its part "file". */
export async function readUpload(call: Call): Promise<{ form: FormData; file: File }> {
  const form = await call.request.formData().catch(() => refuse('请求格式不正确', 422));
  const file = form.get('file');
  return file instanceof File && file.size > 0 ? { form, file } : refuse('请选择要上传的文件', 422);
}

/** Keeps a file, by default a picture under a new name. Answers its path. */
export async function storeFile(file: File, key = newFileKey(file.name, 'image')): Promise<string> {
  files.set(key, Buffer.from(await file.arrayBuffer()));
  return filePath(key);
}

/** A stored picture as a data address; empty when there is none of that name. */
export function storedPictureData(key: string): string {
  const bytes = typeOf(key).startsWith('image/') && files.get(key);
  return bytes ? `data:${typeOf(key)};base64,${bytes.toString('base64')}` : '';
}

export const storedFile = (key: string) => files.get(key) ?? refuse('文件不存在', 404);

/** Whether an upload only has the name of a video. A link to elsewhere cannot be looked into. */
export function isFalseVideo(url: string): boolean {
  const start = files.get(path.basename(url))?.toString('latin1', 0, 8);
  if (start === undefined) return false;
  const isWebm = start.startsWith('\x1aE\xdf\xa3');
  return !isWebm && !['ftyp', 'moov', 'mdat', 'wide', 'free'].includes(start.slice(4));
}

/** The bytes that a `Range` header asks for, the last one included. Null for the whole file. */
function askedRange(header: string, size: number): [first: number, last: number] | null {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header) ?? [];
  if (from) return [Number(from), Math.min(to ? Number(to) : Infinity, size - 1)];
  return to ? [Math.max(0, size - Number(to)), size - 1] : null;
}

export function serveFile(call: Call): Response {
  const key = call.text('key');
  const bytes = storedFile(key);
  if (typeOf(key).startsWith('video/') && asksForSnapshot(call.request.url)) {
    return new Response(null, { status: 302, headers: { location: firstFrameOf(bytes) } });
  }

  // Without ranges a player cannot seek.
  const range = askedRange(call.header('range'), bytes.length);
  const [first, last] = range ?? [0, bytes.length - 1];
  if (first > last) {
    return new Response(null, { status: 416, headers: { 'content-range': `bytes */${bytes.length}` } });
  }
  return new Response(bytes.subarray(first, last + 1), {
    status: range ? 206 : 200,
    headers: {
      'content-type': typeOf(key),
      'content-length': String(last + 1 - first),
      ...(range && { 'content-range': `bytes ${first}-${last}/${bytes.length}` }),
      'accept-ranges': 'bytes',
      'x-content-type-options': 'nosniff',
      'cache-control': 'public, max-age=86400',
    },
  });
}
