import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import type { PageQuery, StoreQuery } from '@/lib/work/core/queries';

import { parseReceipt } from './types';

interface ReceiptQuery extends StoreQuery, PageQuery {
  keyword?: string;
  unpaid?: boolean;
  /** How many receipts there are to choose from. */
  count?: number;
}

export const receiptsChanged = createSignal();

export const getReceipts = (query: ReceiptQuery) =>
  workHttp.getList('/api/gallery/receipts', parseReceipt, query);

export const getReceipt = (id: number) => workHttp.getOne(`/api/gallery/receipts/${id}`, parseReceipt);

// Also after a failure: the reply may have been lost on its way back.
export const collectReceipt = (id: number) =>
  workHttp.post(`/api/gallery/receipts/${id}/collect`).finally(receiptsChanged.announce);
