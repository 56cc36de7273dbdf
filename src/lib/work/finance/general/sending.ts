import { sendOnce } from '@/lib/http/sendOnce';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';

import { cancelKindOf, isRefundUnderWay } from './rules';
import type { GeneralReceipt } from './types';

/** No route answers one receipt: it is looked for by its number. */
export async function findReceipt(id: number, receiptNo: string): Promise<GeneralReceipt> {
  const receipt = (await financeReportsApi.generalReceipts({ keyword: receiptNo })).find(
    (each) => each.id === id,
  );
  if (!receipt) throw new Error('收款单不存在，或不在当前门店');
  return receipt;
}

/** Revokes a receipt; for one that was paid, the backend files a refund instead. */
export function cancelReceipt({ id, receiptNo }: GeneralReceipt, reason?: string) {
  const sent = () =>
    financeReportsApi.cancelGeneralReceipt(id, reason).then(({ action }) => ({
      refundRequested: action === 'refund_requested' || action === 'refund_pending',
    }));
  return sendOnce(sent, async () => {
    const now = await findReceipt(id, receiptNo);
    return cancelKindOf(now) === null && { refundRequested: isRefundUnderWay(now) };
  });
}
