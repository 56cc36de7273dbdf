import type { PickedMedia } from '@/lib/device/pickMedia';

export const MAX_TRIAL_ATTACHMENTS = 10;

const MAX_BYTES = 5 * 1024 * 1024;
const TYPES = ['image/jpeg', 'image/png', 'image/webp'];

type Picked = Pick<PickedMedia, 'uri' | 'mimeType' | 'fileSize'>;

/** Throws for a picture that may not be uploaded. */
export function trialImageName({ uri, mimeType, fileSize }: Picked): string {
  const type = mimeType ?? (/\.png$/i.test(uri) ? 'image/png' : 'image/jpeg');
  if (!TYPES.includes(type)) throw new Error('请选择 JPEG、PNG 或 WebP 图片');
  if ((fileSize ?? 0) > MAX_BYTES) throw new Error('单张图片不能超过 5MB');
  return type.replace('image/', 'trial.');
}
