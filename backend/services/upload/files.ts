import { randomUUID } from 'node:crypto';
import path from 'node:path';

import { refuse } from '../../core/refusal.ts';
import type { Call } from '../../http/subject.ts';

// Files are served from the app's own origin, so their type never comes from the sender: none is a page.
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

const files = new Map<string, Uint8Array<ArrayBuffer>>();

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
  files.set(key, new Uint8Array(await file.arrayBuffer()));
  return filePath(key);
}

export function serveFile(key: string): Response {
  const bytes = files.get(key) ?? refuse('文件不存在', 404);
  return new Response(bytes, {
    headers: {
      'content-type': typeOf(key),
      'content-length': String(bytes.length),
      'x-content-type-options': 'nosniff',
      'cache-control': 'public, max-age=86400',
    },
  });
}
