// Handoffs of the seeded months. They sum those months' settled payslips, and so are made after them.

import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { backdated, HOUR, momentOf, thisMonth } from '../../../core/clock.ts';
import { staffMembers, staffOf } from '../../../core/staff.ts';
import { withoutStaffNotices } from '../../../core/staffNotices.ts';
import { approversAt } from '../../approvals/signers.ts';
import { earlierToday } from '../../finance/seed.ts';
import { HANDOFF } from './cast.ts';
import { reviewHandoff, submitHandoff } from './handling.ts';
import type { Handoff } from './records.ts';

function submit(storeId: number, period: string, id?: number): Handoff {
  // A store without a manager among its approvers falls back to the owner, whom `checkReceivers`
  // accepts as regional receiver as well.
  const manager = approversAt(BUSINESS.chenguang, storeId).find(({ role }) => role === 'manager');
  const receivers = {
    regionalId: (manager ?? staffOf(PEOPLE.owner)).id,
    financeId: staffOf(PEOPLE.finance).id,
  };
  const submission = { id, storeId, period, ...receivers };
  return submitHandoff(staffOf(PEOPLE.hr), submission, '按已结算的工资汇总，含单位缴纳部分');
}

const confirm = (handoff: Handoff) =>
  reviewHandoff(handoff, staffMembers.need(handoff.regionalId), true, '与门店排班核对一致');

function seedReceived(storeId: number, ago: number): void {
  const period = thisMonth(-ago);
  // The handoff is dated the 12th of the month after its period: with `ago` 3, the costs of
  // `thisMonth(-3)` go out in `thisMonth(-2)`. The store id shifts the time a little, so stores do
  // not submit at the same moment.
  const morning = momentOf(`${thisMonth(1 - ago)}-12`, 10 * 60 + storeId * 4);
  const handoff = backdated(morning, () => submit(storeId, period));
  backdated(morning + 5.3 * HOUR, () => confirm(handoff));
  // Has to follow the regional confirmation, since `reviewHandoff` accepts finance only once the
  // status is `finance`.
  backdated(morning + 23.6 * HOUR, () =>
    reviewHandoff(handoff, staffOf(PEOPLE.finance), true, '与代发流水一致'),
  );
}

export function pastHandoffs(): void {
  withoutStaffNotices(() => {
    for (const storeId of [STORE.xuhui, STORE.wangjing, STORE.haidian, STORE.chaoyang]) {
      for (const ago of [3, 2]) seedReceived(storeId, ago);
    }
    // Confirmed by the region further down, so it ends up waiting for finance, while the next one
    // stays at its regional step.
    const confirmed = earlierToday(150, () => submit(STORE.wangjing, thisMonth(-1), HANDOFF.atFinance));
    earlierToday(140, () => submit(STORE.chaoyang, thisMonth(-1), HANDOFF.atRegion));
    earlierToday(35, () => confirm(confirmed));
  });
}
