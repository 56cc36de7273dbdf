import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';

import { imageFormData } from './imageFormData';

/** Stores a picture from the phone and answers its link. */
export async function uploadWorkImage(
  localUri: string,
  fileName: string,
  path = '/api/uploads/images',
): Promise<string> {
  const { form, bytes } = await imageFormData(localUri, fileName);
  const reply = await workHttp.upload(path, form, bytes);
  const url = text(record(reply).url);
  if (!url) throw new Error('上传未返回图片地址，请重试');
  return url;
}
