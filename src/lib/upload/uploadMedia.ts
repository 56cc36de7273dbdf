import { openLocalFile } from '@/lib/device/localFile';
import type { LocalFile } from '@/lib/device/localFile.types';
import { NetworkError, send } from '@/lib/http/send';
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
): Promise<number> {
  // On a phone a form is put together in memory, which a video may not fit into.
  if (mediaType === 'video' && file.postFromDisk) {
    return file.postFromDisk(url, Object.fromEntries(fields), 'file').catch((error: unknown) => {
      throw new NetworkError(error);
    });
  }
  const form = new FormData();
  for (const [name, value] of fields) form.append(name, value);
  file.appendTo(form, 'file', fileName);
  return (await send(url, { method: 'POST', body: form })).status;
}

async function post(target: UploadTarget, upload: Upload): Promise<string> {
  const status = await postForm(target, upload);
  if (status < 200 || status > 299) throw new Error(`上传失败 (${status})`);

  const stored = await send(target.publicUrl, { method: 'HEAD' });
  const length = stored.ok ? num(stored.headers.get('content-length')) : 0;
  const { size } = upload.file;
  if (length <= 0 || (size > 0 && length !== size)) throw new Error('上传不完整，请重试');
  return target.publicUrl;
}

/** Sends a file straight to object storage, and answers its public address. */
export async function uploadMedia(localUri: string, mediaType: MediaType, fileName: string): Promise<string> {
  const policy = await getUploadPolicy(fileName, mediaType);
  const [first, second] = uploadTargets(policy);
  if (!policy.key || !first) throw new Error('获取上传凭证失败');
  const file = await openLocalFile(localUri);
  if (!file) throw new Error('文件不存在，无法上传');

  const upload = { file, fileName, mediaType };
  try {
    return await post(first, upload);
  } catch (error) {
    // The second target is for a first that cannot be reached, not for one that says no.
    if (second && error instanceof NetworkError) return post(second, upload);
    throw error instanceof Error ? error : new Error('上传失败，请重试');
  }
}
