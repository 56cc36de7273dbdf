import { pickMedia } from '@/lib/device/pickMedia';
import { uploadMedia } from '@/lib/upload/uploadMedia';
import { uploadWorkImage } from '@/lib/upload/workApi';

const MAX_BYTES = 5 * 1024 * 1024;

/** Lets the user choose a poster and uploads it. Answers its link, or null when they chose none or have left. */
export async function pickPoster(asStaff: boolean, left: AbortSignal): Promise<string | null> {
  const [picked] = await pickMedia({ cropTo: [3, 4] });
  if (!picked || left.aborted) return null;
  if ((picked.fileSize ?? 0) > MAX_BYTES) throw new Error('图片不能超过 5MB，请裁剪或压缩后上传');
  const fileName = picked.fileName ?? `tournament-${Date.now()}.jpg`;
  const url = await (asStaff
    ? uploadWorkImage(picked.uri, fileName)
    : uploadMedia(picked.uri, 'image', fileName));
  if (!url) throw new Error('上传未返回图片地址，请重试');
  return url;
}
