// The decisions on a refund, the same from its detail and from the list of approvals.
import { serverDate } from '@/lib/http/serverClock';
import { forThisPlace } from '@/lib/http/workSender';
import * as storeApi from '@/lib/work/facades/storeApi';
import { isYmd, ymd } from '@/lib/work/kit/dates';

import { REFUND, refundStateKey } from './labels';
import type { FinanceRefund, RefundApproval } from './refund';

export type RefundAction = 'store-approve' | 'store-refuse' | 'approve' | 'refuse';

export const OFFLINE_REFUND_CHANNELS = ['微信', '支付宝', '现金', '银行转账', '其他'];

export interface PayoutDraft {
  /** Recorded as paid back by hand, instead of sent back the way it came. */
  offline: boolean;
  channel: string;
  date: string;
}

/** How money is proposed to be paid back by hand: as it was taken. */
const OFFLINE_CHANNEL_OF: Partial<Record<string, string>> = {
  alipay: '支付宝',
  cash: '现金',
  bank: '银行转账',
  pos: '其他',
  meituan: '其他',
  douyin: '其他',
};

export const newPayoutDraft = ({ paymentProvider }: Pick<FinanceRefund, 'paymentProvider'>): PayoutDraft => ({
  offline: false,
  channel: OFFLINE_CHANNEL_OF[paymentProvider] ?? '微信',
  date: ymd(serverDate()),
});

export const approves = (action: RefundAction) => action === 'approve' || action === 'store-approve';

export const reviewOf = (action: RefundAction) =>
  approves(action)
    ? { decision: 'approve' as const, defaultRemark: '审批通过' }
    : { decision: 'refuse' as const, defaultRemark: '' };

export function payoutOf({ requestedPayout, refundPath }: FinanceRefund): 'none' | 'bank' | 'to-choose' {
  if (requestedPayout?.route === 'none') return 'none';
  return refundPath === 'bank' ? 'bank' : 'to-choose';
}

/** Throws words for the user. */
export function approvalBody(refund: FinanceRefund, draft: PayoutDraft, auditRemark: string): RefundApproval {
  if (refund.refundPath === 'bank') throw new Error('对公 / 现金转账退款需上传打款凭证，请在网页后台完成');
  if (payoutOf(refund) === 'none') return { method: 2, auditRemark };
  if (!draft.offline) return { method: 1, auditRemark };
  if (!isYmd(draft.date)) throw new Error('请按 2026-01-31 这样的格式填写退款日期');
  return { method: 2, refundChannel: draft.channel, refundDate: draft.date, auditRemark };
}

const isRefused = (refund: FinanceRefund) => refundStateKey(refund) === 'disagree';

/** To approve, `refund` must be the whole record: a list's row does not say how it is to be paid out. */
export async function decideRefund(
  refund: FinanceRefund,
  action: RefundAction,
  draft: PayoutDraft,
  remark: string,
) {
  const { id } = refund;
  const body = action === 'approve' && approvalBody(refund, draft, remark);
  const isFirstTry = body && refund.status === REFUND.awaitingReview;
  // The same request retries a refused refund, so it would overrule a colleague who has refused meanwhile.
  if (isFirstTry && isRefused(await forThisPlace(storeApi.refundInfo(id)))) {
    throw new Error('该退款已被拒绝，请刷新后查看');
  }
  if (body) await storeApi.approveRefund(id, body);
  else if (action === 'refuse') await storeApi.rejectRefund(id, remark);
  else await storeApi.storeReviewRefund(id, approves(action), remark);
}
