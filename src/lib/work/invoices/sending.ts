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
      const filed = (await salesApi.paymentInvoicePayments(body.paymentId)).payments[0]?.invoice;
      if (!filed || !isOpenInvoice(filed)) return false;
      return filed.title === body.title && filed.amount === body.amount && receiptOf(filed.id);
    },
  );
}

/** What the lost reply would have said. Some who may apply for an invoice may not open it: they read less. */
async function receiptOf(id: number): Promise<InvoiceReceipt> {
  const request = await financeReportsApi.invoice(id).catch(() => null);
  return {
    reviewerName: request?.reviewerName ?? '',
    titleNeedsReview: !!request?.titleCheck.mismatch,
  };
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
