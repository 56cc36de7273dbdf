// The approval flow that a business would configure in the web console. Here it follows from the staff's roles.

import { DAY, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, storeIdsOf, type Role, type Staff } from '../../core/staff.ts';
import type { PlannedStep } from '../approvals/chain.ts';
import type { Booking, Kind } from './records.ts';

export interface Flow {
  /** A step that nobody holds has no approver. */
  steps: { title: string; approver?: Staff }[];
  copies: Staff[];
}

export const usualStoreId = (staff: Staff): number | null =>
  staff.defaultStoreId ?? storeIdsOf(staff)[0] ?? null;

/** The store of the first cost centre that has one, else the applicant's own. */
export const ownerStoreId = (applicant: Staff, { costCenters }: Booking) =>
  costCenters.find(({ stadiumId }) => stadiumId)?.stadiumId ?? usualStoreId(applicant);

export function flowOf(applicant: Staff, kind: Kind, booking: Booking): Flow {
  const holders = (role: Role) =>
    staffMembers
      .where((staff) => staff.businessId === applicant.businessId && staff.role === role)
      .toSorted((a, b) => Number(isActive(b)) - Number(isActive(a)) || Number(b.isLead) - Number(a.isLead));
  const last = { title: '总经理审批', approver: holders('owner')[0] };
  const [financeLead, ...clerks] = holders('finance');
  // In a business without a back office the owner decides alone.
  if (!financeLead) return { steps: [last], copies: [] };

  const storeId = ownerStoreId(applicant, booking) ?? 0;
  const manager = holders('manager').find((staff) => storeIdsOf(staff).includes(storeId));
  const atStore = booking.group === '其他' ? [{ title: '店长审批', approver: manager }] : [];
  return kind === 'seal'
    ? { steps: [...atStore, { title: '行政审核', approver: holders('hr')[0] }, last], copies: [] }
    : {
        steps: [...atStore, { title: '财务审核', approver: financeLead }, last],
        copies: clerks.filter((clerk) => clerk !== applicant && isActive(clerk)),
      };
}

export const presetSteps = ({ steps }: Flow): PlannedStep[] =>
  steps.map(({ title, approver }) => {
    if (!approver || !isActive(approver)) refuse(`「${title}」没有可用的审批人，请联系财务更新审批流设置`);
    return { title, assigneeId: approver.id, dueAt: now() + 7 * DAY, via: 'preset' };
  });
