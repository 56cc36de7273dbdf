// The purchaser's side of an invoice, checked in the same way in members' and staff forms.
import { charCount } from '@/lib/format/text';
import { errorText } from '@/lib/load/errorText';
import { record, texts } from '@/lib/read/fields';

import { normalizeTaxNo, taxNoError } from './taxNo';
import { cleanInvoiceTitle, looksLikeOrganizationTitle } from './title';

export const INVOICE_TITLE_MISMATCH = 'INVOICE_TITLE_MISMATCH';

export const INVOICE_TITLE_LOOKS_LIKE_ORGANIZATION =
  '这个抬头看起来是企业 / 单位名称，请把抬头类型改成「企业 / 单位」并填写纳税人识别号';

export interface InvoiceParty {
  /** Anything but "personal" is a company. */
  titleType?: string;
  title?: string;
  taxNo?: string;
  /** The name of the invoice, such as "增值税专用发票". */
  invoiceType?: string;
}

export interface InvoicePartyCheck {
  title: string;
  taxNo: string;
  error: string | null;
}

/** The titles registered earlier under the tax number, and the tax numbers under the title. */
export interface InvoiceTitleMismatch {
  historyTitles: string[];
  historyTaxNos: string[];
}

function partyError(title: string, taxNo: string, { titleType, invoiceType }: InvoiceParty): string | null {
  if (!title) return '请填写发票抬头';
  if (charCount(title) > 200) return '发票抬头不能超过 200 个字';
  if (titleType !== 'personal') return taxNo ? taxNoError(taxNo) : '企业 / 单位抬头必须填写纳税人识别号';
  if (invoiceType?.includes('专用')) return '增值税专用发票只能开给企业 / 单位，请把抬头类型改为企业';
  if (looksLikeOrganizationTitle(title)) return INVOICE_TITLE_LOOKS_LIKE_ORGANIZATION;
  return taxNo.length > 64 ? '纳税人识别号过长' : null;
}

export function checkInvoiceParty(party: InvoiceParty): InvoicePartyCheck {
  const title = cleanInvoiceTitle(party.title);
  const taxNo = normalizeTaxNo(party.taxNo);
  return { title, taxNo, error: partyError(title, taxNo, party) };
}

export function invoiceEmailError(text?: string | null): string | null {
  const email = (text ?? '').trim();
  if (!email) return '请填写收件邮箱（接收电子发票）';
  if (email.length > 128) return '收件邮箱太长了，最多 128 个字符';
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email) ? null : '收件邮箱格式不对，请检查';
}

export function titleMismatchOf(error: unknown): InvoiceTitleMismatch | null {
  const details = record(record(error).details);
  if (details.code !== INVOICE_TITLE_MISMATCH) return null;
  return { historyTitles: texts(details.historyTitles), historyTaxNos: texts(details.historyTaxNos) };
}

export const isMemberTitleMismatch = (error: unknown) =>
  record(error).status === 409 && errorText(error, '').includes('历史记录不一致');

const historyLine = (lead: string, entries: string[]) =>
  entries.length > 0 ? [lead + entries.join('、')] : [];

export const titleMismatchLines = ({ historyTitles, historyTaxNos }: InvoiceTitleMismatch) => [
  ...historyLine('这个税号以前登记的抬头是：', historyTitles),
  ...historyLine('这个抬头以前登记的税号是：', historyTaxNos),
];
