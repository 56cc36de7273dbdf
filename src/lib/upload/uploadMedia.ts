import { openLocalFile } from '@/lib/device/localFile';
import type { LocalFile } from '@/lib/device/localFile.types';
import { NetworkError, send } from '@/lib/http/send';
import { num } from '@/lib/read/fields';

import { getUploadPolicy, type MediaType } from './api';
import { uploadTargets, type UploadTarget } from './uploadTargets';

async function post(target: UploadTarget, file: LocalFile, fileName: string): Promise<string> {
  const form = new FormData();
  for (const [name, value] of target.fields) form.append(name, value);
  file.appendTo(form, 'file', fileName);
  const posted = await send(target.url, { method: 'POST', body: form });
  if (!posted.ok) throw new Error(`上传失败 (${posted.status})`);

  const stored = await send(target.publicUrl, { method: 'HEAD' });
  const length = stored.ok ? num(stored.headers.get('content-length')) : 0;
  if (length <= 0 || (file.size > 0 && length !== file.size)) throw new Error('上传不完整，请重试');
  return target.publicUrl;
}

/** Sends a file straight to object storage, and answers its public address. */
export async function uploadMedia(localUri: string, mediaType: MediaType, fileName: string): Promise<string> {
  const policy = await getUploadPolicy(fileName, mediaType);
  const [first, second] = uploadTargets(policy);
  if (!policy.key || !first) throw new Error('获取上传凭证失败');
  const file = await openLocalFile(localUri);
  if (!file) throw new Error('文件不存在，无法上传');

  try {
    return await post(first, file, fileName);
  } catch (error) {
    // The second target is for a first that cannot be reached, not for one that says no.
    if (second && error instanceof NetworkError) return post(second, file, fileName);
    throw error instanceof Error ? error : new Error('上传失败，请重试');
  }
}
