// The application that staff file for one payment.
import { centsToShortInput, isYuanText, yuanToCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { charCount } from '@/lib/format/text';
import { INVOICE_GOODS_NAMES } from '@/lib/invoice/labels';
import { checkInvoiceParty, invoiceEmailError } from '@/lib/invoice/party';
import type { InvoiceTitleType } from '@/lib/invoice/types';
import { formatCents } from '@/lib/work/kit/money';

import {
  INVOICE_GOODS_OPTIONS,
  INVOICE_TYPES,
  ORDINARY_INVOICE,
  SPECIAL_INVOICE,
  TITLE_NEEDS_REVIEW_TEXT,
} from './labels';
import { invoiceBlockText } from './rules';
import type { InvoiceablePayment, InvoiceReceipt } from './types';

/**
 * Blank values of these fields are left out of the body. The type, the form and the body all
 * derive from this list.
 */
const OPTIONAL_FIELDS = [
  'receiverName',
  'receiverPhone',
  'remark',
  'regAddress',
  'regPhone',
  'bankName',
  'bankAccount',
] as const;

type OptionalFields = Record<(typeof OPTIONAL_FIELDS)[number], string>;

export interface InvoiceForm extends OptionalFields {
  goodsName: string;
  /** Yuan, as typed. */
  amount: string;
  invoiceType: string;
  titleType: InvoiceTitleType;
  title: string;
  taxNo: string;
  receiverEmail: string;
}

export interface InvoiceBody
  extends
    Partial<OptionalFields>,
    Pick<InvoiceForm, 'title' | 'titleType' | 'invoiceType' | 'goodsName' | 'receiverEmail'> {
  memberId: number | null;
  paymentId: number;
  /**
   * In cents, whereas the form holds yuan as text: 1.15 becomes 115.
   */
  amount: number;
  form: 'app';
  titleConfirmed?: true;
  taxNo?: string;
}

/**
 * The order matters when several fields are too long, because buildInvoiceBody reports the first
 * match.
 */
export const INVOICE_FIELD_LIMITS: readonly [field: keyof InvoiceForm, label: string, most: number][] = [
  ['title', '收票单位全称或个人全名', 200],
  ['taxNo', '统一社会信用代码', 64],
  ['goodsName', '商品名称', 200],
  ['receiverName', '收件人', 100],
  ['receiverEmail', '收件邮箱', 128],
  ['receiverPhone', '收件电话', 32],
  ['regAddress', '收票单位地址', 255],
  ['regPhone', '收票单位电话', 32],
  ['bankName', '收票单位开户银行', 100],
  ['bankAccount', '收票单位银行账号', 64],
  ['remark', '其他-备注或说明', 255],
];

export const defaultInvoiceForm = (
  { invoiceableAmount: cents }: InvoiceablePayment,
  forCourts = false,
): InvoiceForm => ({
  goodsName: INVOICE_GOODS_NAMES[forCourts ? 1 : 0],
  amount: centsToShortInput(cents),
  invoiceType: ORDINARY_INVOICE,
  titleType: 'company',
  title: '',
  taxNo: '',
  receiverName: '',
  receiverEmail: '',
  receiverPhone: '',
  regAddress: '',
  regPhone: '',
  bankName: '',
  bankAccount: '',
  remark: '',
});

export const isSpecialInvoice = ({ invoiceType }: { invoiceType: string }) => invoiceType === SPECIAL_INVOICE;

/**
 * A personal title cannot keep the special invoice type, so it falls back to the ordinary one.
 * Going back to a company title does not restore the earlier choice.
 */
export const withTitleType = (form: InvoiceForm, titleType: InvoiceTitleType): InvoiceForm => ({
  ...form,
  titleType,
  invoiceType: titleType === 'personal' && isSpecialInvoice(form) ? ORDINARY_INVOICE : form.invoiceType,
});

/**
 * Compares the text exactly as typed, so even an added space makes it another party.
 */
export const isSameParty = (a: InvoiceForm, b: InvoiceForm) =>
  a.title === b.title && a.taxNo === b.taxNo && a.titleType === b.titleType;

/** Staff know the taxpayer's number by another name than members do. */
export const creditCodeWording = (message: string) =>
  message
    .replace('纳税人识别号应为 18 位统一社会信用代码', '这里应填 18 位统一社会信用代码')
    .replaceAll('纳税人识别号', '统一社会信用代码');

/**
 * Gives no hint while the title is blank. After that it shows the party check's error in the staff
 * wording.
 */
export const taxNoHint = (form: InvoiceForm) =>
  form.title.trim() ? creditCodeWording(checkInvoiceParty(form).error ?? '') : '';

/**
 * An empty address gives no hint here, although buildInvoiceBody still puts it through
 * invoiceEmailError.
 */
export const emailHint = ({ receiverEmail }: InvoiceForm) =>
  (receiverEmail.trim() && invoiceEmailError(receiverEmail)) || '';

export function buildInvoiceBody(
  payment: InvoiceablePayment,
  form: InvoiceForm,
  titleConfirmed = false,
): { ok: true; body: InvoiceBody } | { ok: false; message: string } {
  const { memberId, paymentId, invoiceableAmount } = payment;
  // The body takes the title and tax number from this check, not from the form, because they come
  // back cleaned: 91110105-ma01k7xw2y becomes 91110105MA01K7XW2Y.
  const { title, taxNo, error } = checkInvoiceParty(form);
  // The wide maximum lets a huge entry such as 99999999999 convert, so it is refused for exceeding
  // the invoiceable amount and not as zero. Text that cannot be converted counts as 0.
  const amount = yuanToCents(form.amount, { max: Number.MAX_SAFE_INTEGER }) ?? 0;
  const goodsName = form.goodsName.trim();
  // Measured on the trimmed text, and the limit itself is allowed: 32 characters pass for a phone
  // number, 33 do not.
  const tooLong = INVOICE_FIELD_LIMITS.find(([field, , most]) => charCount(form[field].trim()) > most);

  // The first truthy entry wins, so the order sets which problem the user hears about. A blocked
  // payment comes before any mistake in the form, and the number format is checked before the
  // amount is compared, so that "x" is reported as malformed and not as zero.
  const message =
    invoiceBlockText(payment) ||
    (!INVOICE_TYPES.includes(form.invoiceType) && '请选择发票类型') ||
    error ||
    (!isYuanText(form.amount) && '开票金额请填数字，最多两位小数') ||
    (amount <= 0 && '开票金额要大于 0') ||
    (amount > invoiceableAmount && `开票金额不能超过这笔收款可开的 ${formatCents(invoiceableAmount)}`) ||
    (!INVOICE_GOODS_OPTIONS.includes(goodsName) &&
      `商品名称请从「${INVOICE_GOODS_OPTIONS.join('」「')}」里选择`) ||
    invoiceEmailError(form.receiverEmail) ||
    (tooLong && `${tooLong[1]}太长了，最多 ${formatNumber(tooLong[2])} 个字`);
  if (message) return { ok: false, message };

  // A remark of two spaces disappears here, while a bank name with spaces around it is sent
  // trimmed.
  const optional = OPTIONAL_FIELDS.map((field) => [field, form[field].trim()]).filter(([, value]) => value);
  return {
    ok: true,
    body: {
      memberId,
      paymentId,
      amount,
      title,
      titleType: form.titleType,
      invoiceType: form.invoiceType,
      goodsName,
      receiverEmail: form.receiverEmail.trim(),
      form: 'app',
      ...(titleConfirmed && { titleConfirmed }),
      ...(taxNo && { taxNo }),
      ...Object.fromEntries(optional),
    },
  };
}

export const reviewerMention = (name: string) => (name ? `「${name}」` : '财务');

export const appliedText = (amount: number, { reviewerName, titleNeedsReview }: InvoiceReceipt) =>
  `开票金额 ${formatCents(amount)}，已交给${reviewerMention(reviewerName)}审核开具。` +
  (titleNeedsReview ? `${TITLE_NEEDS_REVIEW_TEXT}。` : '');
