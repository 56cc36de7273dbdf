// Changing who signs a chain that is under way.

import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, storeIdsOf, type Role, type Staff } from '../../core/staff.ts';
import {
  checkInReview,
  isOpen,
  matterOf,
  needStepOf,
  passTurn,
  waitingSteps,
  type Chain,
  type Step,
} from './chain.ts';
import { addEvent, type SignMode } from './events.ts';

const APPROVING_ROLES: readonly Role[] = ['owner', 'manager', 'finance', 'hr'];

/** Those who lead or manage at a store; without one, anywhere in the business. */
export const approversAt = (businessId: number, storeId: number | null): Staff[] =>
  staffMembers.where(
    (staff) =>
      staff.businessId === businessId &&
      isActive(staff) &&
      (staff.isLead || APPROVING_ROLES.includes(staff.role)) &&
      (storeId === null || storeIdsOf(staff).includes(storeId)),
  );

/** Who may still join a chain: not its applicant, the person concerned, or anyone who holds a step. */
export function outsidersOf(chain: Chain): Staff[] {
  const { candidates, storeId } = matterOf(chain);
  const taken = [chain.applicantId, chain.concernsId, ...chain.steps.map((step) => step.assigneeId)];
  return (candidates?.() ?? approversAt(chain.businessId, storeId)).filter(({ id }) => !taken.includes(id));
}

function checkOutsiders(chain: Chain, ids: number[]): void {
  const offered = outsidersOf(chain).map(({ id }) => id);
  if (!ids.every((id) => offered.includes(id))) {
    refuse('不能选择此人：申请人、当事人和审批链上已有的人不能再选');
  }
}

interface Handover {
  toId: number;
  note: string;
  dueAt?: number;
}

function moveStep(chain: Chain, step: Step, by: Staff, { toId, note, dueAt = step.dueAt }: Handover): void {
  passTurn(chain, () => {
    addEvent(chain.events, by.id, 'transfer', note, { stepTitle: step.title, targetIds: [toId] });
    step.dueAt = dueAt;
    if (toId === step.assigneeId) return;
    step.formerAssignees = [...(step.formerAssignees ?? []), step.assigneeId];
    step.assigneeId = toId;
    step.via = 'transfer';
  });
}

/** Gives one's own step to somebody else. */
export function handOver(chain: Chain, by: Staff, handover: Handover): void {
  const step = needStepOf(chain, by);
  checkOutsiders(chain, [handover.toId]);
  moveStep(chain, step, by, handover);
}

/**
 * Gives the current step to somebody else without asking its holder, or only extends it. The caller checks the right.
 */
export function reassign(chain: Chain, by: Staff, handover: Handover): void {
  checkInReview(chain);
  const step = waitingSteps(chain)[0] ?? refuse('没有待审批的节点');
  if (handover.toId !== step.assigneeId) checkOutsiders(chain, [handover.toId]);
  moveStep(chain, step, by, handover);
}

/** Gives away what somebody whose account is closed had yet to decide. */
export function passOn(chain: Chain, leaver: Staff, heirOf: (step: Step) => Staff | undefined): void {
  if (!isOpen(chain)) return;
  for (const step of chain.steps) {
    const heir = !step.decision && step.assigneeId === leaver.id && heirOf(step);
    if (heir) moveStep(chain, step, leaver, { toId: heir.id, note: '账号已停用，自动转交' });
  }
}

interface Addition {
  ids: number[];
  position: 'before' | 'after';
  /** How several of them sign. */
  mode?: SignMode;
  title?: string;
  note: string;
  dueAt?: number;
}

export function addSigners(chain: Chain, by: Staff, addition: Addition): void {
  const step = needStepOf(chain, by);
  const { position, note, title = '加签', dueAt = step.dueAt } = addition;
  const ids = [...new Set(addition.ids)];
  if (ids.length === 0) refuse('请选择要加签的人');
  checkOutsiders(chain, ids);

  const mode = ids.length > 1 ? (addition.mode ?? 'seq') : undefined;
  const group = mode && `added-${chain.events.length}`;
  const added = ids.map((assigneeId): Step => {
    return { title, assigneeId, dueAt, via: 'added', addedBy: by.id, group, mode };
  });
  // A group that signs side by side stays together.
  const beside = waitingSteps(chain).map((one) => chain.steps.indexOf(one));
  const place = position === 'before' ? Math.min(...beside) : Math.max(...beside) + 1;
  passTurn(chain, () => {
    chain.steps.splice(place, 0, ...added);
    addEvent(chain.events, by.id, 'add-sign', note, {
      stepTitle: step.title,
      targetIds: ids,
      position,
      mode,
    });
  });
}
