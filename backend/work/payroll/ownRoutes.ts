// A staff member's own payslips: those that HR has pushed to them at least once.

import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { requireFeedback } from '../hr/hrNotices.ts';
import { confirmPayslip, objectToPayslip } from './audit.ts';
import { isPrompting } from './confirming.ts';
import { awaitsOwner, payslips, payslipsOfStaff, type Payslip } from './payslips.ts';
import { ownDetail, ownRow, promptRow } from './wire.ts';

/**
 * A payslip sent back to draft keeps its `pushedAt` and so stays in the list. Newest month first.
 */
const ownPayslips = (call: Call) =>
  payslipsOfStaff(requireStaffAccount(call).id)
    .filter(({ pushedAt }) => pushedAt !== null)
    .sort((a, b) => b.period.localeCompare(a.period));

/**
 * Matches against the caller's own list, so the id of a colleague's payslip, or of one not yet
 * pushed, does not match.
 */
function ownPayslip(call: Call): Payslip {
  const own = ownPayslips(call);
  return payslips.need(call.int('id'), (payslip) => own.includes(payslip));
}

/**
 * Order matters to the client: opening the details marks the payslip as seen, and `confirmPayslip`
 * refuses without that. The list and the prompts do not mark it, and each new push clears the
 * mark.
 */
export const ownRoutes: Routes = {
  'GET /api/salary/records/mine': (call) =>
    ownPayslips(call)
      .filter(({ period }) => !call.has('period') || period === call.text('period'))
      .map(ownRow),

  'GET /api/salary/records/mine-prompts': (call) =>
    ownPayslips(call)
      .filter((payslip) => awaitsOwner(payslip) && isPrompting(payslip))
      .map(promptRow),

  'GET /api/salary/records/mine/:id': (call) => ownDetail(payslips.update(ownPayslip(call), { seen: true })),

  'POST /api/salary/records/:id/confirm-mine': (call) => confirmPayslip(ownPayslip(call)),

  'POST /api/salary/records/:id/feedback-mine': (call) =>
    objectToPayslip(ownPayslip(call), requireFeedback(call)),
};
