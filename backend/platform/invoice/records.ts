import {
  awaitsReview,
  isPaid,
  openRefundOf,
  orders,
  payments,
  refundableOf,
  type Payment,
} from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';

export const INVOICE_STATUS = { requested: 1, issued: 2, rejected: 3 } as const;
export const INVOICE_TYPE = { ordinary: 1, special: 2 } as const;
export const INVOICE_TYPE_NAMES: Record<number, string> = { 1: '增值税普通发票', 2: '增值税专用发票' };

/** Whom an invoice is made out to. */
export interface Purchaser {
  personal: boolean;
  title: string;
  taxNo: string;
  address?: string;
  tel?: string;
  bank?: string;
  bankAccount?: string;
}

export interface InvoiceForm {
  type: number;
  purchaser: Purchaser;
  goodsName: string;
  remark?: string;
  receiverName?: string;
  email?: string;
  mobile?: string;
}

export interface Issue {
  /** Empty when whoever issued it noted none. */
  no: string;
  /** The day that the invoice bears. */
  day: string;
  /** Its picture, inline; empty when none was uploaded. */
  file: string;
  remark: string;
}

export interface Invoice extends InvoiceForm {
  id: number;
  businessId: number;
  storeId: number;
  sellerId: number;
  paymentIds: number[];
  /** What it covers of each of those payments. */
  shares: number[];
  /** In cents. */
  amount: number;
  status: number;
  /** The title or the tax number disagrees with an earlier invoice. */
  titleNeedsReview: boolean;
  /** Null when the member asked. */
  appliedBy: number | null;
  requestedAt: number;
  /** The only one who may issue or reject it. */
  reviewerId: number | null;
  urges: { by: number; at: number }[];
  /** By nobody when a refund ended it. */
  decision: { by: number | null; at: number } | null;
  issue: Issue | null;
  rejectReason: string;
}

export const invoices = new Table<Invoice>('暂无开票记录', 3001);

export const invoicesOfStore = invoices.index((invoice) => invoice.storeId);
export const invoicesOfSeller = invoices.index((invoice) => invoice.sellerId);
export const invoicesOfBusiness = invoices.index((invoice) => invoice.businessId);

/** The oldest first: a rejected request may have been followed by another. */
export const invoicesOf = ({ id, orderId }: Payment) =>
  invoicesOfStore(orders.need(orderId).storeId).filter(({ paymentIds }) => paymentIds.includes(id));

export const invoiceOf = (payment: Payment) => invoicesOf(payment).at(-1);

export const paymentsOf = ({ paymentIds }: Invoice) => paymentIds.map((id) => payments.need(id));

export const firstPaymentOf = ({ paymentIds }: Invoice) => payments.need(paymentIds[0] ?? 0);

export const isOpen = ({ status }: Invoice) => status === INVOICE_STATUS.requested;

/**
 * Only money is invoiced, once it is certain to have come and to stay, and only a business's: what a card pays was
 * invoiced when the card was bought.
 */
export const isInvoiceable = (payment: Payment) =>
  isPaid(payment) &&
  payment.sellerId !== null &&
  !awaitsReview(payment) &&
  !openRefundOf(orders.need(payment.orderId)) &&
  invoiceSumOf(payment) > 0;

export function invoiceSumOf(payment: Payment): number {
  const order = orders.need(payment.orderId);
  return order.state === 'paid' ? refundableOf(order) : 0;
}

/** 1 requested or 2 issued; 0 while a request may be filed, also after a rejection. */
export function invoiceStatusOf(payment: Payment): number {
  const status = invoiceOf(payment)?.status ?? 0;
  return status === INVOICE_STATUS.rejected ? 0 : status;
}
