import { sumOf } from '@/lib/format/number';
import { openInvoiceForm } from '@/lib/invoice/openForm';
import { INVOICE_STATUS } from '@/lib/invoice/types';

import { isPaid } from './rules';
import type { PlatformOrder, PlatformOrderDetail } from './types';

export const canBePicked = (order: PlatformOrder) =>
  order.invoiceable && order.invoiceStatus === 0 && !order.refundPending;

/** One invoice has one issuer: the same merchant and, where both are known, the same collecting party. */
export const canShareInvoice = (a: PlatformOrder, b: PlatformOrder) =>
  a.businessId === b.businessId && (a.sellerId === b.sellerId || a.sellerId === 0 || b.sellerId === 0);

export const totalAmount = (orders: readonly PlatformOrder[]) =>
  sumOf(orders, (order) => order.invoiceAmount);

/** Opens the form that requests one invoice for these orders. */
export function requestInvoice(first: PlatformOrder, ...others: PlatformOrder[]): void {
  const orders = [first, ...others];
  const payments = orders.map((order) => order.saasPaymentId);
  openInvoiceForm(first.stadiumId, payments, totalAmount(orders), first.itemName || first.stadiumName);
}

export const mayHaveInvoice = (order: PlatformOrderDetail) =>
  isPaid(order) && order.saasPaymentId > 0 && (order.invoiceable ?? order.orderType === 'card');

/** Empty without an invoice; a rejected request counts as none. */
export function invoiceStateText(invoice: { status: number } | null): string {
  if (!invoice || invoice.status === INVOICE_STATUS.rejected) return '';
  return invoice.status === INVOICE_STATUS.issued ? '已开票' : '申请中，等待商家开具';
}
