import { firstChars } from '@/lib/format/text';
import { list, record, text } from '@/lib/read/fields';
import { attachmentRejectReason, base64Bytes, base64ImageMime } from '@/lib/work/kit/attachments';

export interface EvidenceFile {
  name: string;
  /** A data URL or a link. */
  url: string;
}

const NAME_MAX = 100;

/** A file without a name is named after its position. */
export const parseEvidenceFiles = (value: unknown): EvidenceFile[] =>
  list(value)
    .map((file, index) => ({
      name: text(record(file).name) || `附件${index + 1}`,
      url: text(file) || text(record(file).url),
    }))
    .filter(({ url }) => url !== '');

/** A picked image as an inline file that may join `others`. Throws words for the user. */
export function evidenceOf(
  { fileName, base64 }: { fileName: string | null; base64: string | null },
  others: readonly EvidenceFile[],
): EvidenceFile {
  const mime = base64ImageMime(base64);
  if (!mime) throw new Error('请选择 PNG、JPEG 或 WebP 图片');
  const refusal = attachmentRejectReason(
    base64Bytes(base64),
    others.map(({ url }) => url),
  );
  if (refusal) throw new Error(refusal);
  return { name: firstChars(fileName || '凭证.jpg', NAME_MAX), url: `data:${mime};base64,${base64}` };
}

export const isInlineImage = ({ url }: EvidenceFile) => url.startsWith('data:image/');

export const isSecureLink = ({ url }: EvidenceFile) => url.startsWith('https://');

export const isAttachedImage = (file: EvidenceFile) =>
  isInlineImage(file) || /\.(jpe?g|png|webp|gif)(\?.*)?$/i.test(file.url);

export const isInvoiceImage = (file: EvidenceFile) =>
  isInlineImage(file) ||
  (isSecureLink(file) &&
    [file.name, file.url.replace(/\?.*/, '')].some((name) => /\.(png|jpe?g|webp|gif|bmp)$/i.test(name)));
