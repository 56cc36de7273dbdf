// From the staff member's last confirmation to the money in their account.

import { now } from '../../core/clock.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import { bookCosts } from '../finance/costs.ts';
import { requireUndisputed } from './audit.ts';
import { tellFinance, tellHr, tellOwner } from './notices.ts';
import {
  costOf,
  HANDOFF,
  isConfirmed,
  isWithFinance,
  netOf,
  STATUS,
  type HandoffEvent,
  type Part,
  type Payslip,
} from './payslips.ts';

/**
 * Failed attempts are left out, so any entry here means that money has gone out.
 */
export const paymentsOf = ({ handoffHistory }: Payslip) =>
  handoffHistory.filter(({ action }) => action === 'payout_success');

/**
 * The latest event that concerns the part decides. After a failed payout, a return and a new
 * submission, the last match is the return, so the part is pending again.
 */
function statusOfPart({ handoffHistory }: Payslip, part: Part) {
  // A failure from before the payslip was returned says nothing of this round.
  const last = handoffHistory.findLast((event) => event.part === part || event.action === 'return');
  return last?.action === 'payout_success' ? 'paid' : last?.action === 'payout_failed' ? 'failed' : 'pending';
}

/** The fixed pay less all that is withheld, and the rest. Null when it goes out in one sum. */
export function partsOf(payslip: Payslip) {
  const { amounts, template } = payslip;
  // Fixed pay of 800,000, commission of 300,000 and 150,000 withheld give 650,000 for `am` and
  // 300,000 for `pm`.
  const am = netOf({ ...amounts, commission: 0, bonus: 0, reward: 0 });
  const pm = netOf(amounts) - am;
  // Both parts must be above zero. If 150,000 is withheld from fixed pay of 100,000, `am` would be
  // -50,000, so the whole net goes out at once.
  if (!template.paidInParts || !isConfirmed(payslip) || am <= 0 || pm <= 0) return null;
  const partOf = (part: Part, amount: number) => ({ part, amount, status: statusOfPart(payslip, part) });
  return [partOf('am', am), partOf('pm', pm)];
}

function requireConfirmed({ status }: Payslip): void {
  if (status === STATUS.settled) refuse('该工资已结算');
  if (status !== STATUS.confirmed) refuse('员工尚未确认该工资');
}

/**
 * Adds to the history and never rewrites it, as part statuses and payments are derived from it.
 * The payslip's own status is untouched.
 */
function move(payslip: Payslip, handoff: Payslip['handoff'], event: Omit<HandoffEvent, 'at'>): void {
  payslip.handoff = handoff;
  payslip.handoffHistory.push({ ...event, at: now() });
}

export function submitToFinance(payslip: Payslip): void {
  requireConfirmed(payslip);
  if (isWithFinance(payslip)) refuse('该工资已提交财务');
  requireUndisputed(payslip);
  move(payslip, HANDOFF.submitted, { action: 'submit' });
  tellFinance(payslip, '工资待接收', '人事已提交，请核对后接收并安排发放。');
}

export function acceptInFinance(payslip: Payslip): void {
  requireConfirmed(payslip);
  if (payslip.handoff !== HANDOFF.submitted) refuse('该工资不在待接收状态');
  // Asked again at each step, because the owner can still object after HR has submitted.
  requireUndisputed(payslip);
  move(payslip, HANDOFF.accepted, { action: 'accept' });
}

/**
 * A single successful part blocks the return, so a payslip cannot go back between its two
 * payments. Failed payouts do not block it. The status stays confirmed.
 */
export function returnToHr(payslip: Payslip, reason: string): void {
  requireConfirmed(payslip);
  if (!isWithFinance(payslip)) refuse('该工资不在财务手中');
  if (paymentsOf(payslip).length > 0) refuse('已有款项发放，不能退回');
  move(payslip, HANDOFF.returned, { action: 'return', reason });
  tellHr(payslip, '工资被财务退回', reason);
}

/**
 * The request has to match the way the payslip is paid: no part for one sum, a known unpaid part
 * for two. A repeated one-sum payout never gets here, since the first one settled the payslip.
 */
function amountDue(payslip: Payslip, part: Part | undefined): number {
  const parts = partsOf(payslip);
  if (!parts) return part ? refuse('该工资为一次发放，请刷新后重新登记') : netOf(payslip.amounts);
  const due = parts.find((one) => one.part === part) ?? refuse('该工资分两笔发放，请刷新后逐笔登记');
  return due.status === 'paid' ? refuse('这笔工资已登记发放，请勿重复登记') : due.amount;
}

function settle(payslip: Payslip): void {
  const { id, storeId, period, template, amounts } = payslip;
  payslip.status = STATUS.settled;
  // Without a store there is nowhere to book the cost, but the payslip is settled all the same.
  if (storeId === null) return;
  bookCosts(`payslip ${id}`, [{ storeId, period, kind: template.costKind, amount: costOf(amounts) }]);
}

/** Only a transfer that succeeded has a time, a reference and a receipt. */
export function registerPayout(
  payslip: Payslip,
  payout: Pick<HandoffEvent, 'part' | 'reason' | 'requestId'>,
  transfer: Pick<HandoffEvent, 'paidAt' | 'bankReference' | 'receipt'> | null,
): void {
  requireConfirmed(payslip);
  if (payslip.handoff === HANDOFF.returned) refuse('该工资已退回人事');
  if (payslip.handoff !== HANDOFF.accepted) refuse('请先接收工资交接');
  requireUndisputed(payslip);
  const amount = amountDue(payslip, payout.part);
  const action = transfer ? 'payout_success' : 'payout_failed';
  // The handoff stays accepted, which leaves room for the second part or for another try after a
  // failure. A null `transfer` spreads to nothing.
  move(payslip, HANDOFF.accepted, { action, amount, ...payout, ...transfer });
  if (!transfer) return;
  tellOwner(payslip, '工资已发放', `${yuanWithUnit(amount)}已转入你的工资账户，请查收。`);
  // Reads the history that `move` has just extended, so it must come after it. One-sum pay has no
  // parts, and `every` on an empty list is true, so it settles at once; with `am` paid and `pm`
  // pending it does not.
  if ((partsOf(payslip) ?? []).every(({ status }) => status === 'paid')) settle(payslip);
}
