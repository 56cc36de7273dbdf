import { openLocalFile } from '@/lib/device/localFile';
import type { LocalFile } from '@/lib/device/localFile.types';
import { NetworkError } from '@/lib/http/refusal';
import { send } from '@/lib/http/send';
import { forThisMember } from '@/lib/http/sender';
import { timeFor, TIME_LIMIT_MS, withTimeLimit } from '@/lib/http/timeLimit';
import { num } from '@/lib/read/fields';

import { getUploadPolicy, type MediaType } from './api';
import { uploadTargets, type UploadTarget } from './uploadTargets';

interface Upload {
  file: LocalFile;
  fileName: string;
  mediaType: MediaType;
}

/** Answers the reply's status. */
async function postForm(
  { url, fields }: UploadTarget,
  { file, fileName, mediaType }: Upload,
  signal: AbortSignal,
): Promise<number> {
  // On a phone a form is put together in memory, which a video may not fit into.
  if (mediaType === 'video' && file.postFromDisk) {
    return file.postFromDisk(url, Object.fromEntries(fields), 'file', signal).catch((error: unknown) => {
      throw new NetworkError(error);
    });
  }
  const form = new FormData();
  for (const [name, value] of fields) form.append(name, value);
  file.appendTo(form, 'file', fileName);
  return (await send(url, { method: 'POST', body: form, signal })).status;
}

async function post(target: UploadTarget, upload: Upload): Promise<string> {
  const { size } = upload.file;
  const status = await withTimeLimit(timeFor(size), (signal) => postForm(target, upload, signal));
  if (status < 200 || status > 299) throw new Error(`上传失败 (${status})`);

  const stored = await withTimeLimit(TIME_LIMIT_MS.read, (signal) =>
    send(target.publicUrl, { method: 'HEAD', signal }),
  );
  const length = stored.ok ? num(stored.headers.get('content-length')) : 0;
  if (length <= 0 || (size > 0 && length !== size)) throw new Error('上传不完整，请重试');
  return target.publicUrl;
}

async function upload(localUri: string, mediaType: MediaType, fileName: string): Promise<string> {
  const policy = await getUploadPolicy(fileName, mediaType);
  const [first, second] = uploadTargets(policy);
  if (!policy.key || !first) throw new Error('获取上传凭证失败');
  const file = await openLocalFile(localUri);
  if (!file) throw new Error('文件不存在，无法上传');

  const whole = { file, fileName, mediaType };
  try {
    return await post(first, whole);
  } catch (error) {
    // The second target is tried only when the first cannot be reached, not when it refuses.
    if (second && error instanceof NetworkError) return post(second, whole);
    throw error instanceof Error ? error : new Error('上传失败，请重试');
  }
}

/** Sends a file straight to object storage, and answers its public address, but only to the member who began it. */
export const uploadMedia = (localUri: string, mediaType: MediaType, fileName: string): Promise<string> =>
  forThisMember(upload(localUri, mediaType, fileName));
