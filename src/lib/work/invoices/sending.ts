// Changes whose reply may be lost: the record is asked before anything is called failed.
import { sendOnce } from '@/lib/http/sendOnce';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import * as salesApi from '@/lib/work/facades/salesApi';

import type { InvoiceConfirmation } from './api';
import type { InvoiceBody } from './form';
import { isIssuedInvoice, isOpenInvoice, isRejectedInvoice } from './rules';
import type { InvoiceReceipt } from './types';

export function fileApplication(body: InvoiceBody): Promise<InvoiceReceipt> {
  return sendOnce(
    () => salesApi.applyInvoice(body),
    async () => {
      const invoice = (await salesApi.paymentInvoicePayments(body.paymentId)).payments[0]?.invoice;
      const isMade =
        isOpenInvoice(invoice) && invoice?.title === body.title && invoice.amount === body.amount;
      return isMade && { reviewerName: '', titleNeedsReview: false };
    },
  );
}

export const sendConfirmation = (id: number, body: InvoiceConfirmation) =>
  sendOnce(
    () => financeReportsApi.confirmInvoice(id, body),
    async () => isIssuedInvoice(await financeReportsApi.invoice(id)),
  );

export const sendRejection = (id: number, reason: string) =>
  sendOnce(
    () => financeReportsApi.rejectInvoice(id, reason),
    async () => isRejectedInvoice(await financeReportsApi.invoice(id)),
  );
