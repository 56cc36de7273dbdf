import { useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';

import { applyInvoice, getInvoiceByPayment } from './api';
import {
  invoiceBody,
  standingInvoice,
  validateInvoice,
  type InvoiceDraft,
  type InvoiceTarget,
} from './rules';
import { INVOICE_STATUS } from './types';

async function standingStatus({ stadiumId, paymentId }: InvoiceTarget): Promise<number | null> {
  try {
    return standingInvoice(await getInvoiceByPayment(stadiumId, paymentId))?.status ?? null;
  } catch (error) {
    throw new Error(errorText(error, '开票状态查询失败，请重试'), { cause: error });
  }
}

/** Whether an invoice was requested already, and a function to request one. A merged request is never looked up. */
export function useInvoiceRequest(target: InvoiceTarget) {
  const single = !target.paymentIds;
  const query = useLoad(() => standingStatus(target), [target.stadiumId, target.paymentId], {
    enabled: single,
  });
  const [titleNeedsReview, setTitleNeedsReview] = useState(false);
  const action = useAction();

  function submit(draft: InvoiceDraft) {
    const fault = validateInvoice(draft);
    if (fault) return void showAlert(fault);
    void action.run({
      request: () => applyInvoice(invoiceBody(target, draft)),
      onDone(answer) {
        setTitleNeedsReview(answer.titleNeedsReview);
        query.setData(INVOICE_STATUS.requested);
      },
      // The payment may have been invoiced from elsewhere meanwhile.
      async onError(error) {
        const status = single ? await standingStatus(target).catch(() => null) : null;
        if (status === null) alertError('申请失败', error);
        else query.setData(status);
      },
      onUnconfirmed: query.refresh,
    });
  }

  return {
    /** The state of a request that stands in the way of another one; null while one may be sent. */
    status: query.data,
    querying: query.loading || query.refreshing,
    error: query.error,
    refresh: query.refresh,
    titleNeedsReview,
    submitting: action.busy,
    submit,
  };
}

export type InvoiceRequest = ReturnType<typeof useInvoiceRequest>;
