import { awaitsReview, isPaid, orders, refundableOf, type Payment } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';

export const INVOICE_STATUS = { requested: 1, issued: 2, rejected: 3 } as const;
export const INVOICE_TYPE = { ordinary: 1, special: 2 } as const;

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
  email?: string;
  mobile?: string;
}

export interface Invoice extends InvoiceForm {
  id: number;
  businessId: number;
  paymentIds: number[];
  /** In cents. */
  amount: number;
  status: number;
  /** The title or the tax number disagrees with an earlier invoice. */
  titleNeedsReview: boolean;
  requestedAt: number;
  issue: { no: string; at: number } | null;
}

export const invoices = new Table<Invoice>('暂无开票记录', 3001);

/** The latest request that covers the payment: a rejected one may have been followed by another. */
export const invoiceOf = (payment: Payment) =>
  invoices.all().findLast(({ paymentIds }) => paymentIds.includes(payment.id));

/**
 * Only money is invoiced, once it is certain, and only a business's: what a card pays was invoiced when the card
 * was bought.
 */
export const isInvoiceable = (payment: Payment) =>
  isPaid(payment) && payment.sellerId !== null && !awaitsReview(payment) && invoiceSumOf(payment) > 0;

export function invoiceSumOf(payment: Payment): number {
  const order = orders.need(payment.orderId);
  return order.state === 'paid' ? refundableOf(order) : 0;
}

/** 1 requested or 2 issued; 0 while a request may be filed, also after a rejection. */
export function invoiceStatusOf(payment: Payment): number {
  const status = invoiceOf(payment)?.status ?? 0;
  return status === INVOICE_STATUS.rejected ? 0 : status;
}
