// The approval chain that the organisation suggests for a new hiring request or case.

import { HOUR, momentOf, today } from '../../core/clock.ts';
import { isActive, staffMembers, type Role, type Staff } from '../../core/staff.ts';
import type { PlannedStep } from '../approvals/chain.ts';
import { stepWire } from '../approvals/chainWire.ts';

export type Node = [title: string, holder: Staff | undefined];

/** HR's deadlines fall at the end of a working day. */
export const closeOf = (day: string) => momentOf(day) + 18 * HOUR;

export const colleagueOf = ({ businessId }: Staff, test: (staff: Staff) => unknown) =>
  staffMembers.find((staff) => staff.businessId === businessId && isActive(staff) && test(staff));

export const leadOf = (applicant: Staff, role: Role) =>
  colleagueOf(applicant, (staff) => staff.role === role && staff.isLead);

export const ownerOf = (applicant: Staff) => colleagueOf(applicant, ({ role }) => role === 'owner');

type FlowPlan = ReturnType<typeof planFlow>;

/** Each step gets a day more than the one before it. Someone who holds two signs the later. */
export function planFlow(nodes: Node[], applicant: Staff, concerned?: Staff) {
  const steps: PlannedStep[] = [];
  const skipped: { title: string; reason: string }[] = [];
  nodes.forEach(([title, holder], index) => {
    const skip = (reason: string) => skipped.push({ title, reason });
    if (!holder) skip('未设置负责人');
    else if (holder === applicant) skip('审批人是申请人本人');
    else if (holder === concerned) skip('审批人是当事人本人');
    else if (nodes.slice(index + 1).some(([, later]) => later === holder)) skip('与后续节点为同一人');
    else steps.push({ title, assigneeId: holder.id, dueAt: closeOf(today(steps.length + 1)) });
  });
  return { steps, skipped };
}

export const planWire = ({ steps, skipped }: FlowPlan) => ({
  source: 'default',
  steps: steps.map(stepWire),
  skipped,
});

export const namedWire = ({ id, name }: Staff) => ({ id, name });

/** What only the owner may grant needs the owner as its applicant or as its last approver. */
export const endsWithOwner = (applicant: Staff, steps: readonly PlannedStep[]) =>
  [applicant, staffMembers.get(steps.at(-1)?.assigneeId ?? 0)].some((staff) => staff?.role === 'owner');
