import { FINANCE_FILE_WEB_ONLY } from './labels';

const KB = 1024;
const MB = 1024 * KB;

const FINANCE_FILE_TAGS = new Map([
  ['pdf', 'PDF'],
  ['zip', 'ZIP'],
  ['xlsx', 'XLSX'],
  ['xls', 'XLS'],
  ['docx', 'DOCX'],
  ['doc', 'DOC'],
]);

/** The reference by which a file of a step ("s") or of an event ("e") is requested. */
export const financeFileRef = (prefix: 's' | 'e', position: number, file: { index: number }) =>
  `${prefix}${position}-${file.index}`;

export const financeFileIsImage = (name: string) => /\.(png|jpe?g|webp)$/i.test(name.trim());

export function financeFileSize(bytes?: number | null): string {
  if (bytes == null) return '';
  return bytes >= MB ? `${(bytes / MB).toFixed(2)}MB` : `${(bytes / KB).toFixed(2)}KB`;
}

export function financeFileTag(name: string): string {
  const extension = /\.([a-z\d]+)$/i.exec(name.trim())?.[1] ?? '';
  return FINANCE_FILE_TAGS.get(extension.toLowerCase()) ?? '文件';
}

/** Why the app does not open a file; empty when it does. It opens the document's own files of any type, and images. */
export function financeFileRefusal(ref: string, name: string): string {
  const opens = ref === 'receipt' || /^\d+$/.test(ref) || financeFileIsImage(name);
  return opens ? '' : `「${name}」${FINANCE_FILE_WEB_ONLY.replace('上传和', '')}`;
}
