// Changes whose reply may be lost: the record is asked before anything is called failed.
import { sendDecision } from '@/lib/work/finance/sendDecision';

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

export async function fileApplication(body: InvoiceBody): Promise<InvoiceReceipt> {
  let receipt: InvoiceReceipt = { reviewerName: '', titleNeedsReview: false };
  await sendDecision(
    async () => (receipt = await applyInvoice(body)),
    async () => {
      const invoice = (await getPaymentProgress(body.paymentId)).payments[0]?.invoice;
      return isOpenInvoice(invoice) && invoice?.title === body.title && invoice.amount === body.amount;
    },
  );
  return receipt;
}

export const sendConfirmation = (id: number, body: InvoiceConfirmation) =>
  sendDecision(
    () => confirmInvoice(id, body),
    async () => isIssuedInvoice(await getInvoice(id)),
  );

export const sendRejection = (id: number, reason: string) =>
  sendDecision(
    () => rejectInvoice(id, reason),
    async () => isRejectedInvoice(await getInvoice(id)),
  );
