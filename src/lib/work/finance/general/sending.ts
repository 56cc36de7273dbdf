/*
 * Creates and cancels general receipts, giving the shared sending helpers each request together
 * with a way to recognise its effect in the receipt list. Cancelling reads the receipt again by
 * its number and judges it by the same rule that offers the cancel button.
 */
import { sendNew, sendOnce } from '@/lib/http/sendOnce';
import { daysQuery } from '@/lib/work/core/queries';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { todayRange } from '@/lib/work/kit/ranges';

import { cancelKindOf, isRefundUnderWay } from './rules';
import type { GeneralReceipt, GeneralReceiptBody } from './types';

/** No route answers one receipt: it is looked for by its number. */
export async function findReceipt(id: number, receiptNo: string): Promise<GeneralReceipt> {
  // The keyword search may answer with other receipts too, so the id decides.
  const receipt = (await financeReportsApi.generalReceipts({ keyword: receiptNo })).find(
    (each) => each.id === id,
  );
  if (!receipt) throw new Error('收款单不存在，或不在当前门店');
  return receipt;
}

/**
 * The lookup covers today's receipts of the same type. A parsed receipt without a member holds
 * null while the body leaves the field out, hence the null in the comparison.
 */
export const sendNewReceipt = (body: GeneralReceiptBody): Promise<GeneralReceipt> =>
  sendNew(
    () =>
      financeReportsApi.generalReceipts({ ...daysQuery(todayRange()), generalTypeId: body.generalTypeId }),
    () => financeReportsApi.createGeneralReceipt(body),
    (added) =>
      added.find(({ amount, memberId }) => amount === body.amount && memberId === (body.memberId ?? null)),
  );

/** Revokes a receipt; for one that was paid, the backend files a refund instead. */
export function cancelReceipt({ id, receiptNo }: GeneralReceipt, reason?: string) {
  const sent = () =>
    financeReportsApi.cancelGeneralReceipt(id, reason).then(({ action }) => ({
      refundRequested: action === 'refund_requested' || action === 'refund_pending',
    }));
  // False means that the receipt can still be cancelled, so the request has left no trace.
  // Otherwise the answer has the shape of the request's own: paid with refund status 4 gives
  // refundRequested true, cancelled without a refund gives false.
  return sendOnce(sent, async () => {
    const now = await findReceipt(id, receiptNo);
    return cancelKindOf(now) === null && { refundRequested: isRefundUnderWay(now) };
  });
}
