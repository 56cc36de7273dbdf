/*
 * Takes a store's labour cost of one month from its submitter through a regional confirmation to
 * finance. `submitHandoff` stores the figures and starts at `regional`; `reviewHandoff` moves on
 * to `finance` and then `received`, or ends in `rejected`; `withdrawHandoff` ends one that still
 * waits. The status is changed before `record` is called, because `record` writes the current
 * status into the history.
 */
import { refuse } from '../../../core/refusal.ts';
import { staffMembers, type Role, type Staff } from '../../../core/staff.ts';
import { notifyStaff } from '../../../core/staffNotices.ts';
import { stores } from '../../../core/stores.ts';
import { addEvent } from '../../approvals/events.ts';
import { approversAt } from '../../approvals/signers.ts';
import { handoffs, handoffsOf, isStale, isWaiting, laborSummary } from './records.ts';
import type { Handoff, Submission } from './records.ts';

/**
 * Gives the finance receiver for ended handoffs too, so callers first make sure that it is still
 * waiting.
 */
const receiverOf = ({ status, regionalId, financeId }: Handoff) =>
  status === 'regional' ? regionalId : financeId;

/** Writes the deed into the history, and tells the one whom it concerns next. */
function record(handoff: Handoff, by: Staff, deed: string, note: string, tellId: number): void {
  const line = `${by.name} ${deed}：${note}`;
  addEvent(handoff.events, by.id, handoff.status, line);
  notifyStaff(staffMembers.need(tellId), {
    title: `人力成本交接：${stores.need(handoff.storeId).name} ${handoff.period}`,
    content: line,
    path: `/salary-records?period=${handoff.period}`,
    resourceType: 'salary_cost_handoff',
    resourceId: handoff.id,
  });
}

function checkReceivers(by: Staff, { storeId, regionalId, financeId }: Submission): void {
  const approvers = approversAt(by.businessId, storeId);
  // An owner may fill either place, but the check below keeps one person from filling both.
  const holds = (id: number, role: Role) =>
    approvers.some((staff) => staff.id === id && (staff.role === role || staff.role === 'owner'));
  if (regionalId === financeId) refuse('区域与财务接收人必须不同');
  if (regionalId === by.id || financeId === by.id) refuse('不能由提交人本人确认或接收');
  if (!holds(regionalId, 'manager')) refuse('区域确认人须是该门店的店长或管理员');
  if (!holds(financeId, 'finance')) refuse('财务接收人须是该门店的财务或管理员');
}

export function submitHandoff(by: Staff, submission: Submission & { id?: number }, note: string): Handoff {
  const { storeId, period } = submission;
  checkReceivers(by, submission);
  const summary = laborSummary(storeId, period);
  if (summary.length === 0) refuse('该门店这个月还没有已结算的人力成本');
  // A waiting handoff blocks a new one, and so does a received one whose figures still hold.
  // Rejected, withdrawn and received but stale ones do not.
  const earlier = handoffsOf(period).filter((handoff) => handoff.storeId === storeId);
  if (earlier.some(isWaiting)) refuse('该门店这个月已有交接在办理，请等待办结或先撤回', 409);
  if (earlier.some((handoff) => handoff.status === 'received' && !isStale(handoff))) {
    refuse('财务已接收当前版本，成本没有变化，无需再次交接', 409);
  }
  const handoff = handoffs.add({ ...submission, summary, status: 'regional', createdBy: by.id, events: [] });
  record(handoff, by, '提交', note, handoff.regionalId);
  return handoff;
}

function checkWaiting(handoff: Handoff): void {
  if (!isWaiting(handoff)) refuse('该交接已办结，请刷新后查看', 409);
}

export function reviewHandoff(handoff: Handoff, by: Staff, approved: boolean, note: string): void {
  checkWaiting(handoff);
  // Compares the person, not the role: an owner who was not named as receiver is refused too.
  if (receiverOf(handoff) !== by.id) refuse('当前环节不由你办理，请刷新后查看', 403);
  // Stands before the choice, so a stale handoff can be neither approved nor rejected. Withdrawal
  // is its way out.
  if (isStale(handoff)) refuse('原成本已变化，请由人事撤回后重新交接', 409);
  if (!approved) {
    handoff.status = 'rejected';
    record(handoff, by, '退回人事', note, handoff.createdBy);
  } else if (handoff.status === 'regional') {
    handoff.status = 'finance';
    record(handoff, by, '区域确认', note, handoff.financeId);
  } else {
    handoff.status = 'received';
    record(handoff, by, '财务接收', note, handoff.createdBy);
  }
}

export function withdrawHandoff(handoff: Handoff, by: Staff, note: string): void {
  if (by.id !== handoff.createdBy && by.role !== 'owner') refuse('只有提交人或管理员可以撤回', 403);
  checkWaiting(handoff);
  // Must be read before the status changes. After `withdrawn`, `receiverOf` would name finance
  // even if the region was still holding it.
  const receiverId = receiverOf(handoff);
  handoff.status = 'withdrawn';
  record(handoff, by, '撤回', note, receiverId);
}
