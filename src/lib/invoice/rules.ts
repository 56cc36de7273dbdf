import { joined } from '@/lib/format/text';
import { takeHandoff } from '@/lib/navigation/handoff';
import { num, numbers } from '@/lib/read/fields';

import { INVOICE_TYPE_TEXT } from './labels';
import { checkInvoiceParty } from './party';
import {
  INVOICE_STATUS,
  INVOICE_TYPE,
  type InvoiceTitleType,
  type InvoiceType,
  type PlatformInvoiceRecord,
  type PlatformInvoiceRequest,
} from './types';

/** What an invoice is requested for. */
export interface InvoiceTarget {
  stadiumId: number;
  paymentId: number;
  /** Present for a merged request only. */
  paymentIds?: number[];
  totalPrice: number;
  goodsName: string;
}

export function invoiceTargetOf(params: Partial<Record<string, string>>): InvoiceTarget {
  const ids = numbers(params.paymentIds?.split(',')).filter((id) => id > 0);
  const paymentIds = ids.length > 1 ? ids : undefined;
  const paymentId = paymentIds?.[0] ?? num(params.paymentId);
  return {
    stadiumId: num(params.sid),
    paymentId,
    paymentIds,
    totalPrice: num(params.amount),
    goodsName: takeHandoff<{ name: string }>(`payment:${paymentId}`)?.name || '消费',
  };
}

export interface InvoiceDraft {
  invoiceType: InvoiceType;
  titleType: InvoiceTitleType;
  title: string;
  taxNo: string;
  bank: string;
  bankAccount: string;
  address: string;
  phone: string;
  remark: string;
  email: string;
  mobile: string;
}

export const EMPTY_INVOICE_DRAFT: InvoiceDraft = {
  invoiceType: INVOICE_TYPE.ordinary,
  titleType: 'company',
  title: '',
  taxNo: '',
  bank: '',
  bankAccount: '',
  address: '',
  phone: '',
  remark: '',
  email: '',
  mobile: '',
};

/** A person can only get ordinary invoices. */
export const withTitleType = (draft: InvoiceDraft, titleType: InvoiceTitleType): InvoiceDraft => ({
  ...draft,
  titleType,
  invoiceType: titleType === 'personal' ? INVOICE_TYPE.ordinary : draft.invoiceType,
});

const partyOf = (draft: InvoiceDraft) =>
  checkInvoiceParty({ ...draft, invoiceType: INVOICE_TYPE_TEXT[draft.invoiceType] });

export const validateInvoice = (draft: InvoiceDraft) => partyOf(draft).error;

export function invoiceBody(target: InvoiceTarget, draft: InvoiceDraft): PlatformInvoiceRequest {
  const { title, taxNo } = partyOf(draft);
  return {
    ...target,
    invoiceType: draft.invoiceType,
    titleType: draft.titleType,
    purchaserName: title,
    purchaserNumber: taxNo,
    purchaserAddr: draft.address.trim(),
    purchaserTel: draft.phone.trim(),
    purchaserBank: draft.bank.trim(),
    purchaserBankNo: draft.bankAccount.trim(),
    remark: draft.remark.trim(),
    receiverEmail: draft.email.trim(),
    receiverPhone: draft.mobile.trim(),
  };
}

/** The invoice request that stands in the way of another one. A rejected one does not. */
export const standingInvoice = (invoice: PlatformInvoiceRecord | null) =>
  invoice?.status === INVOICE_STATUS.rejected ? null : invoice;

export function standingText(status: number, { paymentIds }: InvoiceTarget): string {
  if (status !== INVOICE_STATUS.requested) return '此支付单已申请开票，无需重复提交。';
  return paymentIds
    ? `${paymentIds.length} 笔订单的合并开票申请已提交，商家会开成一张发票，无需重复申请。`
    : '开票申请已提交，请等待商家处理，无需重复申请。';
}

export function invoiceNews(name: string, { status, invoiceNo, invoiceDate }: PlatformInvoiceRecord): string {
  if (status !== INVOICE_STATUS.issued) return `「${name}」的发票正在开具中，请耐心等待`;
  return joined(
    [`「${name}」已开票`, invoiceNo && `发票号码：${invoiceNo}`, invoiceDate && `开票日期：${invoiceDate}`],
    '\n',
  );
}
