// From the first calculation to the staff member's last confirmation.

import { DAY, now, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import { calculate } from './calculation.ts';
import { policyOf } from './confirming.ts';
import { tellHr, tellOwner } from './notices.ts';
import {
  awaitsOwner,
  HANDOFF,
  isConfirmed,
  isDisputed,
  isOverdue,
  isOwnersTurn,
  isWithFinance,
  netOf,
  ownerOf,
  payslips,
  STATUS,
  type Amounts,
  type Payslip,
} from './payslips.ts';

/**
 * Applies on each push, unless a set deadline still lies ahead; see `passAudit`.
 */
const TIME_TO_CONFIRM = 3 * DAY;

/**
 * Logs the step and writes its fields together. `updatedAt` comes after the spread, so `changes`
 * cannot override it. A null `actorId` marks a step that nobody took by hand, as in
 * `passForLeaver`.
 */
function change(payslip: Payslip, action: string, actorId: number | null, changes: Partial<Payslip> = {}) {
  payslip.log.push({ at: now(), action, actorId });
  payslips.update(payslip, { ...changes, updatedAt: now() });
}

/**
 * The first of the person's stores bears the cost later; with no store it stays null and `settle`
 * books nothing.
 */
export function openPayslip(
  staff: Staff,
  period: string,
  { id, ...given }: Partial<Pick<Payslip, 'id' | 'assessment' | 'adjustments'>> = {},
): Payslip {
  // Stored and calculated from alike, so the amounts agree with the assessment and adjustments
  // kept on the payslip.
  const month = { period, assessment: given.assessment ?? null, adjustments: given.adjustments ?? [] };
  return payslips.add({
    id,
    businessId: staff.businessId,
    staffId: staff.id,
    storeId: staff.storeIds?.[0] ?? null,
    ...month,
    ...calculate(staff, month),
    status: STATUS.draft,
    handoff: HANDOFF.none,
    objection: null,
    remark: '',
    pushedAt: null,
    deadline: null,
    deadlineIsSet: false,
    remindedOn: '',
    seen: false,
    updatedAt: now(),
    log: [{ at: now(), action: 'create', actorId: null }],
    handoffHistory: [],
  });
}

/**
 * Replaces figures edited by hand, and their remark, with freshly calculated ones. The assessment
 * and adjustments survive, being the input.
 */
export function recalculate(payslip: Payslip, by: Staff): void {
  if (payslip.status !== STATUS.draft) refuse('只有待税前审核的工资可以重新计算');
  change(payslip, 'calculate', by.id, { ...calculate(ownerOf(payslip), payslip), remark: '' });
}

/**
 * Each edit returns the payslip to draft, so both audits and both confirmations are due again. A
 * net of exactly zero is still accepted.
 */
export function editAmounts(payslip: Payslip, by: Staff, edits: Partial<Amounts>, remark: string): void {
  if (isConfirmed(payslip)) refuse('员工已确认的工资不能调整，请先退回重新核算');
  const amounts = { ...payslip.amounts, ...edits };
  if (netOf(amounts) < 0) refuse('扣缴合计不能超过应发工资');
  change(payslip, 'manual_update', by.id, { amounts, remark, status: STATUS.draft });
}

/**
 * Even a confirmed payslip can go back while finance does not hold it. An objection stays as it
 * is, so an open one still has to be answered before `passAudit` lets the payslip through.
 */
export function sendBack(payslip: Payslip, by: Staff): void {
  if (payslip.status === STATUS.draft) refuse('该工资已在重新核算');
  if (payslip.status === STATUS.settled) refuse('已结算的工资不能退回');
  if (isWithFinance(payslip)) refuse('工资已交财务，请先由财务退回');
  change(payslip, 'reconfirm', by.id, { status: STATUS.draft });
}

export function requireUndisputed(payslip: Payslip): void {
  if (isDisputed(payslip)) refuse('员工的异议尚未处理');
}

/**
 * Used twice per payslip: draft goes to the owner as `preTax`, their confirmation brings it back
 * as `withHr`, and the second pass sends it out as `afterTax`. Other statuses are refused.
 */
export function passAudit(payslip: Payslip, by: Staff): void {
  const { status, deadline } = payslip;
  // A deadline that was set survives the push only while it has not passed. Otherwise the flag
  // drops and the usual three days start now.
  const deadlineIsSet = payslip.deadlineIsSet && !isOverdue(payslip);
  if (status !== STATUS.draft && status !== STATUS.withHr) refuse('该工资当前无需人事审核');
  requireUndisputed(payslip);
  // With `seen` reset, the owner must open the new figures before confirming them. An empty
  // `remindedOn` allows a reminder again, even on a day that already had one.
  change(payslip, 'confirm_company', by.id, {
    status: status === STATUS.draft ? STATUS.preTax : STATUS.afterTax,
    pushedAt: now(),
    deadline: deadlineIsSet ? deadline : now() + TIME_TO_CONFIRM,
    deadlineIsSet,
    remindedOn: '',
    seen: false,
  });
  tellOwner(payslip, '工资待确认', '请查看明细并确认，发现问题可提交异议。');
  // Has to follow the change of status, because it acts only on a payslip that awaits its owner.
  passForLeaver(payslip);
}

const statusOnceConfirmed = ({ status }: Payslip) =>
  status === STATUS.preTax ? STATUS.withHr : STATUS.confirmed;

/** Staff who have left can no longer confirm their last pay, but still have to get it. */
export function passForLeaver(payslip: Payslip): void {
  if (!awaitsOwner(payslip) || ownerOf(payslip).state !== 'left') return;
  change(payslip, 'confirm_company', null, { status: statusOnceConfirmed(payslip) });
}

/** Reminds them at most once a day. Answers whether it did. */
export function remind(payslip: Payslip): boolean {
  if (payslip.remindedOn === today()) return false;
  // Written straight to the payslip, so a reminder leaves neither a log entry nor a new
  // `updatedAt`.
  payslip.remindedOn = today();
  tellOwner(payslip, '工资确认提醒', '你的工资条还没有确认，请尽快查看并处理。');
  return true;
}

const WAITING_FOR_HR = '你的异议正在等待人事处理';

export function confirmPayslip(payslip: Payslip): void {
  if (isDisputed(payslip)) refuse(WAITING_FOR_HR);
  if (!isOwnersTurn(payslip)) refuse('该工资条当前无需确认');
  // The request names no figures, so it can only mean those that were last served.
  if (!payslip.seen) refuse('工资条已更新，请刷新核对后再确认');
  change(payslip, 'confirm_self', payslip.staffId, { status: statusOnceConfirmed(payslip) });
}

/** Why its owner cannot object now; empty when they can. */
export function objectionBar(payslip: Payslip): string {
  // Comes first, so a second objection cannot replace one that is still waiting for its answer.
  if (isDisputed(payslip)) return WAITING_FOR_HR;
  if (payslip.status === STATUS.draft) return '工资正在重新核算，请等待人事推送';
  const closed = payslip.status === STATUS.settled && !policyOf(payslip.businessId).settledFeedback;
  return closed ? '工资已结算，如有疑问请联系人事' : '';
}

/**
 * Lateness alone bars nothing; it is only recorded on the objection.
 */
export const isLateToObject = (payslip: Payslip) => payslip.status === STATUS.settled || isOverdue(payslip);

export function objectToPayslip(payslip: Payslip, content: string): void {
  const bar = objectionBar(payslip);
  if (bar) refuse(bar);
  const objection = { content, at: now(), late: isLateToObject(payslip), reply: '' };
  payslips.update(payslip, { objection, updatedAt: now() });
  tellHr(payslip, '工资有异议', content);
}

/**
 * An empty `reply` is what marks an objection as open, so each can be answered once. Afterwards
 * the payslip may again await someone who has left, hence the last call.
 */
export function answerObjection(payslip: Payslip, by: Staff, reply: string): void {
  const { objection } = payslip;
  if (!objection || objection.reply) refuse('没有待处理的异议');
  change(payslip, 'feedback_reply', by.id, { objection: { ...objection, reply } });
  tellOwner(payslip, '工资异议已答复', reply);
  passForLeaver(payslip);
}
