import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record } from '@/lib/read/fields';

import type { UploadPolicy } from './uploadTargets';

export type MediaType = 'image' | 'audio' | 'video';

export async function getUploadPolicy(fileName: string, mediaType: MediaType): Promise<UploadPolicy> {
  const query = qs({ file_name: fileName, media_type: mediaType });
  return record(await http.get(`/v1/file/img/upload-policy${query}`));
}
