import { refuse } from '../../core/refusal.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { newFileKey, readUpload, storeFile } from '../../services/upload/files.ts';

const MAX_MB = 10;

/** The type by the file's first bytes: its name and declared type are only the sender's word. */
async function imageExtension(file: File): Promise<string> {
  const head = Buffer.from(await file.slice(0, 12).arrayBuffer()).toString('latin1');
  if (head.startsWith('\xff\xd8\xff')) return 'jpg';
  if (head.startsWith('\x89PNG\r\n')) return 'png';
  if (head.startsWith('RIFF') && head.endsWith('WEBP')) return 'webp';
  return refuse('仅支持 JPEG、PNG 或 WebP 图片', 415);
}

/** Keeps the picture that the call uploads. */
export async function storeImage(call: Call, mostMegabytes: number) {
  const { file } = await readUpload(call);
  if (file.size > mostMegabytes * 1024 * 1024) refuse(`图片不能超过 ${mostMegabytes}MB`, 413);
  return { url: await storeFile(file, newFileKey(`image.${await imageExtension(file)}`, 'image')) };
}

export const attachmentRoutes: Routes = {
  'POST /api/uploads/images'(call) {
    requireStaffAccount(call);
    return storeImage(call, MAX_MB);
  },
};
