import { orders, type Refund } from '../../core/ledger.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { members } from '../../core/people.ts';
import { activeAt } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';

const REVIEWERS = { store: 'manager', finance: 'finance' } as const;

/** Tells those whom the refund waits for: first the store, then finance. */
export function tellReviewers({ stage, orderId, amount, appliedBy }: Refund): void {
  if (stage !== 'store' && stage !== 'finance') return;
  const { title, memberId, storeId } = orders.need(orderId);
  const buyer = members.get(memberId ?? 0)?.nickname ?? '散客';
  const sum = amount > 0 ? ` ${yuanWithUnit(amount)}` : '';
  for (const staff of activeAt(storeId, REVIEWERS[stage]).filter(({ id }) => id !== appliedBy)) {
    notifyStaff(staff, {
      title: '退款申请待审核',
      content: `${buyer}的「${title}」申请退款${sum}，请核对后处理。`,
      path: '/finance?tab=refund',
    });
  }
}
