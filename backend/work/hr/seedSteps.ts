// What the seeds of the HR records share.

import { backdated, HOUR, momentOf, today } from '../../core/clock.ts';
import { staffMembers } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import { decide, waitingSteps, type Chain } from '../approvals/chain.ts';

/** Does `work` at that hour some days ago. It leaves nothing in an inbox. */
export const on = <T>(daysAgo: number, hour: number, work: () => T) =>
  backdated(momentOf(today(-daysAgo)) + hour * HOUR, () => withoutStaffNotices(work));

export function decideStep(chain: Chain, note = '同意', approved = true): void {
  decide(chain, staffMembers.need(waitingSteps(chain)[0]?.assigneeId ?? 0), { approved, note });
}

export function approveAll(chain: Chain): void {
  while (chain.state === 'review') decideStep(chain);
}
