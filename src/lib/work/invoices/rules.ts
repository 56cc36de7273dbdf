// Which payments may be invoiced, and who may do what with a request.
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { INVOICE_STATUS } from '@/lib/invoice/types';
import {
  canWorkAction,
  hasBaseRole,
  isConfigured,
  workCan,
  type MaybeAccess,
} from '@/lib/work/core/permissions';
import type { SentMoment } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';

import { INVOICE_BLOCK_TEXT, INVOICE_TONE_TEXT, type InvoiceTone } from './labels';
import type { CardInvoiceInfo, InvoiceablePayment, InvoiceRequest } from './types';

export type TimeText = (time: SentMoment) => string;

type WithStatus = { status: number } | null | undefined;

export const isOpenInvoice = (invoice: WithStatus) => invoice?.status === INVOICE_STATUS.requested;
export const isIssuedInvoice = (invoice: WithStatus) => invoice?.status === INVOICE_STATUS.issued;
export const isRejectedInvoice = (invoice: WithStatus) => invoice?.status === INVOICE_STATUS.rejected;
export const canReapplyInvoice = (invoice: WithStatus) => isRejectedInvoice(invoice);

export const canViewInvoices = (access: MaybeAccess) =>
  workCan(access, 'invoices.view', ['finance:invoice:view']);

export const canSuggestTitles = (access: MaybeAccess) =>
  canWorkAction(access, 'invoices.view', ['finance:invoice:view']);

export const canChangeQuota = (access: MaybeAccess) =>
  workCan(access, 'invoices.quota', ['finance:invoice:quota']);

export const mayBeReviewer = (access: MaybeAccess) =>
  !!access && (access.full || isConfigured(access) || hasBaseRole(access, 'owner', 'manager', 'finance'));

export const mayConfirmTitle = (access: MaybeAccess) => hasBaseRole(access, 'finance', 'owner');

export const mayHandleInvoice = (request: InvoiceRequest, staffId: number | null | undefined) =>
  isOpenInvoice(request) &&
  request.reviewerId !== null &&
  request.reviewerId === staffId &&
  !request.handlingBlock &&
  !request.selfReviewBlocked;

export const canApplyInvoice = ({ block, invoiceableAmount }: InvoiceablePayment) =>
  block === null && invoiceableAmount > 0;

export const invoiceBlockText = (payment: InvoiceablePayment) =>
  canApplyInvoice(payment) ? '' : (INVOICE_BLOCK_TEXT[payment.block ?? ''] ?? '这笔收款暂时不能开票');

function toneOf(payment: InvoiceablePayment): InvoiceTone {
  if (payment.block === 'issued') return 'done';
  if (payment.block === 'applied') return 'pending';
  return canApplyInvoice(payment) ? 'open' : 'off';
}

export function invoiceRowState(payment: InvoiceablePayment): { text: string; tone: InvoiceTone } {
  const tone = toneOf(payment);
  const again = tone === 'open' && isRejectedInvoice(payment.invoice);
  return { text: again ? '已驳回，可重新申请' : INVOICE_TONE_TEXT[tone], tone };
}

/** Empty unless its last application was rejected and it may be applied for again. */
export const reapplyText = (payment: InvoiceablePayment) =>
  canApplyInvoice(payment) && isRejectedInvoice(payment.invoice)
    ? `${joined(['上次申请被驳回', payment.invoice?.rejectReason], '：')}。改好后可以重新申请。`
    : '';

export const invoicePaymentName = ({ title, kind }: InvoiceablePayment) =>
  title.trim() || (kind === 'recharge' ? '储值充值' : '购卡');

export const noPaymentText = (subject: string, hiddenCount: number) =>
  hiddenCount > 0
    ? `这张${subject}的收款是在其他门店收的，请切换到对应门店再开票`
    : `这张${subject}还没有收款成功的记录，暂时不能开票`;

export function cardInvoiceSummary(info?: CardInvoiceInfo | null): { text: string; openCount: number } {
  if (!info?.payments.length) return { text: noPaymentText('卡', info?.hiddenCount ?? 0), openCount: 0 };
  const countOf = (tone: string) => info.payments.filter((payment) => toneOf(payment) === tone).length;
  const parts = Object.entries(INVOICE_TONE_TEXT).map(
    ([tone, word]) => countOf(tone) > 0 && `${word} ${formatNumber(countOf(tone))} 笔`,
  );
  return { text: joined(parts), openCount: countOf('open') };
}

/**
 * The payment whose form is shown. A single payment is chosen by itself, and one that has become blocked is deselected.
 */
export function chosenPayment(payments: readonly InvoiceablePayment[], chosenId: number | null) {
  const open = payments.filter(canApplyInvoice);
  const sole = payments.length === 1 ? open[0] : undefined;
  return { payment: open.find(({ paymentId }) => paymentId === chosenId) ?? sole, isSole: !!sole };
}

export const invoiceRegionText = (place: { regionName: string; stadiumName: string }) =>
  joined([place.regionName, place.stadiumName], ' - ');

/** "¥1,380.00 · 微信支付 · 2025年3月8日 14:05" */
export const invoicePaidText = (
  { amount, paymentTypeName, provider, paidAt }: InvoiceablePayment,
  channelLabel: (provider: string) => string,
  timeText: TimeText,
) => joined([formatCents(amount), paymentTypeName || channelLabel(provider), !!paidAt && timeText(paidAt)]);

export const invoiceVoucherText: typeof invoicePaidText = (...given) =>
  `系统已有支付记录：${invoicePaidText(...given)}`;

export function visibleTitleSuggestions<T extends { title: string; taxNo?: string }>(
  typed: string,
  suggestions?: readonly T[] | null,
): T[] {
  const wanted = typed.trim().toLowerCase();
  if (!wanted || !suggestions) return [];
  if (suggestions.some(({ title }) => title.trim().toLowerCase() === wanted)) return [];
  return suggestions.filter(
    ({ title, taxNo = '' }) => title.toLowerCase().includes(wanted) || taxNo.toLowerCase().startsWith(wanted),
  );
}
