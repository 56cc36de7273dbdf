/*
 * Reads refunds through parseRefund and posts the decisions on them. The list and the single
 * record share one parser, so both give the same shape. The decision calls pass on the same seenOn
 * result, but only the store review and the rejection are marked repeatable as well.
 */
import { workHttp } from '@/lib/http/workClient';
import type { DateBasis, PageQuery, RangeQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';

import { parseRefund, type RefundApproval } from './refund';

export interface RefundQuery extends RangeQuery, PageQuery {
  dateBasis?: DateBasis;
  advisorId?: number;
  refundType?: string;
  paymentTypeId?: number;
  refundChannel?: string;
  status?: number;
  statusGroup?: 'processing' | 'success';
  outcome?: 'rejected' | 'channel_failed';
}

const REFUNDS = '/api/finance/refunds';

const seenInList = () => seenOn('refunds', 'store-refunds');

export const refunds = (query: RefundQuery) => workHttp.getList(REFUNDS, parseRefund, query);

export const refundInfo = (id: number) => workHttp.getOne(`${REFUNDS}/${id}/info`, parseRefund);

/**
 * The store's yes and no both go through this endpoint, told apart by approve. decideRefund
 * therefore sends a store refusal here, not through rejectRefund.
 */
export const storeReviewRefund = (id: number, approve: boolean, remark?: string) =>
  workHttp.post(`${REFUNDS}/${id}/store-review`, { approve, remark }, { repeatable: true, ...seenInList() });

/** Must not be repeated unasked. The same request retries a failed payout, so a second one could pay twice. */
export const approveRefund = (id: number, body: RefundApproval) =>
  workHttp.post(`${REFUNDS}/${id}/approve`, body, seenInList());

export const rejectRefund = (id: number, auditRemark: string) =>
  workHttp.post(`${REFUNDS}/${id}/reject`, { auditRemark }, { repeatable: true, ...seenInList() });
