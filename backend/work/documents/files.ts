/*
 * Turns the attachments of a request body into stored files whose content stays inline as data
 * URLs. Type and size are checked file by file before the count and the total, so one bad file
 * refuses the whole request.
 */
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import type { Input } from '../../http/Input.ts';
import type { StoredFile } from '../approvals/events.ts';

const MB = 1024 * 1024;

/** Each type with the way in which its data begins. */
const INLINE_IMAGE = /^data:image\/(jpeg;base64,\/9j\/|png;base64,iVBORw0KGgo|webp;base64,UklGR)/;

export function inlineImage(name: string, url: string): Required<StoredFile> {
  if (!INLINE_IMAGE.test(url)) refuse('仅支持 PNG、JPEG 或 WebP 图片');
  // Skips the `data:` header and counts decoded bytes: 4,000 unpadded base64 characters are 3,000
  // bytes.
  const size = Buffer.byteLength(url.slice(url.indexOf(',') + 1), 'base64');
  return size > 10 * MB ? refuse('单个附件不能超过 10MB', 413) : { name, url, size };
}

export function readAttachments(body: Input): StoredFile[] {
  const files = body
    .records('attachments')
    .map((file) => inlineImage(file.text('name') || '附件', file.text('url')));
  if (files.length > 5) refuse('附件最多 5 个');
  if (sumOf(files, ({ size }) => size) > 30 * MB) refuse('附件合计不能超过 30MB', 413);
  return files;
}
