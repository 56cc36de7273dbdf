/*
 * Tells the staff of an order's store that a refund waits for review or that its payout failed.
 * The refund's stage picks both the wording and the readers: managers at 'store', finance at any
 * other.
 */
import type { Order, Refund } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { activeAt } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';

export function tellReviewers(order: Order, refund: Refund): void {
  const { title, memberId, businessId, storeId, line } = order;
  const { amount, appliedBy } = refund;
  // No business has a say in money that is not its own.
  if (line === null) return;
  const buyer = fileOf(memberId ?? 0, businessId)?.name ?? '散客';
  const what = `${buyer}的「${title}」`;
  // A refund of 0, as when only a card gets something back, is described without a sum.
  const sum = amount > 0 ? ` ${yuanWithUnit(amount)}` : '';
  const hasFailed = refund.stage === 'failed';
  const news = hasFailed
    ? {
        title: '退款打款失败',
        content: `${what}退款${sum}没有打款成功：${refund.failure}。请在「拒绝/失败」里重试。`,
      }
    : { title: '退款申请待审核', content: `${what}申请退款${sum}，请核对后处理。` };
  // First the store, then finance.
  for (const staff of activeAt(storeId, refund.stage === 'store' ? 'manager' : 'finance')) {
    // Whoever applied is not told of their own application, but does hear of a failed payout.
    if (hasFailed || staff.id !== appliedBy) notifyStaff(staff, { ...news, path: '/finance?tab=refund' });
  }
}
