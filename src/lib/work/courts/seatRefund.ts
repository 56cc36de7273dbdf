import * as businessApi from '@/lib/work/facades/businessApi';
import { formatCents } from '@/lib/work/kit/money';

/** Asks for a full refund of a place in a lesson or play. Answers the message to show. */
export async function refundSeat(paymentId: number, reason: string): Promise<string> {
  const { failed, autoApproved, amount } = await businessApi.requestRefund(paymentId, { reason });
  if (failed) throw new Error('退款没有成功，请在「工作审批 → 退款」查看原因后重试。');
  if (!autoApproved) return '退款申请已提交，请在「工作审批 → 退款」查看处理结果。';
  return amount > 0 ? `已退款，${formatCents(amount)} 已原路退回，报名已取消。` : '报名已取消。';
}
