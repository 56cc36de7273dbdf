// Changes whose reply may be lost: the record is asked before anything is called failed.
import { sendOnce } from '@/lib/http/sendOnce';

import {
  applyInvoice,
  confirmInvoice,
  getInvoice,
  getPaymentProgress,
  rejectInvoice,
  type InvoiceConfirmation,
} from './api';
import type { InvoiceBody } from './form';
import { isIssuedInvoice, isOpenInvoice, isRejectedInvoice } from './rules';
import type { InvoiceReceipt } from './types';

export function fileApplication(body: InvoiceBody): Promise<InvoiceReceipt> {
  return sendOnce(applyInvoice(body), async () => {
    const invoice = (await getPaymentProgress(body.paymentId)).payments[0]?.invoice;
    const isMade = isOpenInvoice(invoice) && invoice?.title === body.title && invoice.amount === body.amount;
    return isMade && { reviewerName: '', titleNeedsReview: false };
  });
}

export const sendConfirmation = (id: number, body: InvoiceConfirmation) =>
  sendOnce(confirmInvoice(id, body), async () => isIssuedInvoice(await getInvoice(id)));

export const sendRejection = (id: number, reason: string) =>
  sendOnce(rejectInvoice(id, reason), async () => isRejectedInvoice(await getInvoice(id)));
