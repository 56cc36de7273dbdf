import { openLocalFile } from '@/lib/device/localFile';

/** The form in which the workbench uploads a picture, and the picture's size. */
export async function imageFormData(localUri: string, fileName: string) {
  const file = await openLocalFile(localUri);
  if (!file) throw new Error('图片不存在，请重新选择');
  const form = new FormData();
  file.appendTo(form, 'file', fileName);
  return { form, bytes: file.size };
}
