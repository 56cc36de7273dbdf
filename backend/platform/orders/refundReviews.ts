import type { Order, Refund } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { activeAt, type Staff } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';

/** First the store, then finance; the owner where a business has nobody for it. */
function reviewersOf({ storeId }: Order, { stage }: Refund): Staff[] {
  const reviewers = activeAt(storeId, stage === 'store' ? 'manager' : 'finance');
  return reviewers.length > 0 ? reviewers : activeAt(storeId, 'owner');
}

export function tellReviewers(order: Order, refund: Refund): void {
  const { title, memberId, businessId, line } = order;
  const { amount, appliedBy } = refund;
  // No business has a say in money that is not its own.
  if (line === null) return;
  const buyer = fileOf(memberId ?? 0, businessId)?.name ?? '散客';
  const sum = amount > 0 ? ` ${yuanWithUnit(amount)}` : '';
  for (const staff of reviewersOf(order, refund).filter(({ id }) => id !== appliedBy)) {
    notifyStaff(staff, {
      title: '退款申请待审核',
      content: `${buyer}的「${title}」申请退款${sum}，请核对后处理。`,
      path: '/finance?tab=refund',
    });
  }
}
