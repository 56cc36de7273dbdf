// Screenshots of a transfer travel inside the request, as data URLs.
import { base64ImageMime } from '@/lib/work/kit/attachments';

import type { VoucherCheck } from './types';

export const MAX_SCREENSHOTS = 3;
export const SCREENSHOT_QUALITY = 0.6;

const MAX_LENGTH = 2_700_000;

export function readScreenshot(
  base64: string,
): { url: string } | { fault: [title: string, message: string] } {
  const type = base64ImageMime(base64);
  if (!type) return { fault: ['不支持的图片格式', '请上传 JPG / PNG 截图'] };
  const url = `data:${type};base64,${base64}`;
  return url.length > MAX_LENGTH ? { fault: ['图片太大', '单张截图不能超过 2MB，请裁剪后再上传'] } : { url };
}

/** Leaves out the first issue if the summary quotes it already. */
export const issuesToList = ({ summary, issues }: VoucherCheck) =>
  issues.filter((issue, index) => index > 0 || !summary.includes(issue));
