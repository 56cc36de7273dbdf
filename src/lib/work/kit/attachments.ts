import { formatNumber, sumOf } from '@/lib/format/number';
import { joined } from '@/lib/format/text';

const MB = 1024 * 1024;

export const ATTACHMENT_MAX_MB = 10;
export const ATTACHMENT_TOTAL_MAX_MB = 30;
export const ATTACHMENT_MAX_BYTES = ATTACHMENT_MAX_MB * MB;
export const ATTACHMENT_TOTAL_MAX_BYTES = ATTACHMENT_TOTAL_MAX_MB * MB;
/** For reading a record that carries its attachments inline. */
export const ATTACHMENT_READ_TIMEOUT_MS = 180_000;
export const ATTACHMENT_IMAGE_QUALITY = 0.65;

/** The accepted image types, each with the way its base64 data begins. */
const SIGNATURES = { 'image/jpeg': '/9j/', 'image/png': 'iVBORw0KGgo', 'image/webp': 'UklGR' };

export function base64Bytes(base64: string | null | undefined): number {
  if (!base64) return 0;
  const padding = base64.endsWith('==') ? 2 : base64.endsWith('=') ? 1 : 0;
  return Math.max(0, Math.floor((base64.length * 3) / 4) - padding);
}

/** The size of an inline image; a link to a stored file weighs nothing. */
export function dataUrlBytes(url: string | null | undefined): number {
  return url?.startsWith('data:') && url.includes(',') ? base64Bytes(url.slice(url.indexOf(',') + 1)) : 0;
}

/** The empty text when the data is not an accepted image. */
export const base64ImageMime = (base64: string | null | undefined): string =>
  Object.entries(SIGNATURES).find(([, start]) => base64?.startsWith(start))?.[0] ?? '';

/** Why an inline image cannot join those that a form holds; the empty text when it can. */
export function attachmentRejectReason(newBytes: number, existingUrls: readonly string[] = []): string {
  if (newBytes > ATTACHMENT_MAX_BYTES) return `图片超过 ${ATTACHMENT_MAX_MB}MB，请裁剪或压缩后重新选择`;
  const total = newBytes + sumOf(existingUrls, dataUrlBytes);
  return total > ATTACHMENT_TOTAL_MAX_BYTES
    ? `附件合计不能超过 ${ATTACHMENT_TOTAL_MAX_MB}MB，请压缩或减少附件后再添加`
    : '';
}

export function attachmentHint({ max = 1, pdfOnWeb = false } = {}): string {
  const limits = [
    '支持 PNG、JPEG、WebP',
    `单个不超过 ${ATTACHMENT_MAX_MB}MB`,
    max > 1 && `最多 ${formatNumber(max)} 个`,
    max * ATTACHMENT_MAX_MB > ATTACHMENT_TOTAL_MAX_MB && `合计不超过 ${ATTACHMENT_TOTAL_MAX_MB}MB`,
  ];
  return `${joined(limits, '，')}。${pdfOnWeb ? 'PDF 请到网页端上传。' : ''}`;
}

export interface PickedImage {
  uri: string;
  mimeType?: string | null;
  fileSize?: number | null;
}

/** The file name under which a picked image is uploaded. Throws when its type or size is refused. */
export function attachmentFileName(
  { uri, mimeType, fileSize }: PickedImage,
  maxMb: number,
  { stem = 'attachment', each = '单张图片' } = {},
): string {
  const type = mimeType || (/\.png$/i.test(uri) ? 'image/png' : 'image/jpeg');
  if (!(type in SIGNATURES)) throw new Error('请选择 JPEG、PNG 或 WebP 图片');
  if ((fileSize ?? 0) > maxMb * MB) throw new Error(`${each}不能超过 ${maxMb}MB`);
  return type.replace('image/', `${stem}.`);
}
